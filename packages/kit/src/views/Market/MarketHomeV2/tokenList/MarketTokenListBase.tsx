/*
 * Draws the table for any list of market tokens. The rows and the means to sort, reload and load
 * more come in one `TokenListResult`, so the table fetches nothing itself. Rows that are there
 * stay on screen during a reload or after a failure, which then adds a notice above them. In watch
 * list mode the rows can also be dragged into another order.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Empty, ListEndIndicator, Table } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { ETranslations } from '@shared/locale/ETranslations'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import { OldFigures } from '../../components/OldFigures'
import type { MarketListToken } from './MarketListToken'
import { findSortKey } from './sortMap'
import type { TokenListResult } from './TokenListResult'
import { useMarketTokenColumns } from './useMarketTokenColumns'
import { useMoveWatched } from './useMoveWatched'

type MarketTokenListBaseProps = {
  /** Missing where tokens of several networks stand side by side. */
  networkId?: string
  onItemPress: (token: MarketListToken) => unknown
  /** Above the list. */
  toolbar?: ReactNode
  result: TokenListResult
  isWatchlistMode?: boolean
  showEndReachedIndicator?: boolean
}

/** An `id` may come twice. */
const keyOf = ({ networkId, address }: MarketListToken) =>
  getWatchListKey({ chainId: networkId, contractAddress: address })

/**
 * Takes `networkId` and not the row's own `chainId`, as `keyOf` does, so that both name a token
 * alike. A missing `isNative` becomes false.
 */
const toWatched = ({ networkId, address, isNative = false, sortIndex }: MarketListToken) => ({
  chainId: networkId,
  contractAddress: address,
  isNative,
  sortIndex,
})

export function MarketTokenListBase(props: MarketTokenListBaseProps) {
  const { networkId, onItemPress, toolbar, result, isWatchlistMode = false, showEndReachedIndicator } = props
  const { data, isLoading, hasFailed, reload, setSort, isSorted, loadMore, onRowsSeen } = result
  const { formatMessage } = useIntl()
  // Positions in a sorted table aren't those of the user's own order, so moving is offered only
  // while the list is unsorted. Dragging follows the same condition.
  const watchlistAction = isSorted ? 'unfollow' : 'arrange'
  const columns = useMarketTokenColumns(networkId, isWatchlistMode ? watchlistAction : 'follow')
  const move = useMoveWatched()
  // Tells a first load from a later one. Loading with 0 rows shows the skeleton, while loading
  // with 20 rows leaves them in place. A failure with 0 rows fills the table's empty space, and
  // with 20 rows it only adds the notice.
  const isEmpty = data.length === 0
  return (
    <>
      {toolbar}
      {hasFailed && !isEmpty && <OldFigures onRetry={reload} />}
      <UntilAnswered isAnswered={!isLoading || !isEmpty} onRetry={reload}>
        <Table
          dataSource={data}
          columns={columns}
          keyExtractor={keyOf}
          // A row that gets another place with the next figures would take along whoever reads the list.
          contentContainerStyle={{ overflowAnchor: 'none' }}
          rowProps={{ px: '$3', mx: '$2', gap: '$2' }}
          onRow={(token) => ({ onPress: () => onItemPress(token) })}
          onHeaderRow={({ dataIndex }) => {
            // A column without a sort key gets no handler. For the others an undefined `order` is
            // passed on too, which returns the list to its own order.
            const key = findSortKey(dataIndex)
            return key && { onSortTypeChange: (order) => setSort(key, order) }
          }}
          showSkeleton={isLoading && isEmpty}
          draggable={isWatchlistMode && !isSorted}
          onDragEnd={(change) => void move(data.map(toWatched), change)}
          onEndReached={loadMore}
          onRowsSeen={onRowsSeen}
          ListEmptyComponent={
            hasFailed ? (
              <EmptyLoadFailure onRetry={reload} />
            ) : (
              <Empty icon="CoinsOutline" title={formatMessage({ id: ETranslations.global_no_data })} />
            )
          }
          ListFooterComponent={
            showEndReachedIndicator && !isEmpty && !loadMore ? <ListEndIndicator /> : undefined
          }
        />
      </UntilAnswered>
    </>
  )
}
