/*
 * Goes through the kinds of action in a fixed order and returns the word for the first that is
 * found.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

export type TxnType = 'swap' | 'stake' | 'approve' | 'send' | 'function call' | 'unknown'

type Params = { actions: DecodedTxAction[]; swapInfo?: SwapTxInfo; stakingInfo?: StakingInfo }

/** One word for what a transaction is about. */
export function getTxnType({ actions, swapInfo, stakingInfo }: Params): TxnType {
  const has = (type: EDecodedTxActionType) => actions.some((action) => action.type === type)
  // Swap details are enough by themselves, whatever the actions say.
  if (swapInfo || has(EDecodedTxActionType.INTERNAL_SWAP)) return 'swap'
  if (stakingInfo || has(EDecodedTxActionType.INTERNAL_STAKE)) return 'stake'
  // The order of these checks decides, not that of the actions: a transfer followed by an approval
  // gives 'approve'.
  if (has(EDecodedTxActionType.TOKEN_APPROVE)) return 'approve'
  if (has(EDecodedTxActionType.ASSET_TRANSFER)) return 'send'
  if (has(EDecodedTxActionType.FUNCTION_CALL)) return 'function call'
  return 'unknown'
}
