/*
 * Reads the shared watch list and offers what tests, adds and removes a token. Both changes await
 * the watch list action and are logged only after it, with `from` as their origin. If the action
 * rejects, the log is skipped and tryWithToast gets the error.
 */
import { useMarketWatchListV2Atom, useWatchListV2Actions } from '@kit/states/jotai/contexts/marketV2'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'

export type FollowedToken = Pick<MarketWatchListItemV2, 'chainId' | 'contractAddress'> & {
  isNative?: boolean
}

/**
 * The base for an empty list, whose first token thus gets 999.
 */
const firstIndex = 1000

/** The tokens that the user follows, and what changes them. Failures are told. */
export function useFollowedTokens(from: EWatchlistFrom) {
  const [{ data, isMounted }] = useMarketWatchListV2Atom()
  const actions = useWatchListV2Actions()

  /** They come before all others. */
  const follow = (tokens: readonly FollowedToken[]) =>
    tryWithToast(async () => {
      // Counts down from the first item's index: with 990 there, two new tokens get 989 and 988,
      // so the last one passed has the lowest.
      const top = data[0]?.sortIndex ?? firstIndex
      await actions.current.addIntoWatchListV2(
        tokens.map(({ chainId, contractAddress, isNative = false }, position) => ({
          chainId,
          contractAddress,
          isNative,
          sortIndex: top - (position + 1),
        })),
      )
      // Each token gets its own log entry, though all were added in one call.
      for (const { chainId: network, contractAddress: tokenContract } of tokens) {
        defaultLogger.dex.watchlist.dexAddToWatchlist({ network, tokenContract, addFrom: from })
      }
    })

  const unfollow = ({ chainId, contractAddress }: FollowedToken) =>
    tryWithToast(async () => {
      await actions.current.removeFromWatchListV2(chainId, contractAddress)
      const token = { network: chainId, tokenContract: contractAddress }
      defaultLogger.dex.watchlist.dexRemoveFromWatchlist({ ...token, removeFrom: from })
    })

  return {
    isReady: isMounted,
    isFollowed: (token: FollowedToken) => {
      // Keys are compared because the token passed in need not be the object that the list holds.
      const key = getWatchListKey(token)
      return data.some((item) => getWatchListKey(item) === key)
    },
    follow,
    unfollow,
  }
}
