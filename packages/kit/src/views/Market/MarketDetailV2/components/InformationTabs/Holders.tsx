/*
 * Lists a token's holders with their share, amount and worth. Holders takes the token from
 * useTokenDetail, loads its holders with useMarketHolders and hands them to the list, with
 * ListState in their place while there are none. HoldersHeader is drawn apart from the list, by
 * the tab bar, so both it and the rows get their columns from useColumns, which keeps the names
 * above the right cells at any width.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { ListEndIndicator, NumberSizeableText, SizableText, Tabs, useMedia } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import { useMarketHolders, useTokenDetail } from '../../hooks'
import type { MarketHolderItem } from '../../hooks/useMarketHolders'
import { writeShare } from '../../hooks/measureShare'
import { AddressDisplay } from './AddressDisplay'
import { ListState } from './ListState'
import { SimulatedNote } from './SimulatedNote'
import { ColumnName, TableRow, type Column } from './TableRow'

type ColumnId = 'rank' | 'address' | 'percentage' | 'amount' | 'value'

/**
 * Three equal quarters in the wide layout; rank and address share the last one as 5% and 20%.
 */
const right = { width: '25%', alignItems: 'flex-end' } as const
const wide: readonly Column<ColumnId>[] = [
  { id: 'rank', width: '5%', minWidth: 40 },
  { id: 'address', width: '20%', minWidth: 200 },
  { id: 'percentage', ...right },
  { id: 'amount', ...right },
  { id: 'value', ...right },
]
/**
 * Rank and amount are left out here. The address takes whatever the two quarters at the right
 * leave, which is half of the row.
 */
const narrow: readonly Column<ColumnId>[] = [
  { id: 'address', flex: 1 },
  { id: 'percentage', ...right },
  { id: 'value', ...right },
]
const useColumns = () => (useMedia().gtLg ? wide : narrow)

export function HoldersHeader() {
  const { formatMessage } = useIntl()
  // Cells are built for each column id, also for those the current layout leaves out; TableRow
  // picks by id.
  const cells = {
    rank: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_holders_rank })}</ColumnName>,
    address: <ColumnName>{formatMessage({ id: ETranslations.global_address })}</ColumnName>,
    percentage: <ColumnName>%</ColumnName>,
    amount: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_history_amount })}</ColumnName>,
    value: <ColumnName>{formatMessage({ id: ETranslations.dexmarket_details_history_value })}</ColumnName>,
  }
  return <TableRow columns={useColumns()} cells={cells} />
}

function HolderItem({
  item,
  index,
  networkId,
}: {
  item: MarketHolderItem
  /**
   * Counted from 0 by the list, so the first holder is shown with rank 1. The rank is the place in
   * the list as it was loaded, not a field of the item.
   */
  index: number
  networkId: string
}) {
  // A missing amount or worth becomes a dash. For the worth that is decided before Currency is
  // used, so Currency is never given the dash to format.
  const cells = {
    rank: <SizableText size="$bodyMd">{index + 1}</SizableText>,
    address: <AddressDisplay address={item.accountAddress} networkId={networkId} />,
    percentage: (
      <SizableText size="$bodyMd" fontVariant="tabular-nums">
        {writeShare(item.percentage)}
      </SizableText>
    ),
    amount: (
      <NumberSizeableText size="$bodyMd" autoFormatter="price-marketCap">
        {item.amount || '-'}
      </NumberSizeableText>
    ),
    value: item.fiatValue ? (
      <Currency size="$bodyMd" formatter="marketCap">
        {item.fiatValue}
      </Currency>
    ) : (
      <SizableText size="$bodyMd">-</SizableText>
    ),
  }
  return <TableRow columns={useColumns()} cells={cells} minHeight="$12" />
}

/** Who has most of the token. */
export function Holders() {
  const { tokenAddress, networkId } = useTokenDetail()
  const { holders, isLoaded, hasFailed, onRefresh } = useMarketHolders({ tokenAddress, networkId })
  // Depends on networkId because each row needs it to show its address; the function changes only
  // when the network does.
  const renderItem = useCallback(
    ({ item, index }: { item: MarketHolderItem; index: number }) => (
      <HolderItem item={item} index={index} networkId={networkId} />
    ),
    [networkId],
  )
  // The end mark waits for at least one row, so it never stands beneath the placeholders, the
  // failure or the message that there is nothing.
  return (
    <Tabs.FlatList
      data={holders}
      renderItem={renderItem}
      keyExtractor={({ accountAddress }) => accountAddress}
      estimatedItemSize="$12"
      ListHeaderComponent={holders.some(({ isSimulated }) => isSimulated) ? <SimulatedNote /> : undefined}
      ListEmptyComponent={
        <ListState isLoaded={isLoaded} hasFailed={hasFailed} onRetry={onRefresh} rows={10} />
      }
      ListFooterComponent={holders.length > 0 ? <ListEndIndicator /> : undefined}
    />
  )
}
