import type { ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type Leaving = Parameters<typeof backgroundApiProxy.serviceAccount.checkHasUnsentPayment>[0]

/**
 * For the dialog that removes accounts: their payments end with them, their orders, swaps and positions don't. Empty
 * when there are none.
 */
export async function createRemovalNotices(leaving: Leaving): Promise<ReactNode> {
  const { serviceAccount } = backgroundApiProxy
  // What can't be read must not keep anybody from removing it.
  const [hasUnsent, hasOpenOrder, hasOpenSwap, hasPerps] = await Promise.all([
    serviceAccount.checkHasUnsentPayment(leaving).catch(() => false),
    serviceAccount.checkHasOpenOrder(leaving).catch(() => false),
    serviceAccount.checkHasOpenSwap(leaving).catch(() => false),
    serviceAccount.checkHasPerps(leaving).catch(() => false),
  ])
  const write = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  const titles = [
    ...(hasUnsent ? [write(ETranslations.wallet_remove_unsent)] : []),
    ...(hasOpenOrder ? [write(ETranslations.wallet_remove_open_order)] : []),
    ...(hasOpenSwap ? [write(ETranslations.wallet_remove_open_swap)] : []),
    ...(hasPerps ? [write(ETranslations.wallet_remove_perps)] : []),
  ]
  return titles.map((title) => (
    <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} mb="$2" />
  ))
}
