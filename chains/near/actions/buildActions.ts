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

type Step = { transaction: Transaction; action: Action }

/** The contract of wrapped NEAR, in which exchanges count the coin. */
const wrappedCoins = ['wrap.near', 'wrap.testnet']

/** What comes before tokens are moved, and moves none itself. */
const preparations = ['near_deposit', 'storage_deposit']

const isPassingOn = ({ functionCall }: Action): boolean => functionCall?.methodName === 'ft_transfer_call'

/** Coins that are wrapped on the way, for the first call that takes such: a second one takes others. */
function sumWrapped({ transaction: { receiverId, actions }, action }: Step): bigint {
  if (!wrappedCoins.includes(receiverId) || actions.find(isPassingOn) !== action) return 0n
  return actions.reduce(
    (sum, { functionCall }) =>
      functionCall?.methodName === 'near_deposit' ? sum + functionCall.deposit : sum,
    0n,
  )
}

/** In the smallest unit. Nothing where it can't be read. */
function readAmount({ functionCall }: Action): bigint | undefined {
  const { amount } = readArgs(functionCall?.args ?? [])
  return typeof amount === 'string' && /^\d+$/.test(amount) ? BigInt(amount) : undefined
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
  const { deposit = 0n, methodName = '', args = [] } = action.functionCall ?? {}
  const transfer = await buildTokenTransfer(context)
  // What the tokens' new owner does with them, nobody can tell.
  const isPassedOn = isPassingOn(action)
  const isPreparation = preparations.includes(methodName) && transaction.actions.length > 1
  const { receiver_id: receiver = to } = isPassedOn ? readArgs(args) : {}
  const isTold = transfer !== undefined || sumWrapped(context) >= (readAmount(action) ?? Infinity)
  const takesNoMore = isPreparation || (isPassedOn && isTold)
  const unknownAction = {
    from,
    to: isPreparation ? '' : String(receiver),
    ...(takesNoMore && { takesNoMore }),
  }
  const unknown = { type: EDecodedTxActionType.UNKNOWN, unknownAction }
  const read = [...(transfer ? [transfer] : []), ...(transfer && !isPassedOn ? [] : [unknown])]
  return deposit > proof ? [...read, await buildCoins(deposit)] : read
}

/** Nothing for a token that nobody knows: its amount could be anything. */
async function buildTokenTransfer({
  transaction,
  action,
  getToken,
  buildTransfer,
}: Context & { action: Action }): Promise<DecodedTxAction | undefined> {
  const { signerId: from, receiverId: contract } = transaction
  const { functionCall } = action
  const methodName = functionCall?.methodName ?? ''
  if (!functionCall || !['ft_transfer', 'ft_transfer_call'].includes(methodName)) return undefined
  const { receiver_id: to } = readArgs(functionCall.args)
  const amount = readAmount(action)
  const token = await getToken(contract)
  if (!token || typeof to !== 'string' || amount === undefined) return undefined
  // Coins that are wrapped on the way are told as coins.
  const wrapped = sumWrapped({ transaction, action })
  const units = amount - wrapped
  if (wrapped > 0n && units <= 0n) return undefined
  // The contract takes them from the signer, whoever else the call may name.
  return buildTransfer(describeTokenTransfer({ token, from, to, units }))
}
