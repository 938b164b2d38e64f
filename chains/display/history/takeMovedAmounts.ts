import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { OnChainHistoryTransfer, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import { findHistoryToken, getOnChainHistoryTxAssetInfo } from './getOnChainHistoryTxAssetInfo'

type Moves = Pick<OnChainHistoryTxDetail, 'tokens'> & {
  sends: OnChainHistoryTransfer[]
  /** Several payments of the token, or its change, are among what moved: nobody can tell which part is whose. */
  isSummed: (token: string) => boolean
  isEvm: boolean
}

const { ASSET_TRANSFER, FUNCTION_CALL } = EDecodedTxActionType

/**
 * A payment from here as the chain has carried it out. A token may take another amount than it was told, or none,
 * without failing: what moved is what the receipt tells.
 */
export function takeMovedAmounts({
  decodedTx,
  details,
}: {
  decodedTx: DecodedTx
  details: OnChainHistoryTxDetail
}): DecodedTx {
  const { data, tokens } = details
  const { status, sends, receives = [] } = data
  if (status !== EOnChainHistoryTxStatus.Success || !sends) return decodedTx
  const signed = decodedTx.actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  const isSummed = (token: string) =>
    signed.filter(({ tokenIdOnNetwork }) => tokenIdOnNetwork.toLowerCase() === token).length > 1 ||
    receives.some((move) => move.token.toLowerCase() === token)
  const isEvm = networkHelpers.isEvmNetwork(decodedTx)
  const actions = decodedTx.actions.map((action) => correctAction(action, { sends, tokens, isSummed, isEvm }))
  return { ...decodedTx, actions: addMoves({ decodedTx: { ...decodedTx, actions }, details }) }
}

/**
 * What a contract that was called has moved beside. The account signed the call, and whom that is for: other addresses are
 * only what the tokens say.
 */
function addMoves({
  decodedTx: { networkId, owner, actions },
  details: { data, ...assets },
}: {
  decodedTx: DecodedTx
  details: OnChainHistoryTxDetail
}): DecodedTxAction[] {
  const [action, ...others] = actions
  // Elsewhere, an account's change is among what it gets.
  if (!action || others.length > 0 || !networkHelpers.isEvmNetwork({ networkId })) return actions
  const { assetTransfer, functionCall, unknownAction } = action
  const { from = owner, to = '' } = assetTransfer ?? functionCall ?? unknownAction ?? {}
  // What was ordered is told as it was ordered.
  const isOrder = assetTransfer?.isInternalSwap || assetTransfer?.isInternalStaking
  if (isOrder || !(assetTransfer ?? functionCall ?? unknownAction)) return actions

  const { sends = [], receives = [] } = assetTransfer ?? {}
  const read = (moves: OnChainHistoryTransfer[] = [], sides: { from: string; to: string }) =>
    moves.filter((move) => move.from !== move.to).flatMap((move) => readMove({ move, ...sides, ...assets }))
  const isAmong = (transfers: DecodedTxTransferInfo[]) => (transfer: DecodedTxTransferInfo) =>
    transfers.some(({ tokenIdOnNetwork }) => isSameToken(tokenIdOnNetwork, transfer.tokenIdOnNetwork))
  const isSent = isAmong(sends)
  const sent = read(data.sends, { from, to }).filter((send) => !isSent(send))
  const received = read(data.receives, { from: to, to: from }).filter(
    (receive) => receive.isNative || !isSent(receive),
  )
  if (sent.length + received.length === 0) return actions
  const isReceived = isAmong(received)
  return [
    {
      type: ASSET_TRANSFER,
      assetTransfer: {
        ...assetTransfer,
        from,
        to,
        label: data.label,
        sends: [...sends, ...sent],
        receives: [...receives.filter((receive) => !isReceived(receive)), ...received],
      },
    },
  ]
}

const isSameToken = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

/** Nothing for what can't be counted, and NFTs are told in more ways than one. */
function readMove({
  move: { key, token: tokenAddress, amount },
  from,
  to,
  ...assets
}: Omit<OnChainHistoryTxDetail, 'data'> & {
  move: OnChainHistoryTransfer
  from: string
  to: string
}): DecodedTxTransferInfo[] {
  const asset = { key, tokenAddress, ...assets }
  const decimals = findHistoryToken(asset)?.info.decimals
  const { icon, name, symbol, isNFT, isNative, price } = getOnChainHistoryTxAssetInfo(asset)
  if (isNFT || decimals === undefined) return []
  const units = BigInt(amount)
  // Anybody can have a token say so of any account.
  if (units === 0n) return []
  const named = { tokenIdOnNetwork: tokenAddress, icon, name, symbol, isNative, price }
  return [{ from, to, amount: writeAmount({ units, decimals }), ...named }]
}

function correctAction(action: DecodedTxAction, moves: Moves): DecodedTxAction {
  const { assetTransfer } = action
  if (action.type !== ASSET_TRANSFER || !assetTransfer) return action
  const isTold = moves.isEvm && assetTransfer.label !== undefined
  const sends = assetTransfer.sends.flatMap((send) => correctSend(send, { ...moves, isTold }))
  if (sends.length > 0 || assetTransfer.receives.length > 0 || assetTransfer.sends.length === 0) {
    return { ...action, assetTransfer: { ...assetTransfer, sends } }
  }
  const { from, to } = assetTransfer
  return { type: FUNCTION_CALL, functionCall: { from, to, functionName: '' } }
}

/** Coins move as signed or the transaction fails, and NFTs are told in more ways than one. */
function correctSend(
  send: DecodedTxTransferInfo,
  { sends, tokens, isSummed, isTold }: Moves & { isTold: boolean },
): DecodedTxTransferInfo[] {
  const token = send.tokenIdOnNetwork.toLowerCase()
  if (!token || send.isNative || send.isNFT) return [send]
  const moved = sends.filter((move) => move.token.toLowerCase() === token)
  const [first] = moved
  // What the chain has told before stands: a node that has forgotten the balances tells less.
  if (!first) return isTold ? [send] : []
  const decimals = (tokens?.[first.key] ?? tokens?.[first.token])?.info.decimals
  if (decimals === undefined || isSummed(token)) return [send]
  const units = moved.reduce((sum, { amount }) => sum + BigInt(amount), 0n)
  return [{ ...send, amount: writeAmount({ units, decimals }) }]
}
