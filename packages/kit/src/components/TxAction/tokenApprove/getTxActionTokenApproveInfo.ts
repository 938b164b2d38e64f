import type { DecodedTxAction } from '@shared/types/decodedTx'

/** The approval's facts; what is missing is empty. */
export function getTxActionTokenApproveInfo({ action }: { action: DecodedTxAction }) {
  const { tokenApprove } = action
  return {
    approveIcon: tokenApprove?.icon ?? '',
    approveLabel: tokenApprove?.label ?? '',
    approveAmount: (!tokenApprove?.isUncounted && tokenApprove?.amount) || '',
    approveName: tokenApprove?.name ?? '',
    approveSymbol: tokenApprove?.symbol ?? '',
    approveSpender: tokenApprove?.spender ?? '',
    approveOwner: tokenApprove?.from ?? '',
    approveIsMax: tokenApprove?.isInfiniteAmount ?? false,
    approveInteractWith: tokenApprove?.to ?? '',
    tokenAddress: tokenApprove?.tokenIdOnNetwork ?? '',
    tokenDecimals: tokenApprove?.decimals ?? 0,
    tokenSymbol: tokenApprove?.symbol ?? '',
  }
}

export type TxActionTokenApproveInfo = ReturnType<typeof getTxActionTokenApproveInfo>
