/*
 * Shows the positions of one account with one provider, as chosen by the route's params. A single
 * promise fetches the listed positions, the network record and the positions still pending, and
 * joins the positions into one array. PageFrame takes its loading, error and refresh from that one
 * promise, so positions and network come, fail and reload together.
 */
import { useIntl } from 'react-intl'
import { ListView, Page, Spinner, Stack } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EmptyHistory } from '@kit/components/Empty'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { PortfolioItem } from '../portfolio/PortfolioItem'

const SimpleSpinnerSkeleton = () => (
  <Stack flex={1} alignItems="center" justifyContent="center">
    <Spinner size="large" />
  </Stack>
)

/**
 * Serves between the items and again as the list's footer, so that the last item has the same gap
 * below it.
 */
const ItemSeparatorComponent = () => <Stack height="$3" />

/** The positions that an account has with a provider, with those that are only on their way. */
export default function PortfolioDetails() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.PortfolioDetails>()
  const { accountId, networkId, symbol, provider } = params
  const portfolio = usePromiseResult(
    async () => {
      const { serviceNetwork, serviceStaking } = backgroundApiProxy
      // These two reads don't need each other and run side by side. If either one rejects, the
      // whole promise does, and no half-filled result comes out.
      const [listed, network] = await Promise.all([
        serviceStaking.getPortfolioList({ accountId, networkId, symbol, provider }),
        serviceNetwork.getNetworkSafe({ networkId }),
      ])
      // Asked for last: what the server lists is no longer on its way.
      const pending = await serviceStaking.getPendingActivationPortfolioList({ accountId, networkId })
      // Pending positions go first: two pending and three listed give five items with the pending
      // ones on top. An item without a txId takes its index in this joined array as its list key.
      return { items: [...pending, ...listed], network }
    },
    [accountId, networkId, symbol, provider],
    { watchLoading: true },
  )
  // Until there is a result both are undefined, which PortfolioItem accepts for its network.
  const { items, network } = portfolio.result ?? {}
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.earn_portfolio_details })} />
      <Page.Body>
        <PageFrame
          LoadingSkeleton={SimpleSpinnerSkeleton}
          loading={isLoadingState(portfolio)}
          error={isErrorState(portfolio)}
          onRefresh={portfolio.run}
        >
          <ListView
            data={items}
            estimatedItemSize={164}
            keyExtractor={({ txId }, index) => txId || String(index)}
            renderItem={({ item }) => <PortfolioItem item={item} network={network} symbol={symbol} />}
            ItemSeparatorComponent={ItemSeparatorComponent}
            ListFooterComponent={<ItemSeparatorComponent />}
            ListEmptyComponent={<EmptyHistory />}
          />
        </PageFrame>
      </Page.Body>
    </Page>
  )
}
