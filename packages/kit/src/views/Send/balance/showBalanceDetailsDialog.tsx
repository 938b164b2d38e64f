/*
 * Opens a dialog around BalanceDetailsContent with an OK button and no cancel button. The owner's
 * fields are split off for the content, and the remaining dialog props are spread last, so a
 * caller can replace the defaults set here, such as the title or the icon.
 */
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { BalanceDetailsContent } from './BalanceDetailsContent'
import type { BalanceOwner } from './loadBalanceDetails'

/** Tells how much of a balance can be spent. */
export function showBalanceDetailsDialog({
  accountId,
  networkId,
  indexedAccountId,
  mergeDeriveAssetsEnabled,
  ...dialog
}: BalanceOwner & DialogShowProps): DialogInstance {
  const { intl } = appLocale
  return Dialog.show({
    icon: 'CryptoCoinOutline',
    title: intl.formatMessage({ id: ETranslations.send_balance_details }),
    renderContent: (
      <BalanceDetailsContent {...{ accountId, networkId, indexedAccountId, mergeDeriveAssetsEnabled }} />
    ),
    showCancelButton: false,
    onConfirmText: intl.formatMessage({ id: ETranslations.global_ok }),
    ...dialog,
  })
}
