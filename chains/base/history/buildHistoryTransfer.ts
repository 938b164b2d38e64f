/*
 * Turns one transfer of a history entry into the form that is displayed, taking the names, the
 * decimals and the price from the page's assets.
 */
import { getOnChainHistoryTxAssetInfo } from '@chains/display/history/getOnChainHistoryTxAssetInfo'
import { buildNftId } from '@shared/nfts/nftIds'
import { chainValueHelpers } from '@shared/numbers/chainValueHelpers'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { OnChainHistoryTransfer } from '@shared/types/onChainHistory'
import type { HistoryAssets } from './HistoryAssets'
import { isUncounted } from './isUncounted'

export function buildHistoryTransfer({
  transfer: { key, token: tokenAddress, from, to, label, isOwn, isUnsigned, amount },
  ...assets
}: HistoryAssets & { transfer: OnChainHistoryTransfer }): DecodedTxTransferInfo {
  // The rest parameter holds the page's tokens and nfts, and is passed on whole here and to
  // isUncounted.
  const asset = getOnChainHistoryTxAssetInfo({ key, tokenAddress, ...assets })
  const { icon, name, symbol, isNFT, isNative, price } = asset
  // Found by the transfer's key, not by its token address. A transfer without an NFT under that
  // key keeps its token address below.
  const nft = assets.nfts[key]
  return {
    from,
    to,
    label,
    isOwn,
    isUnsigned,
    // Where each item has a contract of its own, that names it.
    tokenIdOnNetwork: nft && nft.itemId !== tokenAddress ? buildNftId(nft) : tokenAddress,
    amount: chainValueHelpers.convertTokenChainValueToAmount({ value: amount, token: asset }),
    ...(isUncounted({ asset, key, tokenAddress, amount, ...assets }) && { isUncounted: true }),
    icon,
    name,
    symbol,
    isNFT,
    isNative,
    price,
  }
}
