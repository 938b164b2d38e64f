import { useState } from 'react'
import { Stack, useMedia, useShare, XStack } from '@components/index'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EarnProductParams, ETabEarnRoutes, TabEarnParamList } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../../Staking/components/PageFrame'
import { ProductHistory } from '../../Staking/components/ProductHistory'
import { OverviewSkeleton } from '../../Staking/components/StakingSkeleton/OverviewSkeleton'
import { PositionPart } from '../../Staking/details/PositionPart'
import { ProductFooter } from '../../Staking/details/ProductFooter'
import { ProductOfRoute } from '../../Staking/details/ProductOfRoute'
import { useEarnProduct } from '../../Staking/details/useEarnProduct'
import { useProductActions } from '../../Staking/details/useProductActions'
import { useCheckEthenaKycStatus } from '../../Staking/hooks/useCheckEthenaKycStatus'
import { useUnsupportedProtocol } from '../../Staking/hooks/useUnsupportedProtocol'
import { EarnPageContainer } from '../components/EarnPageContainer'
import { buildProductLink } from '../protocolDetails/buildProductLink'
import { DetailsPart } from '../protocolDetails/DetailsPart'
import { useProtocolDetailBreadcrumb } from '../protocolDetails/useProtocolDetailBreadcrumb'
import { withEarnProviders } from '../withEarnProviders'

function EarnProduct({ query }: { query: EarnProductParams }) {
  const { gtMd, gtLg } = useMedia()
  const { shareText } = useShare()
  const product = useEarnProduct(query)
  const actions = useProductActions({ query, product })
  const { details, earnAccount, tokenInfo, state, refresh } = product
  const appNavigation = useAppNavigation()
  const [keepSkeletonVisible, setKeepSkeletonVisible] = useState(false)
  useUnsupportedProtocol({ detailInfo: details, appNavigation, setKeepSkeletonVisible })
  useCheckEthenaKycStatus({ provider: query.provider, refreshEarnDetailData: refresh })
  const { breadcrumbProps } = useProtocolDetailBreadcrumb({ ...query, tokenInfo })
  const position = <PositionPart query={query} product={product} actions={actions} />
  return (
    <EarnPageContainer
      title={query.symbol}
      breadcrumbProps={breadcrumbProps}
      headerRight={
        earnAccount && (
          <ProductHistory
            product={{ ...query, accountId: earnAccount.accountId }}
            stakeTag={details?.stakeTag}
            onRefresh={refresh}
          />
        )
      }
      footer={!gtMd && <ProductFooter actions={actions} />}
    >
      <PageFrame
        LoadingSkeleton={OverviewSkeleton}
        loading={isLoadingState(state) || keepSkeletonVisible}
        error={isErrorState(state)}
        onRefresh={refresh}
      >
        {details && (
          <XStack px="$5" gap="$10" alignItems="flex-start">
            <Stack flex={6} minWidth={0}>
              <DetailsPart
                {...query}
                details={details}
                tokenInfo={tokenInfo}
                onShare={() => void shareText(buildProductLink(query)).catch(() => undefined)}
              >
                {!gtLg && position}
              </DetailsPart>
            </Stack>
            {gtLg && (
              <Stack
                flex={4}
                minWidth={0}
                p="$5"
                borderWidth={1}
                borderColor="$borderSubdued"
                borderRadius="$4"
              >
                {position}
              </Stack>
            )}
          </XStack>
        )}
      </PageFrame>
    </EarnPageContainer>
  )
}

/** All about one product, with what the account has in it beside or above. */
export default withEarnProviders(function EarnProtocolDetails() {
  const { params } = useAppRoute<
    TabEarnParamList,
    ETabEarnRoutes.EarnProtocolDetails | ETabEarnRoutes.EarnProtocolDetailsShare
  >()
  return (
    <PerCurrency>
      <ProductOfRoute params={params}>{(query) => <EarnProduct query={query} />}</ProductOfRoute>
    </PerCurrency>
  )
})
