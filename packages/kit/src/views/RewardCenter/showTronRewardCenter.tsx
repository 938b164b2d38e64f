/*
 * Opens the claim in a dialog and returns its instance. It uses appLocale rather than a hook, so
 * it can be called outside a component.
 */
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { RewardCenterContent } from './RewardCenterContent'

export type TronRewardCenterProps = Partial<DialogShowProps> & {
  accountId: string
  networkId: string
  /**
   * Goes to the content, which calls it on unmount, and not to the dialog.
   */
  onDialogClose?: () => void
}

/** Offers free energy over any page. */
export function showTronRewardCenter({
  accountId,
  networkId,
  onDialogClose,
  ...dialogProps
}: TronRewardCenterProps): DialogInstance {
  const { formatMessage } = appLocale.intl
  // The caller's props come last, so a title or icon given there replaces the one set here.
  return Dialog.show({
    title: formatMessage({ id: ETranslations.wallet_subsidy_redeem_title }),
    description: formatMessage({ id: ETranslations.wallet_subsidy_description }),
    tone: 'info',
    icon: 'GiftSolid',
    showFooter: false,
    renderContent: <RewardCenterContent {...{ accountId, networkId, onDialogClose }} />,
    ...dialogProps,
  })
}
