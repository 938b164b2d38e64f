import { useIntl } from 'react-intl'
import { Skeleton, XStack } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { useTokenDetail } from '../../hooks'
import { SecurityCard } from '../TokenSecurityAlert/SecurityCard'
import { StatCard } from './StatCard'
import { formatStatValueWithFormatter } from './statValues'

const cards = ['marketCap', 'liquidity', 'volume24h', 'holders'] as const

export const TokenOverviewSkeleton = () => (
  <XStack gap="$2" px="$5" flexWrap="wrap">
    {cards.map((card) => (
      <Skeleton key={card} flex={1} minWidth="40%" height="$16" borderRadius="$3" />
    ))}
  </XStack>
)

/** What all of it is worth, what lies in its pools, and who has it. */
export function TokenOverview() {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const { tokenDetail } = useTokenDetail()
  if (!tokenDetail) return <TokenOverviewSkeleton />
  const worth = { formatter: 'marketCap', formatterOptions: { currency } } as const
  const count = { formatter: 'marketCap' } as const
  return (
    <XStack gap="$2" px="$5" flexWrap="wrap">
      <StatCard
        label={formatMessage({ id: ETranslations.dexmarket_market_cap })}
        value={formatStatValueWithFormatter(tokenDetail.marketCap, worth)}
      />
      <StatCard
        label={formatMessage({ id: ETranslations.dexmarket_liquidity })}
        value={formatStatValueWithFormatter(tokenDetail.liquidity, worth)}
      />
      <StatCard
        label={formatMessage({ id: ETranslations.dexmarket_details_holders })}
        value={formatStatValueWithFormatter(tokenDetail.holders, count)}
      />
      <SecurityCard />
    </XStack>
  )
}
