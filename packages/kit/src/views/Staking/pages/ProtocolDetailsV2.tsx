/*
 * Shows one earn product in sections, together with the actions that it allows. useEarnProduct
 * loads the product for a query, and useProductActions derives the actions from both. PositionPart
 * and ProductFooter get the same actions object, so the two places can't differ in what they
 * offer. One refresh function serves the history button and PageFrame alike.
 */
import { Page, useMedia, YStack } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EarnProductParams, EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { withEarnProviders } from '../../Earn/withEarnProviders'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { ProductHistory } from '../components/ProductHistory'
import { OverviewSkeleton } from '../components/StakingSkeleton/OverviewSkeleton'
import { GridSection } from '../details/GridSection'
import { ManagersSection } from '../details/ManagersSection'
import { PositionPart } from '../details/PositionPart'
import { ProductFooter } from '../details/ProductFooter'
import { ProductOfRoute } from '../details/ProductOfRoute'
import { RiskSection } from '../details/RiskSection'
import { useEarnProduct } from '../details/useEarnProduct'
import { useProductActions } from '../details/useProductActions'

function ProtocolDetails({ query }: { query: EarnProductParams }) {
  // Decides about the footer alone: ProductFooter is there while gtMd is false, whereas
  // PositionPart gets the actions at any width.
  const { gtMd } = useMedia()
  const product = useEarnProduct(query)
  const actions = useProductActions({ query, product })
  // Without an earnAccount the header has no history button, because ProductHistory needs that
  // account's accountId, which replaces the one in the query. details is checked on its own
  // besides state, as the children of PageFrame are evaluated even when it shows the skeleton.
  const { details, earnAccount, state, refresh } = product
  return (
    <>
      <Page.Header
        title={query.symbol}
        headerRight={() =>
          earnAccount && (
            <ProductHistory
              product={{ ...query, accountId: earnAccount.accountId }}
              stakeTag={details?.stakeTag}
              onRefresh={refresh}
            />
          )
        }
      />
      <Page.Body>
        <PageFrame
          LoadingSkeleton={OverviewSkeleton}
          loading={isLoadingState(state)}
          error={isErrorState(state)}
          onRefresh={refresh}
        >
          {details && (
            <YStack px="$5" pb="$5" gap="$5">
              <ManagersSection managers={details.managers} noPadding />
              <PositionPart query={query} product={product} actions={actions} />
              <GridSection data={details.profit} />
              <GridSection data={details.provider} />
              <RiskSection risk={details.risk} />
            </YStack>
          )}
        </PageFrame>
      </Page.Body>
      {!gtMd && <ProductFooter actions={actions} />}
    </>
  )
}

/** One position: what it is worth, what it brings, and the ways to add to it and to take it back. */
export default withEarnProviders(function ProtocolDetailsV2() {
  // This header needs nothing but the params. Once ProductOfRoute calls its child, ProtocolDetails
  // renders a Page.Header of its own, which adds the history button.
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.ProtocolDetailsV2>()
  return (
    <Page scrollEnabled>
      <Page.Header title={params.symbol} />
      <ProductOfRoute params={params}>{(query) => <ProtocolDetails query={query} />}</ProductOfRoute>
    </Page>
  )
})
