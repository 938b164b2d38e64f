/*
 * Shows the account's history in a modal with two tabs, trades and account movements. The active
 * tab decides which list is drawn, whether the header offers the link to more, and whether the
 * ledger subscription is asked for. The default export only sets up the providers, and the inner
 * component does the work beneath them.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Page } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpAccountList } from '../TradesHistory/PerpAccountList'
import { PerpTradesHistoryList } from '../TradesHistory/PerpTradesHistoryList'
import { TabHeader, type HistoryTab } from '../TradesHistory/TabHeader'
import { usePerpTradesHistoryViewAllUrl } from '../TradesHistory/usePerpTradesHistoryViewAllUrl'

function PerpTradersHistoryListModal() {
  const { formatMessage } = useIntl()
  const [activeTab, setActiveTab] = useState<HistoryTab>('Trades')
  const { onViewAllUrl } = usePerpTradesHistoryViewAllUrl()
  const isAccount = activeTab === 'Account'
  // Runs when the account tab is opened, and again each time the user comes back to it; leaving
  // the tab undoes nothing. The empty catch keeps a failed call from becoming an unhandled
  // rejection.
  useEffect(() => {
    if (!isAccount) return
    // The list offers another try.
    backgroundApiProxy.serviceHyperliquidSubscription.enableLedgerUpdatesSubscription().catch(() => undefined)
  }, [isAccount])

  const renderViewAll = () => (
    <Button variant="tertiary" size="small" onPress={onViewAllUrl}>
      {formatMessage({ id: ETranslations.global_view_more })}
    </Button>
  )
  // The capital letter matters, as JSX would take a lowercase name for a built-in element. Both
  // lists must accept the same props. A change of tab swaps the component type, so React unmounts
  // the old list along with its local state.
  const List = isAccount ? PerpAccountList : PerpTradesHistoryList
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_history })}
        headerRight={isAccount || !onViewAllUrl ? undefined : renderViewAll}
      />
      <Page.Body>
        <TabHeader activeTab={activeTab} onTabChange={setActiveTab} />
        <List isMobile useTabsList={false} />
      </Page.Body>
    </Page>
  )
}

/** What the account has traded, and what came in and went out. */
export default function PerpTradersHistoryModal() {
  // A component can't read a context that it provides itself, which is why the hooks live in a
  // separate inner component.
  return (
    <HomeAccountSelectorProviderMirror>
      <PerpsProviderMirror>
        <PerpTradersHistoryListModal />
      </PerpsProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
