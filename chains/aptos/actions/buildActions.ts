/*
 * Describes a call as actions to show. The call's type picks a reader for transfers or for
 * activations, and whatever that reader can't explain falls back to a plain function call. Such a
 * call may be followed by the payment that a stake takes from the account.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import { isBetweenOthers } from '../../base/actions/isBetweenOthers'
import type { AptosPayload } from '../transactions/encodedTx'
import { readStake } from '../transactions/readStake'
import { readTransfer } from '../transactions/readTransfer'
import { getTransactionTypeByPayload } from './getTransactionType'

type Context = {
  /** Who signs. */
  accountAddress: string
  /** The transaction's sender. The account may only pay its fee. */
  from: string
  call: AptosPayload
  network: ServerNetwork
  /**
   * An empty address asks for the network's own coin.
   */
  getToken: (address: string) => Promise<TokenInfo | null>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

const { ASSET_TRANSFER, FUNCTION_CALL, TOKEN_ACTIVATE, UNKNOWN } = EDecodedTxActionType

/** A token that nobody knows could have any decimals: its transfer is shown as the call that it is. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  const { from, call } = context
  const type = getTransactionTypeByPayload(call)
  if (type === UNKNOWN) return [{ type, unknownAction: { from, to: '' } }]
  // Each reader gives undefined when it can't tell, which leads on to the function call below.
  const understood =
    (type === ASSET_TRANSFER && (await describeTransfer(context))) ||
    (type === TOKEN_ACTIVATE && (await describeActivation(context)))
  if (understood) return [understood]
  const { function: functionName, arguments: args } = call
  // For "0x1::coin::transfer" the recipient shown is "0x1". Without a function name it is empty,
  // and the call's type stands in for the name.
  const [to = ''] = functionName.split('::')
  const payments = await describeStake(context)
  // An empty list counts as explained: the call is understood and takes no payment. Only undefined
  // means that it isn't.
  const isExplained = payments !== undefined
  const functionCall = { from, to, functionName: functionName || call.type, args, isExplained }
  // isOfToken marks a transfer function whose details couldn't be shown as a transfer.
  return [{ type: FUNCTION_CALL, isOfToken: type === ASSET_TRANSFER, functionCall }, ...(payments ?? [])]
}

/** What a call that only moves the account's own stake takes from the account. Nothing for other calls. */
async function describeStake({
  accountAddress,
  from,
  call,
  network,
  getToken,
  buildTransfer,
}: Context): Promise<DecodedTxAction[] | undefined> {
  const stake = readStake(call)
  // A stake between other accounts isn't this account's, even if it pays the fee.
  if (!stake || isBetweenOthers({ from, to: stake.pool, accountAddress })) return undefined
  const { pool: to, units, isPaid } = stake
  if (!isPaid) return []
  return [await buildTransfer(describeCoinTransfer({ token: await getToken(''), network, from, to, units }))]
}

async function describeTransfer({
  accountAddress,
  from,
  call,
  network,
  getToken,
  buildTransfer,
}: Context): Promise<DecodedTxAction | undefined> {
  const transfer = readTransfer(call)
  if (!transfer) return undefined
  const { to, units, isNative, tokenAddress } = transfer
  // Checked before the token is looked up, so a transfer between others costs no request.
  if (isBetweenOthers({ from, to, accountAddress })) return undefined
  const token = await getToken(isNative ? '' : tokenAddress)
  if (isNative) return buildTransfer(describeCoinTransfer({ token, network, from, to, units }))
  // The network's own coin has been dealt with above, so a missing token matters only for the
  // others.
  if (!token) return undefined
  return buildTransfer(describeTokenTransfer({ token, from, to, units }))
}

async function describeActivation({
  from,
  call: { type_arguments: types },
  getToken,
}: Context): Promise<DecodedTxAction | undefined> {
  const token = await getToken(types[0] ?? '')
  if (!token) return undefined
  const { address: tokenIdOnNetwork, logoURI: icon = '', name, symbol, decimals } = token
  return {
    type: TOKEN_ACTIVATE,
    tokenActivate: { from, to: from, tokenIdOnNetwork, icon, name, symbol, decimals },
  }
}
