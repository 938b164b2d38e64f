import { Fragment, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Divider, Empty, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ETranslations } from '@shared/locale/ETranslations'
import { aggregateByProtocol } from './aggregateByProtocol'
import { PortfolioInvestmentItem } from './PortfolioInvestmentItem'
import { PortfolioSkeleton } from './PortfolioSkeleton'
import type { EarnPortfolio } from './useEarnPortfolio'

type PortfolioTabContentProps = {
  portfolioData: Pick<EarnPortfolio, 'investments' | 'isLoading' | 'hasFailed' | 'refresh'>
}

/** All that the account has deposited, by provider. */
export function PortfolioTabContent({ portfolioData }: PortfolioTabContentProps) {
  const { investments, isLoading, hasFailed, refresh } = portfolioData
  const { formatMessage } = useIntl()
  const shown = useMemo(() => aggregateByProtocol(investments), [investments])
  if (shown.length === 0) {
    if (isLoading) return <PortfolioSkeleton />
    if (hasFailed) return <EmptyLoadFailure onRetry={refresh} />
    return (
      <Empty
        icon="ClockTimeHistoryOutline"
        title={formatMessage({ id: ETranslations.earn_no_assets_deposited })}
        description={formatMessage({ id: ETranslations.earn_no_orders_desc })}
      />
    )
  }
  return (
    <YStack gap="$6">
      {hasFailed && (
        <Alert
          type="warning"
          icon="CloudOffOutline"
          title={formatMessage({ id: ETranslations.earn_portfolio_incomplete })}
          action={{
            primary: formatMessage({ id: ETranslations.global_retry }),
            onPrimaryPress: refresh,
            loading: isLoading,
          }}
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
