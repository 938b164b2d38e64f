import type { ShownText } from '@shared/types/shownValues'

/** A token that the swap form offers before it has loaded any. */
export type SwapPresetToken = {
  networkId: string
  /** Empty for the network's native coin. */
  contractAddress: string
  symbol: ShownText
  name: ShownText
  decimals: number
  isNative: boolean
  logoURI: string
  networkLogoURI: string
}

export type SwapDefaultTokens = {
  fromToken?: SwapPresetToken
  toToken?: SwapPresetToken
  limitFromToken?: SwapPresetToken
  limitToToken?: SwapPresetToken
}
