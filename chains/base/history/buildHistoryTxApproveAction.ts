/*
 * Turns a token approval of a history entry into an action for display, with the token's details
 * looked up among the page's assets.
 */
import { getOnChainHistoryTxAssetInfo } from '@chains/display/history/getOnChainHistoryTxAssetInfo'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { chainValueHelpers } from '@shared/numbers/chainValueHelpers'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { OnChainHistoryApproval, OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { HistoryAssets } from './HistoryAssets'
import { isUncounted } from './isUncounted'

export function buildHistoryTxApproveAction({
  tx: { from, to, label },
  tokenApprove: { key, token: tokenAddress, spender, amount, isInfiniteAmount },
  ...assets
}: HistoryAssets & { tx: OnChainHistoryTx; tokenApprove: OnChainHistoryApproval }): DecodedTxAction {
  // The asset serves twice: its fields are shown, and the raw amount is converted by it.
  const asset = getOnChainHistoryTxAssetInfo({ key, tokenAddress, ...assets })
  const { icon, name, symbol, decimals } = asset
  // The sender, the receiver and the label are the transaction's, while the spender and the amount
  // are the approval's. An infinite approval keeps its converted amount next to the flag.
  return {
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: {
      from,
      to,
      label,
      spender,
      isInfiniteAmount,
      tokenIdOnNetwork: tokenAddress,
      icon,
      name,
      symbol,
      decimals,
      amount: chainValueHelpers.convertTokenChainValueToAmount({ value: amount, token: asset }),
      ...(isUncounted({ asset, key, tokenAddress, amount, ...assets }) && { isUncounted: true }),
    },
  }
}
