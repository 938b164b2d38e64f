import type { ReactNode } from 'react'
import { useMarketWatchListV2Atom, useWatchListV2Actions } from '@kit/states/jotai/contexts/marketV2'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { useMarketBasicConfig } from '../hooks/useMarketBasicConfig'
import type { MarketListToken } from './MarketListToken'
import { MarketRecommendList } from './MarketRecommendList'
import { MarketTokenListBase } from './MarketTokenListBase'
import { useMarketWatchlistTokenList } from './useMarketWatchlistTokenList'

type MarketWatchlistTokenListProps = {
  onItemPress: (token: MarketListToken) => unknown
  /** The user's own, unless told otherwise. */
  watchlist?: readonly MarketWatchListItemV2[]
  toolbar?: ReactNode
}

/** All on one page. */
const pageSize = 999

/** The tokens that the user follows, or some to begin with. */
export function MarketWatchlistTokenList({ onItemPress, watchlist, toolbar }: MarketWatchlistTokenListProps) {
  const [{ data, isMounted }] = useMarketWatchListV2Atom()
  const { recommendedTokens } = useMarketBasicConfig()
  const actions = useWatchListV2Actions()
  useAppEvent(EAppEventBusNames.RefreshMarketWatchList, () => {
    // The list stays as it is, and the next change reads it anew.
    actions.current.refreshWatchListV2().catch(() => undefined)
  })
  const shown = watchlist ?? data
  const result = useMarketWatchlistTokenList({ watchlist: shown, pageSize })
  if (!isMounted) return null
  if (shown.length === 0) return <MarketRecommendList recommendedTokens={recommendedTokens} />
  return <MarketTokenListBase onItemPress={onItemPress} toolbar={toolbar} result={result} isWatchlistMode />
}
