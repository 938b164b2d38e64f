import { findHistoryToken } from '@chains/display/history/getOnChainHistoryTxAssetInfo'
import type { HistoryAssets } from './HistoryAssets'

/** How much it is stays unknown without the token's decimals, unless it is nothing or an NFT. */
export function isUncounted({
  asset: { isNFT },
  amount,
  ...token
}: HistoryAssets & {
  asset: { isNFT: boolean }
  key: string
  tokenAddress: string
  amount: string
}): boolean {
  return !isNFT && amount !== '0' && findHistoryToken(token)?.info.decimals === undefined
}
