/*
 * Lists the notification wallets with their accounts and the stored activity switches. One loader
 * gathers both parts in a fixed order, and the page spreads its result into the list. While there
 * is no result, a skeleton or a retry view takes the list's place.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { AccountActivityList } from '../notifications/AccountActivityList'
import { AccountActivitySkeleton } from '../notifications/AccountActivitySkeleton'

const { serviceNotification, simpleDb } = backgroundApiProxy

async function load() {
  const wallets = await serviceNotification.getNotificationWalletsWithAccounts()
  // Accounts that are new have no switches yet.
  await serviceNotification.fixAccountActivityNotificationSettings({ notificationWallets: wallets })
  // Read after the step above, so that switches it has just stored are included.
  const settings = await simpleDb.notificationSettings.getRawData()
  // With nothing stored, the list gets an empty record instead of undefined.
  return { wallets, accountActivity: settings?.accountActivity ?? {} }
}

/** Which accounts tell of their activity. */
export default function ManageAccountActivity() {
  const { formatMessage } = useIntl()
  const { result, isLoading, run } = usePromiseResult(load, [], { watchLoading: true })
  // Strictly false means that a load ended without a result; undefined still counts as waiting.
  const renderLoading = () =>
    isLoading === false ? <PageLoadFailure onRetry={run} /> : <AccountActivitySkeleton />
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_accounts })} />
      <Page.Body py="$2">{result ? <AccountActivityList {...result} /> : renderLoading()}</Page.Body>
    </Page>
  )
}
