import {
  swapBridgeDefaultTokenConfigs,
  swapBridgeDefaultTokenExtraConfigs,
  swapDefaultSetTokens,
} from '@shared/constants/swapTokens'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'

/** The token for the other side, where what stands there doesn't go with the one that was chosen. */
export function needChangeToken({
  token,
  toToken,
  swapTypeSwitchValue,
}: {
  token: SwapToken
  toToken?: SwapToken
  swapTypeSwitchValue: ESwapTabSwitchType
}): SwapToken | undefined {
  const defaults = swapDefaultSetTokens[token.networkId]
  const isAcross = token.networkId !== toToken?.networkId
  const isSame = (other: SwapToken) => equalTokenNoCaseSensitive({ token1: token, token2: other })

  if (swapTypeSwitchValue === ESwapTabSwitchType.LIMIT && isAcross) {
    const { limitFromToken, limitToToken } = defaults ?? {}
    if (!limitFromToken || !limitToToken) return undefined
    return isSame(limitToToken) && !isSame(limitFromToken) ? limitFromToken : limitToToken
  }
  if (swapTypeSwitchValue === ESwapTabSwitchType.SWAP && isAcross) {
    if (token.isNative && defaults?.toToken && !defaults.toToken.isNative) return defaults.toToken
    if (!token.isNative && defaults?.fromToken?.isNative) return defaults.fromToken
  }
  if (swapTypeSwitchValue !== ESwapTabSwitchType.BRIDGE || (toToken && isAcross)) return undefined

  const match = swapBridgeDefaultTokenConfigs.find(({ fromTokens }) =>
    fromTokens.some((fromToken) => equalTokenNoCaseSensitive({ token1: token, token2: fromToken })),
  )
  if (match) return match.toTokenDefaultMatch
  const { mainNetDefaultToTokenConfig, defaultToToken } = swapBridgeDefaultTokenExtraConfigs
  const isMainNet = token.networkId === mainNetDefaultToTokenConfig.networkId
  return isMainNet ? mainNetDefaultToTokenConfig.defaultToToken : defaultToToken
}
