/*
 * Turns an encoded Conflux transaction into the actions shown for it. What isn't a call becomes
 * one coin transfer. A call is read as a token call first, and if that gives an action, it is
 * merged with a transfer of the coins sent along. Otherwise the coins alone are shown, and only a
 * call that brings no coins ends as an unknown action.
 */
import { MaxUint256 } from 'ethers'
import { mergeAssetTransferActions } from '@chains/display/actions/mergeAssetTransferActions'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { isBetweenOthers } from '../../base/actions/isBetweenOthers'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { CfxEncodedTx } from '../transactions/encodedTx'
import { readTokenCall } from '../transactions/tokenCalls'
import type { TokenCall } from '../transactions/tokenCalls'

type Context = {
  encodedTx: CfxEncodedTx
  /** The account's address. */
  from: string
  network: ServerNetwork
  getToken: (address: string) => Promise<TokenInfo | null>
  /** By the address itself: a node could deny it. */
  checkIsContract: (address: string) => boolean
  writeAddress: (hex: string) => string
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** What a transaction does. Coins that go along with a call are always among it. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  const { encodedTx, from, network, getToken, checkIsContract, buildTransfer } = context
  const { to = '', data = '0x', value = '0x0' } = encodedTx
  const units = readQuantity({ name: 'value', value })
  // Kept as a function, so that the coin is looked up and the transfer built only where coins are
  // shown: a call with a value of 0 never gets here.
  const pay = async () =>
    buildTransfer(describeCoinTransfer({ token: await getToken(''), network, from, to, units }))
  // With a recipient, only the kind of address decides: data sent to a plain account still counts
  // as a payment. Without one, as when a contract is created, data other than "0x" makes it a
  // call.
  const isCall = to ? checkIsContract(to) : data !== '0x'
  if (!isCall) return [await pay()]

  const payments = units > 0n ? [await pay()] : []
  const call = readTokenCall(data)
  const action = await buildTokenAction({ ...context, call, contract: to })
  if (action) return mergeAssetTransferActions([action, ...payments])
  const unknownAction = { from, to }
  const unknown = { type: EDecodedTxActionType.UNKNOWN, isOfToken: call !== undefined, unknownAction }
  // `isOfToken` is true here if the data was readable as a token call but gave no action, for
  // example because the token is unknown.
  return payments.length > 0 ? payments : [unknown]
}

/** Nothing for a token that nobody knows: its amount could be anything. */
async function buildTokenAction({
  call,
  contract,
  from,
  getToken,
  writeAddress,
  buildTransfer,
}: Context & { call: TokenCall | undefined; contract: string }): Promise<DecodedTxAction | undefined> {
  // Data that isn't a token call leaves `call` undefined, and then no token is asked for.
  const token = call && (await getToken(contract))
  if (!token) return undefined
  const { address: tokenIdOnNetwork, logoURI: icon = '', name, symbol, decimals } = token
  const amount = writeAmount({ units: call.units, decimals })
  const shown = { from, tokenIdOnNetwork, icon, name, symbol, amount }
  const party = writeAddress(call.to)
  if (call.name === 'transfer') {
    // A transfer call can name the account whose tokens it moves. If it names none, the sender
    // pays.
    const payer = call.from ? writeAddress(call.from) : from
    // Giving up here sends `buildActions` to its fallback: the coins of the call, or the unknown
    // action.
    if (isBetweenOthers({ from: payer, to: party, accountAddress: from })) return undefined
    return buildTransfer({ ...shown, from: payer, to: party, isNFT: false })
  }
  // Only the exact maximum, 2^256 − 1, counts as infinite. One unit less is shown as an ordinary
  // amount.
  const isInfiniteAmount = call.units === MaxUint256
  const tokenApprove = { ...shown, to: contract, spender: party, decimals, isInfiniteAmount }
  return { type: EDecodedTxActionType.TOKEN_APPROVE, tokenApprove }
}
