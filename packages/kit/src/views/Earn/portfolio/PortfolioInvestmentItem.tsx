import { Divider, Icon, listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { Token } from '@kit/components/Token/Token'
import { useEarnActions } from '@kit/states/jotai/contexts/earn'
import { EModalStakingRoutes } from '@shared/routes'
import { PendingIndicator } from '../../Staking/components/PendingIndicator'
import { useOpenStakingPage } from '../../Staking/hooks/useOpenStakingPage'
import { useStakingPendingTxs } from '../../Staking/hooks/useStakingPendingTxs'
import { ActionField, AssetStatusField, DepositField, EarningsField } from './AssetFields'
import type { EarnPortfolioAsset, EarnPortfolioInvestment } from './EarnPortfolioInvestment'
import { hasUnpricedDeposit } from './hasUnpricedDeposit'
import { ProtocolAirdrop } from './ProtocolAirdrop'

type PortfolioItemProps = { portfolioItem: EarnPortfolioInvestment }

function ProtocolHeader({ portfolioItem }: PortfolioItemProps) {
  const { protocol, totalFiatValue } = portfolioItem
  const { name, logoURI } = protocol.providerDetail
  return (
    <XStack alignItems="center" gap="$2.5" $xs={{ flexWrap: 'wrap' }}>
      <Token size="xs" tokenImageUri={logoURI} symbol={name} borderRadius="$1" />
      <SizableText role="heading" aria-level={2} size="$headingLg" flexShrink={1}>
        {name}
      </SizableText>
      {Number(totalFiatValue) > 0 && !hasUnpricedDeposit(portfolioItem) && (
        <>
          <Divider vertical height="$4" alignSelf="center" $xs={{ display: 'none' }} />
          <Currency size="$headingLg" color="$textSubdued" hideValue>
            {totalFiatValue}
          </Currency>
        </>
      )}
    </XStack>
  )
}

/** What was sent for the product changes its figures once it has arrived. */
function PendingPayments({ asset: { metadata, stakeTag = '' } }: { asset: EarnPortfolioAsset }) {
  const { accountId, networkId } = metadata.position
  const actions = useEarnActions()
  const onRefresh = () => actions.current.triggerRefresh()
  const { pendingCount } = useStakingPendingTxs({ accountId, networkId, stakeTag, onRefresh })
  return pendingCount > 0 && <PendingIndicator num={pendingCount} alignSelf="flex-start" />
}

function AssetRow({ asset }: { asset: EarnPortfolioAsset }) {
  const open = useOpenStakingPage()
  return (
    <YStack
      gap="$3"
      p="$4"
      borderRadius="$4"
      bg="$bgSubdued"
      $gtMd={{ flexDirection: 'row', gap: '$6', alignItems: 'flex-start' }}
    >
      <XStack
        role="button"
        alignItems="center"
        gap="$2"
        minHeight={44}
        m="$-2"
        p="$2"
        borderRadius="$3"
        {...listItemPressStyle}
        $gtMd={{ flex: 1.4, minWidth: 0 }}
        onPress={() => open(EModalStakingRoutes.ProtocolDetailsV2, asset.metadata.position)}
      >
        <DepositField asset={asset} />
        <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" flexShrink={0} />
      </XStack>
      <PendingPayments asset={asset} />
      <EarningsField asset={asset} />
      <AssetStatusField asset={asset} />
      <ActionField asset={asset} />
    </YStack>
  )
}

/** What the account has with one provider. */
export const PortfolioInvestmentItem = ({ portfolioItem }: PortfolioItemProps) => (
  <YStack gap="$3">
    <ProtocolHeader portfolioItem={portfolioItem} />
    {portfolioItem.assets.map((asset) => {
      const { networkId, symbol, vault } = asset.metadata.position
      const key = [networkId, symbol, vault, asset.token.info.address].join(' ')
      return <AssetRow key={key} asset={asset} />
    })}
    <ProtocolAirdrop airdropAssets={portfolioItem.airdropAssets} />
  </YStack>
)
