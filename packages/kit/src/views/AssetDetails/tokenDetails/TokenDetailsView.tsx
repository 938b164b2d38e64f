/*
 * Loads the tabs for the token in the params and picks what fills the page by their number: a
 * spinner while they are undefined, an empty notice for none, a plain view for one and a tab bar
 * for more. The header doesn't wait, since its title comes from the params, and its action gets
 * the tabs once they are there. An account update runs the load again.
 */
import { useIntl } from 'react-intl'
import { Page, Spinner, Stack } from '@components/index'
import { EmptyToken } from '@kit/components/Empty'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { TokenDetailsParams } from './loadAggregateTabs'
import { loadTokenTabs } from './loadTokenTabs'
import { TokenDetailsTabs } from './TokenDetailsTabs'
import { TokenDetailsViews } from './TokenDetailsViews'
import { TokenHeaderAction } from './TokenHeaderAction'
import type { AnyTokenTab } from './TokenTab'

function Content({ params, tabs }: { params: TokenDetailsParams; tabs?: AnyTokenTab[] }) {
  if (!tabs) {
    return (
      <Stack flex={1} alignItems="center" justifyContent="center">
        <Spinner size="large" />
      </Stack>
    )
  }
  const [first] = tabs
  if (!first) return <EmptyToken flex={1} />
  return tabs.length > 1 ? (
    <TokenDetailsTabs params={params} tabs={tabs} />
  ) : (
    <TokenDetailsViews walletId={params.walletId} indexedAccountId={params.indexedAccountId} tab={first} />
  )
}

export function TokenDetailsView({ params }: { params: TokenDetailsParams }) {
  const intl = useIntl()
  const { tokenInfo } = params
  // The params object itself is a dependency, so a caller that built a new one on each render
  // would start the load each time.
  const { result: tabs, run } = usePromiseResult(() => loadTokenTabs({ params, intl }), [params, intl])
  // It may have an address on one more network.
  useAppEvent(EAppEventBusNames.AccountUpdate, () => run())
  return (
    <Page>
      <Page.Header
        title={cleanTokenSymbol(tokenInfo.commonSymbol || tokenInfo.symbol)}
        headerRight={() => <TokenHeaderAction token={tokenInfo} tabs={tabs} />}
      />
      <Page.Body>
        <Content params={params} tabs={tabs} />
      </Page.Body>
    </Page>
  )
}
