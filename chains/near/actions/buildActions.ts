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
  const first = (await buildTokenTransfer(context)) ?? unknown
  const { deposit = 0n } = action.functionCall ?? {}
  return deposit > proof ? [first, await buildCoins(deposit)] : [first]
}

/** Nothing for a token that nobody knows: its amount could be anything. */
async function buildTokenTransfer({
  transaction: { signerId: from, receiverId: contract },
  action: { functionCall },
  getToken,
  buildTransfer,
}: Context & { action: Action }): Promise<DecodedTxAction | undefined> {
  if (functionCall?.methodName !== 'ft_transfer') return undefined
  const { amount: units, receiver_id: to } = readArgs(functionCall.args)
  const token = await getToken(contract)
  if (!token || typeof to !== 'string' || typeof units !== 'string' || !/^\d+$/.test(units)) return undefined
  // The contract takes them from the signer, whoever else the call may name.
  return buildTransfer(describeTokenTransfer({ token, from, to, units }))
}
