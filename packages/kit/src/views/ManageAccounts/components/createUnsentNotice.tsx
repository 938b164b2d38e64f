import type { ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type Leaving = Parameters<typeof backgroundApiProxy.serviceAccount.checkHasUnsentPayment>[0]

/** For the dialog that removes accounts, since their payments end with them. Nothing when none waits. */
export async function createUnsentNotice(leaving: Leaving): Promise<ReactNode> {
  // What can't be read must not keep anybody from removing it.
  const hasUnsent = await backgroundApiProxy.serviceAccount.checkHasUnsentPayment(leaving).catch(() => false)
  if (!hasUnsent) return null
  const title = appLocale.intl.formatMessage({ id: ETranslations.wallet_remove_unsent })
  return <Alert type="warning" icon="InfoCircleOutline" title={title} mb="$2" />
}
