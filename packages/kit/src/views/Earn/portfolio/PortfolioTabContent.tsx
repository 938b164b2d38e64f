import { Fragment, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Divider, Empty, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { ETranslations } from '@shared/locale/ETranslations'
import { aggregateByProtocol } from './aggregateByProtocol'
import { PortfolioInvestmentItem } from './PortfolioInvestmentItem'
import { PortfolioSkeleton } from './PortfolioSkeleton'
import type { EarnPortfolio } from './useEarnPortfolio'

type PortfolioTabContentProps = {
  portfolioData: Pick<EarnPortfolio, 'investments' | 'isLoading' | 'hasFailed' | 'hasGaps' | 'refresh'>
}

/** All that the account has deposited, by provider. */
export function PortfolioTabContent({ portfolioData }: PortfolioTabContentProps) {
  const { investments, isLoading, hasFailed, hasGaps, refresh } = portfolioData
  const { formatMessage } = useIntl()
  const shown = useMemo(() => aggregateByProtocol(investments), [investments])
  if (shown.length === 0) {
    if (isLoading) {
      return (
        <UntilAnswered onRetry={refresh}>
          <PortfolioSkeleton />
        </UntilAnswered>
      )
    }
    if (hasFailed) return <EmptyLoadFailure onRetry={refresh} />
    return (
      <Empty
        icon="ClockTimeHistoryOutline"
        title={formatMessage({
          id: hasGaps ? ETranslations.earn_no_deposits_found : ETranslations.earn_no_assets_deposited,
        })}
        description={formatMessage({
          id: hasGaps ? ETranslations.earn_no_deposits_found_desc : ETranslations.earn_no_orders_desc,
        })}
      />
    )
  }
  return (
    <YStack gap="$6">
      {hasFailed && (
        <RetryAlert
          title={formatMessage({ id: ETranslations.earn_portfolio_incomplete })}
          asksAgain
          onRetry={refresh}
          isRetrying={isLoading}
        />
      )}
      {shown.map((investment, at) => (
        <Fragment key={investment.protocol.providerDetail.code}>
          {at > 0 && <Divider />}
          <PortfolioInvestmentItem portfolioItem={investment} />
        </Fragment>
      ))}
    </YStack>
  )
}
