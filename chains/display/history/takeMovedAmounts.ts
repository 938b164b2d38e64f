import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { OnChainHistoryTransfer, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'

type Moves = Pick<OnChainHistoryTxDetail, 'tokens'> & {
  sends: OnChainHistoryTransfer[]
  /** Several payments of the token, or its change, are among what moved: nobody can tell which part is whose. */
  isSummed: (token: string) => boolean
}

const { ASSET_TRANSFER, FUNCTION_CALL } = EDecodedTxActionType

/**
 * A payment from here as the chain has carried it out. A token may take another amount than it was told, or none,
 * without failing: what moved is what the receipt tells.
 */
export function takeMovedAmounts({
  decodedTx,
  details: { data, tokens },
}: {
  decodedTx: DecodedTx
  details: OnChainHistoryTxDetail
}): DecodedTx {
  const { status, sends, receives = [] } = data
  if (status !== EOnChainHistoryTxStatus.Success || !sends) return decodedTx
  const signed = decodedTx.actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  const isSummed = (token: string) =>
    signed.filter(({ tokenIdOnNetwork }) => tokenIdOnNetwork.toLowerCase() === token).length > 1 ||
    receives.some((move) => move.token.toLowerCase() === token)
  const actions = decodedTx.actions.map((action) => correctAction(action, { sends, tokens, isSummed }))
  return { ...decodedTx, actions }
}

function correctAction(action: DecodedTxAction, moves: Moves): DecodedTxAction {
  const { assetTransfer } = action
  if (action.type !== ASSET_TRANSFER || !assetTransfer) return action
  const sends = assetTransfer.sends.flatMap((send) => correctSend(send, moves))
  if (sends.length > 0 || assetTransfer.receives.length > 0 || assetTransfer.sends.length === 0) {
    return { ...action, assetTransfer: { ...assetTransfer, sends } }
  }
  const { from, to } = assetTransfer
  return { type: FUNCTION_CALL, functionCall: { from, to, functionName: '' } }
}

/** Coins move as signed or the transaction fails, and NFTs are told in more ways than one. */
function correctSend(
  send: DecodedTxTransferInfo,
  { sends, tokens, isSummed }: Moves,
): DecodedTxTransferInfo[] {
  const token = send.tokenIdOnNetwork.toLowerCase()
  if (!token || send.isNative || send.isNFT) return [send]
  const moved = sends.filter((move) => move.token.toLowerCase() === token)
  const [first] = moved
  if (!first) return []
  const decimals = (tokens?.[first.key] ?? tokens?.[first.token])?.info.decimals
  if (decimals === undefined || isSummed(token)) return [send]
  const units = moved.reduce((sum, { amount }) => sum + BigInt(amount), 0n)
  return [{ ...send, amount: writeAmount({ units, decimals }) }]
}
