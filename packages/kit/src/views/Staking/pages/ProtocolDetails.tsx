/*
 * Shows one staking product on a scrollable page. ProductOfRoute turns the route's params into a
 * query and hands it to Content through a render function, so the details are fetched only once
 * that function has been called. The one result then feeds the alerts, the portfolio and the
 * rewards, and PageFrame's refresh runs the same fetch again.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page, Stack } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { EarnProductParams, EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { OverviewSkeleton } from '../components/StakingSkeleton/OverviewSkeleton'
import { ProductOfRoute } from '../details/ProductOfRoute'
import { AlertSection } from '../firstDetails/AlertSection'
import { PortfolioSection } from '../firstDetails/PortfolioSection'
import { ProtocolDetails } from '../firstDetails/ProtocolDetails'
import { ProtocolRewards } from '../firstDetails/ProtocolRewards'

function Content({ query }: { query: EarnProductParams }) {
  // Taken apart for the dependency list below: a change of one of these six values is a reason to
  // ask again, a new query object that holds the same values is not.
  const { accountId, indexedAccountId, networkId, symbol, provider, vault } = query
  const details = usePromiseResult(
    () => backgroundApiProxy.serviceStaking.getProtocolDetails(query),
    [accountId, indexedAccountId, networkId, symbol, provider, vault],
    { watchLoading: true, undefinedResultIfReRun: true, revalidateOnReconnect: true },
  )
  // The children are evaluated whatever PageFrame decides to show. Without the check of
  // details.result, the first render would read alerts from undefined.
  return (
    <PageFrame
      LoadingSkeleton={OverviewSkeleton}
      loading={isLoadingState(details)}
      error={isErrorState(details)}
      onRefresh={details.run}
    >
      {details.result && (
        <Stack px="$5" pb="$5">
          <ProtocolDetails details={details.result}>
            <AlertSection alerts={details.result.alerts} />
            <PortfolioSection details={details.result} />
            <ProtocolRewards {...details.result} />
          </ProtocolDetails>
        </Stack>
      )}
    </PageFrame>
  )
}

/** A provider by its older record. */
export default function ProtocolDetailsPage() {
  // The title is read from the params and not from the query, so it doesn't depend on
  // ProductOfRoute calling its child.
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.ProtocolDetails>()
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Header title={params.symbol} />
        <Page.Body>
          <ProductOfRoute params={params}>{(query) => <Content query={query} />}</ProductOfRoute>
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
