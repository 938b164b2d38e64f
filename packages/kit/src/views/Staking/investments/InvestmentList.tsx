/*
 * Lists investments under a heading for each network, with a row for each deposited asset. The
 * list itself only groups: it takes the investments in the order given and leaves sorting to its
 * caller. A row shows the deposit, who holds it and, where they are above zero, its worth and the
 * last day's earnings. Pressing it opens the product's details for that asset's position.
 */
import { useIntl } from 'react-intl'
import { Badge, SectionHeader, SizableText, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import type { EarnPortfolioInvestment } from '@kit/views/Earn/portfolio/EarnPortfolioInvestment'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalStakingRoutes } from '@shared/routes'
import { EarnValueText } from '../components/EarnValueText'
import { useOpenStakingPage } from '../hooks/useOpenStakingPage'
import { hasPositiveReward, isTrue } from './hasPositiveReward'

/**
 * Returns an array with one row per asset, so an investment without assets draws nothing. Symbol
 * and address together make the key, since either alone may occur twice.
 */
function InvestmentRow({ investment }: { investment: EarnPortfolioInvestment }) {
  const { formatMessage } = useIntl()
  const open = useOpenStakingPage()
  // The worth, the earnings and the claimable badge are read from the investment; the token, the
  // deposit and the position come from the asset.
  const { protocol, network, assets, totalFiatValue, earnings24hFiatValue } = investment
  return assets.map(({ token, deposit, metadata }) => (
    <ListItem
      key={`${token.info.symbol} ${token.info.address}`}
      role="button"
      renderAvatar={
        <Token
          size="lg"
          tokenImageUri={token.info.logoURI}
          symbol={token.info.symbol}
          tokenAddress={token.info.address}
          isNative={token.info.isNative}
          networkId={network.networkId}
          networkImageUri={network.logoURI}
          showNetworkIcon
        />
      }
      renderItemText={
        <YStack flex={1} minWidth={0}>
          <EarnValueText text={deposit.title} size="$bodyLgMedium" />
          <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1}>
            {protocol.vaultName ?? protocol.providerDetail.name}
          </SizableText>
        </YStack>
      }
      onPress={() => open(EModalStakingRoutes.ProtocolDetailsV2, metadata.position)}
    >
      <YStack alignItems="flex-end" gap="$0.5">
        {isTrue(totalFiatValue) && (
          <Currency size="$bodyLgMedium" hideValue>
            {totalFiatValue}
          </Currency>
        )}
        {isTrue(earnings24hFiatValue) && (
          <Currency
            size="$bodyMd"
            color="$textSuccess"
            formatterOptions={{ showPlusMinusSigns: true }}
            hideValue
          >
            {earnings24hFiatValue}
          </Currency>
        )}
        {hasPositiveReward(investment) && (
          <Badge badgeType="success">{formatMessage({ id: ETranslations.earn_claimable })}</Badge>
        )}
      </YStack>
    </ListItem>
  ))
}

/** By network; the largest investment first. */
export function InvestmentList({ investments }: { investments: readonly EarnPortfolioInvestment[] }) {
  // A Map keeps a key where it first appeared, so networks are ordered by their first investment.
  // Given 50 on A, 40 on B and 30 on A, the sections are A with 50 and 30, then B with 40. Each
  // stays sorted because filter keeps the order.
  const networks = new Map(investments.map(({ network }) => [network.networkId, network]))
  // A network without a name still gets its rows, only without a heading.
  return [...networks.values()].map(({ networkId, name }) => (
    <YStack key={networkId}>
      {name && <SectionHeader title={name} />}
      {investments
        .filter(({ network }) => network.networkId === networkId)
        .map((investment) => (
          <InvestmentRow key={investment.key} investment={investment} />
        ))}
    </YStack>
  ))
}
