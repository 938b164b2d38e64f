/*
 * Remembers the recently swapped token pairs, the provider settings for swaps and bridges, and the
 * owner whose limit orders are waited for. They share one stored record, so each setter spreads
 * the current value and replaces its own field. A new pair is first reduced to the tokens'
 * descriptive fields, then put ahead of the known ones, rid of its duplicate and cut to length.
 * The owner comparison is exported, as the signed orders are filtered with it too.
 */
import { maxRecentTokenPairs } from '@shared/constants/swap'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type SwapTokenPair = { fromToken: SwapPresetToken; toToken: SwapPresetToken }

/** One of the two is set: an account of a phrase or device, or any other. */
export type SwapOrderOwner = { indexedAccountId?: string; otherWalletTypeAccountId?: string }

/**
 * Both ids must match, and an unset id matches only an unset one. If b is undefined, the result is
 * true only for an owner with neither id.
 */
export const isSameOwner = (a: SwapOrderOwner, b: SwapOrderOwner | undefined): boolean =>
  a.indexedAccountId === b?.indexedAccountId && a.otherWalletTypeAccountId === b?.otherWalletTypeAccountId

type SwapConfigs = {
  /** The newest first, but those of one network before those across two. */
  recentTokenPairs?: SwapTokenPair[]
  swapProviderManager?: SwapProviderManagerItem[]
  bridgeProviderManager?: SwapProviderManagerItem[]
  /** Whose limit orders are waited for. */
  limitOrderOwner?: SwapOrderOwner
}

/** Without the figures of an account. */
const describeToken = ({
  networkId,
  contractAddress,
  symbol,
  decimals,
  name,
  logoURI,
  networkLogoURI,
  isNative,
}: SwapPresetToken): SwapPresetToken => ({
  networkId,
  contractAddress,
  symbol,
  decimals,
  name,
  logoURI,
  networkLogoURI,
  isNative,
})

const isSameToken = (token1: SwapPresetToken, token2: SwapPresetToken) =>
  equalTokenNoCaseSensitive({ token1, token2 })

/** In either direction. */
const isSamePair = (a: SwapTokenPair, b: SwapTokenPair) =>
  (isSameToken(a.fromToken, b.fromToken) && isSameToken(a.toToken, b.toToken)) ||
  (isSameToken(a.fromToken, b.toToken) && isSameToken(a.toToken, b.fromToken))

const isOnOneNetwork = ({ fromToken, toToken }: SwapTokenPair) => fromToken.networkId === toToken.networkId

/** What the user chose for swaps, and swapped last. */
export class SimpleDbEntitySwapConfigs extends SimpleDbEntityBase<SwapConfigs> {
  readonly entityName = simpleDbEntityNames.swapConfigs

  async getRecentTokenPairs(): Promise<SwapTokenPair[]> {
    return (await this.getRawData())?.recentTokenPairs ?? []
  }

  async addRecentTokenPair(fromToken: SwapPresetToken, toToken: SwapPresetToken): Promise<void> {
    const pair = { fromToken: describeToken(fromToken), toToken: describeToken(toToken) }
    await this.setRawData((current) => {
      // A swap back counts as the same pair: after A to B, adding B to A leaves one entry, in the
      // newer direction.
      const others = (current?.recentTokenPairs ?? []).filter((known) => !isSamePair(known, pair))
      const pairs = [pair, ...others]
      // Each group has its own limit, so many swaps on one network can't push out the pairs across
      // two, and up to twice the limit is kept. Filtering keeps the order, so each group stays
      // newest first and loses its oldest.
      const recentTokenPairs = [
        ...pairs.filter(isOnOneNetwork).slice(0, maxRecentTokenPairs),
        ...pairs.filter((known) => !isOnOneNetwork(known)).slice(0, maxRecentTokenPairs),
      ]
      return { ...current, recentTokenPairs }
    })
  }

  async setSwapProviderManager(swapProviderManager: SwapProviderManagerItem[]): Promise<void> {
    await this.setRawData((current) => ({ ...current, swapProviderManager }))
  }

  async setBridgeProviderManager(bridgeProviderManager: SwapProviderManagerItem[]): Promise<void> {
    await this.setRawData((current) => ({ ...current, bridgeProviderManager }))
  }

  async getLimitOrderOwner(): Promise<SwapOrderOwner | undefined> {
    return (await this.getRawData())?.limitOrderOwner
  }

  async setLimitOrderOwner(limitOrderOwner: SwapOrderOwner | undefined): Promise<void> {
    // Passing undefined clears the owner and leaves the other fields as they are.
    await this.setRawData((current) => ({ ...current, limitOrderOwner }))
  }
}
