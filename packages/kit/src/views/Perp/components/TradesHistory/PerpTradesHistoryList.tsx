/*
 * Shows the trades that useTradesHistory loads, one TradeRow for each. The hook also brings the
 * loading state and the function to run the request again, so this component decides only between
 * loading page, list and empty text. Inside tabs the list gives up its own scrolling.
 */
import { useCallback } from 'react'
import { ListView } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyHistoryList } from './EmptyHistoryList'
import type { HistoryListProps } from './HistoryListProps'
import { TradeRow, type Trade } from './TradeRow'
import { useTradesHistory } from './useTradesHistory'

// Several trades may carry the same number: one for each of the orders that met.
const keyOf = ({ oid, tid, time }: Trade) => `${oid} ${tid} ${time}`

/** What the active account has traded. */
export function PerpTradesHistoryList({ isMobile, useTabsList }: HistoryListProps) {
  const { trades, isLoading, run } = useTradesHistory()
  const renderItem = useCallback(
    ({ item }: { item: Trade }) => <TradeRow trade={item} isMobile={isMobile} />,
    [isMobile],
  )
  // Missing trades mean that nothing has been loaded, and lead to the loading page with run as its
  // retry. An empty array passes this check and shows the empty text below.
  if (!trades) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <ListView
      data={trades}
      keyExtractor={keyOf}
      renderItem={renderItem}
      estimatedItemSize={isMobile ? 120 : 64}
      scrollEnabled={!useTabsList}
      ListEmptyComponent={
        <EmptyHistoryList
          titleId={ETranslations.perp_trades_empty}
          textId={ETranslations.perp_trades_empty_desc}
        />
      }
    />
  )
}
