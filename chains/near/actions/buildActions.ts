import type { Action, Transaction } from '@near-js/transactions'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import { findStorageDeposit } from './findStorageDeposit'
import { readArgs } from './readArgs'

type Context = {
  transaction: Transaction
  network: ServerNetwork
  getToken: (address: string) => Promise<TokenInfo | null>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** In yoctoNEAR: what only proves that a key with full rights has signed. */
const proof = 1n

/** What a transaction does, the understood parts first. A storage deposit is told beside them. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  const { transaction } = context
  const hasDeposit = findStorageDeposit(transaction) !== undefined
  const actions = transaction.actions.slice(hasDeposit ? 1 : 0)
  const described = await Promise.all(actions.map((action) => describeAction({ ...context, action })))
  const isUnknown = ([first]: DecodedTxAction[]) => first?.type === EDecodedTxActionType.UNKNOWN
  return [...described.filter((group) => !isUnknown(group)), ...described.filter(isUnknown)].flat()
}

async function describeAction(context: Context & { action: Action }): Promise<DecodedTxAction[]> {
  const { transaction, action, buildTransfer, getToken, network } = context
  const { signerId: from, receiverId: to } = transaction
  const buildCoins = async (units: bigint) =>
    buildTransfer(describeCoinTransfer({ token: await getToken(''), network, from, to, units }))
  if (action.transfer) return [await buildCoins(action.transfer.deposit)]
  const unknown = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to } }
  const { deposit = 0n, methodName } = action.functionCall ?? {}
  const transfer = await buildTokenTransfer(context)
  // What the tokens' new owner does with them, nobody can tell.
  const isRead = transfer && methodName === 'ft_transfer'
  const read = [...(transfer ? [transfer] : []), ...(isRead ? [] : [unknown])]
  return deposit > proof ? [...read, await buildCoins(deposit)] : read
}

/** Nothing for a token that nobody knows: its amount could be anything. */
async function buildTokenTransfer({
  transaction: { signerId: from, receiverId: contract, actions },
  action: { functionCall },
  getToken,
  buildTransfer,
}: Context & { action: Action }): Promise<DecodedTxAction | undefined> {
  // Coins that are wrapped on the way are told as coins.
  const isWrapped = actions.some((action) => action.functionCall?.methodName === 'near_deposit')
  const names = ['ft_transfer', ...(isWrapped ? [] : ['ft_transfer_call'])]
  if (!functionCall || !names.includes(functionCall.methodName)) return undefined
  const { amount: units, receiver_id: to } = readArgs(functionCall.args)
  const token = await getToken(contract)
  if (!token || typeof to !== 'string' || typeof units !== 'string' || !/^\d+$/.test(units)) return undefined
  // The contract takes them from the signer, whoever else the call may name.
  return buildTransfer(describeTokenTransfer({ token, from, to, units }))
}
