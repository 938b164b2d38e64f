import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'

/** By their keys in the watch list. Null stands for one that the market doesn't know. */
export type WatchedTokens = { tokens: ReadonlyMap<string, MarketTokenDetail | null>; isWhole: boolean }

/** A token that isn't asked for, or has no answer, keeps the figures it had. Fails if none has answered. */
export async function fetchWatchedTokens(
  watchlist: readonly MarketWatchListItemV2[],
  earlier: WatchedTokens | undefined,
  fetchToken: (place: { tokenAddress: string; networkId: string }) => Promise<MarketTokenDetail | null>,
  /** Only those in sight, and new ones. */
  seen?: ReadonlySet<string>,
): Promise<WatchedTokens> {
  const answers = await Promise.allSettled(
    watchlist.map(async (item) => {
      const key = getWatchListKey(item)
      const known = earlier?.tokens.get(key)
      if (known !== undefined && seen && !seen.has(key)) return known
      return fetchToken({ networkId: item.chainId, tokenAddress: item.contractAddress })
    }),
  )
  const isAnswered = ({ status }: { status: string }) => status === 'fulfilled'
  const failed = answers.find((answer) => answer.status === 'rejected')
  if (failed && !answers.some(isAnswered)) throw failed.reason
  const tokens = new Map(
    watchlist.map((item, at) => {
      const key = getWatchListKey(item)
      const answer = answers[at]
      return [key, answer?.status === 'fulfilled' ? answer.value : (earlier?.tokens.get(key) ?? null)]
    }),
  )
  return { tokens, isWhole: !failed }
}
