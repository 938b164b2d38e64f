/*
 * Shows the user's position in the page's token as amount and worth. Portfolio joins the token
 * from useTokenDetail with the account's address on that network and asks usePortfolioData for the
 * positions. The address can be missing, in which case the hook answers with an empty list.
 * PortfolioHeader shares its columns with the rows, so the names line up with the figures.
 */
import { useIntl } from 'react-intl'
import { Tabs, useMedia } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useAccountOnNetwork } from '@kit/hooks/swap/useAccountOnNetwork'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MarketPosition } from '@shared/types/marketToken'
import { useTokenDetail } from '../../hooks'
import { ListState } from './ListState'
import { ColumnName, TableRow, type Column } from './TableRow'
import { usePortfolioData } from './usePortfolioData'

/**
 * Two columns fit any width, so there is no choice of layouts as in the other tabs.
 */
const columns: readonly Column<'amount' | 'value'>[] = [
  { id: 'amount', width: '50%' },
  { id: 'value', flex: 1, alignItems: 'flex-end' },
]

export function PortfolioHeader() {
  const { formatMessage } = useIntl()
  const cells = {
    amount: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_history_amount })}</ColumnName>,
    value: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_history_value })}</ColumnName>,
  }
  return <TableRow columns={columns} cells={cells} />
}

function PortfolioItem({ item }: { item: MarketPosition }) {
  const currency = useCurrencySymbol()
  const { gtLg } = useMedia()
  // Both cells take these settings, so a change here, hideValue included, touches the amount and
  // its worth alike. Only the worth gets a currency besides.
  const look = {
    hideValue: true,
    size: '$bodyMd',
    autoFormatter: 'price-marketCap',
    autoFormatterThreshold: gtLg ? 1000 : undefined,
  } as const
  // A position without a totalPrice still shows its amount, with a dash for the worth.
  const cells = {
    amount: <NumberSizeableTextWrapper {...look}>{item.amount}</NumberSizeableTextWrapper>,
    value: (
      <NumberSizeableTextWrapper {...look} formatterOptions={{ currency }}>
        {item.totalPrice || '-'}
      </NumberSizeableTextWrapper>
    ),
  }
  return <TableRow columns={columns} cells={cells} />
}

const renderItem = ({ item }: { item: MarketPosition }) => <PortfolioItem item={item} />

/** What the user has of the token. */
export function Portfolio() {
  // Spread into the query below, it supplies tokenAddress and networkId, so the positions asked
  // for are those of the token on this page.
  const place = useTokenDetail()
  const accountAddress = useAccountOnNetwork(place.networkId).account?.address
  const { portfolioData, isLoaded, hasFailed, onRefresh } = usePortfolioData({ ...place, accountAddress })
  // One placeholder row is enough, since the list is about a single token and a single account.
  return (
    <Tabs.FlatList
      data={portfolioData}
      renderItem={renderItem}
      estimatedItemSize="$10"
      ListEmptyComponent={
        <ListState isLoaded={isLoaded} hasFailed={hasFailed} onRetry={onRefresh} rows={1} />
      }
    />
  )
}
