/*
 * Shows the whole earn portfolio: the total deposited, the earnings of the last 24 hours and the
 * list of investments. The portfolio hook supplies the figures along with flags for loading,
 * failure and gaps, and these choose what the page displays. Once there is something to list, it
 * stays visible while loading or after a failure, with an alert to try again. Only an empty list
 * gives way to a skeleton, an error or an empty notice.
 */
import { useIntl } from 'react-intl'
import { Empty, Page, Skeleton, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { hasUnpricedDeposit } from '@kit/views/Earn/portfolio/hasUnpricedDeposit'
import { useEarnPortfolio } from '@kit/views/Earn/portfolio/useEarnPortfolio'
import { withEarnProviders } from '@kit/views/Earn/withEarnProviders'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { EarnOverview } from '../investments/EarnOverview'
import { isTrue } from '../investments/hasPositiveReward'
import { InvestmentList } from '../investments/InvestmentList'

const ListSkeletonItem = () => (
  <ListItem>
    <Skeleton width="$10" height="$10" borderRadius="$full" />
    <YStack gap="$2">
      <Skeleton width={120} height="$4" />
      <Skeleton width={80} height="$4" />
    </YStack>
  </ListItem>
)

/** What the account of the wallet's home page has deposited, product by product. */
export default withEarnProviders(function InvestmentDetails() {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  // The one source of the figures, the list and the flags; both retry buttons call its refresh.
  const portfolio = useEarnPortfolio()
  const { earnTotalFiatValue, earnTotalEarnings24hFiatValue, isLoading, hasFailed, hasGaps, refresh } =
    portfolio
  // An investment without assets has no row to show, but would still bring up a heading for its
  // network.
  const investments = portfolio.investments.filter(({ assets }) => assets.length > 0)
  // Judged after the filter, so a portfolio made up only of investments without assets counts as
  // empty.
  const isEmpty = investments.length === 0
  // Signs are only asked for with the earnings, where the direction matters; a total goes without.
  const write = (amount: string, showPlusMinusSigns = false) =>
    numberFormat(amount, { formatter: 'value', formatterOptions: { currency, showPlusMinusSigns } })
  // A total that isn't above zero is shown as '-', because the list may hold deposits that have no
  // price.
  const hasWorth = isTrue(earnTotalFiatValue)
  // Says that the total leaves something out. With one deposit worth 100 and another without a
  // price, 100 is shown with the note; if none has a price, the dash is enough.
  const isPart = hasWorth && investments.some(hasUnpricedDeposit)
  // Neither item has a button, so the overview's title line gets no action.
  const summary = {
    icon: { icon: 'CoinsOutline' },
    title: { text: formatMessage({ id: ETranslations.earn_total_deposited }) },
    items: [
      // Nobody knows a price for what is there.
      {
        title: { text: hasWorth ? write(earnTotalFiatValue) : '-' },
        ...(isPart && {
          description: { text: formatMessage({ id: ETranslations.wallet_total_without_unpriced }) },
        }),
      },
      {
        title: { text: write(earnTotalEarnings24hFiatValue, true), size: '$bodyLgMedium' },
        description: { text: formatMessage({ id: ETranslations.earn_in_24_hours }) },
      },
    ],
  }
  // With an empty list exactly one of three things appears: skeleton rows while loading, then the
  // failure with a retry, or the empty notice. If there are gaps, the notice says that no deposits
  // were found, rather than that there are none.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.earn_portfolio })} />
      <Page.Body pb="$5">
        {!isEmpty && hasFailed && (
          <RetryAlert
            mx="$5"
            mb="$3"
            title={formatMessage({ id: ETranslations.earn_portfolio_incomplete })}
            asksAgain
            onRetry={refresh}
            isRetrying={isLoading}
          />
        )}
        {!isEmpty && <EarnOverview earnSummary={summary} />}
        <InvestmentList investments={investments} />
        {isEmpty && isLoading && [0, 1, 2].map((row) => <ListSkeletonItem key={row} />)}
        {isEmpty && !isLoading && hasFailed && <EmptyLoadFailure flex={1} onRetry={refresh} />}
        {isEmpty && !isLoading && !hasFailed && (
          <Empty
            flex={1}
            icon="CoinsOutline"
            title={formatMessage({
              id: hasGaps ? ETranslations.earn_no_deposits_found : ETranslations.earn_no_assets_deposited,
            })}
            description={hasGaps && formatMessage({ id: ETranslations.earn_no_deposits_found_desc })}
          />
        )}
      </Page.Body>
    </Page>
  )
})
