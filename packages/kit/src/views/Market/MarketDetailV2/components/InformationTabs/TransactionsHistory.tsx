/*
 * Lists the token's trades, newest first. TransactionsHistory gets them from useTokenTrades, which
 * loads, merges and pages them, and each TransactionItem has describeTrade turn a raw trade into
 * the view of the page's token. Header and rows both ask useColumns for one of three layouts, so
 * they change together with the width. Narrow layouts join two facts in one cell rather than
 * scroll sideways.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { ListEndIndicator, SizableText, Tabs, useMedia } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { formatRelativeTimeAbbr } from '@shared/helpers/formatRelativeTimeAbbr'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { MarketTokenTransaction, MarketTradeLeg } from '@shared/types/marketToken'
import { useTokenDetail } from '../../hooks'
import { AddressDisplay } from './AddressDisplay'
import { describeTrade } from './describeTrade'
import { ListState } from './ListState'
import { SimulatedNote } from './SimulatedNote'
import { ColumnName, TableRow, type Column } from './TableRow'
import { useTokenTrades } from './useTokenTrades'

/**
 * Holds single and joined columns alike: timeAndType stands in for time and type, valueAndPrice
 * for value and price. A layout uses either the joined one or its parts.
 */
type ColumnId = 'time' | 'type' | 'timeAndType' | 'amount' | 'price' | 'value' | 'valueAndPrice' | 'address'

/**
 * Shared by the two wider layouts. The first two keep their width when room is short, and the
 * amount doesn't go below 300.
 */
const sides: readonly Column<ColumnId>[] = [
  { id: 'time', width: '$16', flexShrink: 0 },
  { id: 'type', width: '$16', flexShrink: 0 },
  { id: 'amount', width: '35%', minWidth: 300, alignItems: 'center' },
]
const trader: Column<ColumnId> = { id: 'address', width: '10%', minWidth: '$44' }
const widest: readonly Column<ColumnId>[] = [
  ...sides,
  { id: 'price', width: '20%' },
  { id: 'value', width: '20%' },
  trader,
]
/**
 * Differs from widest only in that value and price share one cell, which makes five columns of
 * six.
 */
const wide: readonly Column<ColumnId>[] = [
  ...sides,
  { id: 'valueAndPrice', width: '20%', minWidth: '$32' },
  trader,
]
/**
 * The trader's address is left out here; the three widths add up to the full row.
 */
const narrow: readonly Column<ColumnId>[] = [
  // "59 min. ago" would take two lines in a small phone. At twice the size, amounts need the room.
  { id: 'timeAndType', width: '20%', minWidth: 'max-content', $xs: { minWidth: 0 } },
  { id: 'amount', width: '55%', alignItems: 'center' },
  { id: 'valueAndPrice', width: '25%', flexShrink: 0, alignItems: 'flex-end' },
]
function useColumns() {
  // The larger width must be asked first: a screen beyond 2xl is beyond xl too, and would
  // otherwise get the middle layout.
  const { gt2xl, gtXl } = useMedia()
  return gt2xl ? widest : gtXl ? wide : narrow
}

export function TransactionsHeader() {
  const { formatMessage } = useIntl()
  const type = formatMessage({ id: ETranslations.dexmarket_details_history_type })
  const time = formatMessage({ id: ETranslations.dexmarket_details_history_time })
  const value = formatMessage({ id: ETranslations.dexmarket_details_history_value })
  const price = formatMessage({ id: ETranslations.global_price })
  // The joined names give type before time and value before price, the order in which the rows
  // stack them.
  const cells = {
    time: <ColumnName>{time}</ColumnName>,
    type: <ColumnName>{type}</ColumnName>,
    timeAndType: <ColumnName>{`${type} / ${time}`}</ColumnName>,
    amount: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_history_amount })}</ColumnName>,
    price: <ColumnName>{price}</ColumnName>,
    value: <ColumnName>{value}</ColumnName>,
    valueAndPrice: <ColumnName>{`${value} / ${price}`}</ColumnName>,
    address: <ColumnName>{formatMessage({ id: ETranslations.global_address })}</ColumnName>,
  }
  return <TableRow columns={useColumns()} cells={cells} />
}

const TransactionAmount = ({
  sign,
  leg,
  isMain,
}: {
  /**
   * Put straight before the number, with no space: a sign of '+', an amount of 100 and the symbol
   * ABC read '+100 ABC'.
   */
  sign: string
  leg: MarketTradeLeg
  /**
   * Set for the page's own token, which stands above in the stronger style; the other leg is
   * smaller and paler.
   */
  isMain?: boolean
}) => (
  <SizableText
    size={isMain ? '$bodyMdMedium' : '$bodySm'}
    color={isMain ? '$text' : '$textSubdued'}
    fontVariant="tabular-nums"
    textAlign="center"
  >
    {`${sign}${writeBalance(leg.amount)} ${cleanTokenSymbol(leg.symbol)}`}
  </SizableText>
)

function TransactionItem({ item }: { item: MarketTokenTransaction }) {
  const { formatMessage } = useIntl()
  // Read here rather than passed in, so a row fills in a missing symbol as soon as tokenDetail is
  // known.
  const { tokenDetail, tokenAddress, networkId } = useTokenDetail()
  // For a buy that gives 2 of another token for 100 of this one, the base leg is +100 and the
  // quote leg is -2. For a sell the legs and signs are swapped.
  const trade = describeTrade(item, { networkId, tokenAddress, symbol: tokenDetail?.symbol })
  // With a volumeUSD of 50 this is 50 and 'usd'. Without it, 100 tokens at a price of 0.5 give 50
  // and no sourceCurrency, as the price is already in the page's currency.
  const { amount, sourceCurrency } = trade.value
  const type = (
    <SizableText size="$bodyMdMedium" color={trade.color}>
      {formatMessage({
        id: trade.isBuy
          ? ETranslations.dexmarket_details_transactions_buy
          : ETranslations.dexmarket_details_transactions_sell,
      })}
    </SizableText>
  )
  const time = (
    <SizableText size="$bodySm" color="$textSubdued">
      {formatRelativeTimeAbbr(item.timestamp)}
    </SizableText>
  )
  const price = (
    <Currency size="$bodySm" color="$textSubdued" formatter="price">
      {trade.price}
    </Currency>
  )
  const value = (
    <Currency size="$bodyMdMedium" formatter="marketCap" sourceCurrency={sourceCurrency}>
      {amount}
    </Currency>
  )
  // Type, time, price and value are each made once and used in both the single and the joined
  // cells, so the layouts can't show different figures.
  const cells = {
    time,
    type,
    timeAndType: (
      <>
        {type}
        {time}
      </>
    ),
    amount: (
      <>
        <TransactionAmount isMain sign={trade.baseSign} leg={trade.baseToken} />
        <TransactionAmount sign={trade.quoteSign} leg={trade.quoteToken} />
      </>
    ),
    price,
    value,
    valueAndPrice: (
      <>
        {value}
        {price}
      </>
    ),
    address: <AddressDisplay address={item.owner} networkId={networkId} />,
  }
  return <TableRow columns={useColumns()} cells={cells} minHeight="$14" />
}

/**
 * Merging drops trades whose id is already listed, so ids can serve as keys while new and older
 * trades join the list.
 */
const idOf = ({ id }: MarketTokenTransaction) => id

/** The latest trades of the token. */
export function TransactionsHistory() {
  const place = useTokenDetail()
  const { trades, hasFailed, refresh, loadMore } = useTokenTrades(place)
  // Needs no dependencies, as each row finds its token through useTokenDetail; the function stays
  // the same while trades stream in.
  const renderItem = useCallback(
    ({ item }: { item: MarketTokenTransaction }) => <TransactionItem item={item} />,
    [],
  )
  const list = trades?.list ?? []
  // Undefined trades mean that no answer has come, while an empty list means there are none;
  // ListState needs the difference. The end mark appears only when there are rows and next is
  // empty, so it stays away while loadMore can still fetch older trades.
  return (
    <Tabs.FlatList
      data={list}
      renderItem={renderItem}
      keyExtractor={idOf}
      estimatedItemSize="$14"
      onEndReached={() => void loadMore()}
      ListHeaderComponent={list.some(({ isSimulated }) => isSimulated) ? <SimulatedNote /> : undefined}
      ListEmptyComponent={
        <ListState isLoaded={trades !== undefined} hasFailed={hasFailed} onRetry={refresh} rows={5} />
      }
      ListFooterComponent={list.length > 0 && !trades?.next ? <ListEndIndicator /> : undefined}
    />
  )
}
