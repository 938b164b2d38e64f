/*
 * Turns one contract of a transaction into the list of actions that a person is shown, together
 * with the address it is directed to. `readStep` sorts the contract first: a coin payment becomes
 * a single transfer, a token step becomes a transfer or an approval, and the rest is shown as a
 * plain function call with its fields. A token step whose token can't be found falls back to that
 * function call as well. Coins sent along with a smart contract call are added as a second action.
 */
import { MaxUint256 } from 'ethers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { toBase58Address } from '../addresses/tronAddress'
import type { TronContract } from '../core/rawData'
import { readStep } from '../transactions/steps'
import type { TronStep } from '../transactions/steps'

type Context = {
  from: string
  network: ServerNetwork
  getToken: (address: string) => Promise<TokenInfo | null>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** What a contract of a transaction does, and what it pays besides. `to` stays empty where nobody can tell. */
export async function buildActions({
  contract,
  ...context
}: Context & { contract: TronContract | undefined }): Promise<{ to: string; actions: DecodedTxAction[] }> {
  const { from } = context
  const step = readStep(contract)
  // The step is spread after the context and brings the `to` and `units` that the coin action
  // needs.
  if (step?.kind === 'pay') return { to: step.to, actions: [await buildCoinAction({ ...context, ...step })] }
  const tokenAction = step && (await buildTokenAction({ ...context, step }))
  // For a token step this is the token's contract, since that is what the transaction calls; the
  // recipient or spender stands in the action itself.
  const to = tokenAction ? step.token : ''
  // `isOfToken` tells the two fallbacks apart: true for a token step whose token isn't known,
  // false for a contract that `readStep` didn't recognise.
  const actions: DecodedTxAction[] = [
    tokenAction ?? { ...describeCall({ from, contract }), isOfToken: step !== undefined },
  ]
  if (contract?.type !== 'TriggerSmartContract') return { to, actions }

  const { contract_address = '', call_value = 0 } = contract.parameter.value
  // A call with `call_value` 5000000 yields two actions: the call, and a coin transfer of 5000000
  // units to the contract. With 0 or no value, the call stands alone. Coins without a contract
  // address make `toBase58Address` throw.
  if (call_value) {
    const payee = toBase58Address(contract_address)
    actions.push(await buildCoinAction({ ...context, to: payee, units: BigInt(call_value) }))
  }
  return { to, actions }
}

/**
 * The version byte 41 and 20 bytes, in either case; `toHexAddress` lowers the case itself.
 */
const hexAddress = /^41[\da-f]{40}$/i

/** As the site has written it: what it calls, for whom and how much would stand nowhere else. */
function describeCall({
  from,
  contract,
}: {
  from: string
  contract: TronContract | undefined
}): DecodedTxAction {
  if (!contract) return { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to: '' } }
  // The owner is left out of the shown fields because `from` already names the account.
  const { owner_address: _owner, ...fields } = contract.parameter.value
  const to = 'contract_address' in fields ? toBase58Address(fields.contract_address ?? '') : ''
  // `JSON.stringify` calls this for nested values too, so the addresses inside a list of votes are
  // rewritten as well. It goes by the form of the text and not by the field's name.
  const write = (_name: string, field: unknown) =>
    typeof field === 'string' && hexAddress.test(field) ? toBase58Address(field) : field
  const args = [JSON.stringify(fields, write)]
  const functionCall = { from, to, functionName: contract.type, args }
  return { type: EDecodedTxActionType.FUNCTION_CALL, functionCall }
}

async function buildCoinAction({
  from,
  to,
  units,
  network,
  getToken,
  buildTransfer,
}: Context & { to: string; units: bigint }): Promise<DecodedTxAction> {
  return buildTransfer(describeCoinTransfer({ token: await getToken(''), network, from, to, units }))
}

/** Nothing for a token that nobody knows: its amount could be anything. */
async function buildTokenAction({
  from,
  step: { kind, token: contract, to, units },
  getToken,
  buildTransfer,
}: Context & { step: Exclude<TronStep, { kind: 'pay' }> }): Promise<DecodedTxAction | undefined> {
  const token = await getToken(contract)
  // Returning undefined makes `buildActions` show the raw call instead of an amount with guessed
  // decimals.
  if (!token) return undefined
  const { address: tokenIdOnNetwork, logoURI: icon = '', name, symbol, decimals } = token
  const shown = { from, tokenIdOnNetwork, icon, name, symbol, amount: writeAmount({ units, decimals }) }
  if (kind === 'transfer') return buildTransfer({ ...shown, to, isNFT: false })
  // In an approval `to` is the token's contract, and the step's `to` becomes the spender. Only the
  // exact maximum counts as infinite: one unit less is shown as a finite amount.
  return {
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: {
      ...shown,
      to: contract,
      spender: to,
      decimals,
      isInfiniteAmount: units === MaxUint256,
    },
  }
}
