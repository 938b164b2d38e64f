/*
 * Turns one step into an order: the builder method with its parameters, beside the contract that
 * `writeStep` makes of the same step and the highest fee limit.
 */
import { signatureOf, writeStep } from './steps'
import type { TronStep } from './steps'
import type { TronOrder } from './TronOrder'

/** In sun: 150 TRX, which the builder sets by itself. No payment of a token comes near it. */
export const MAX_FEE_LIMIT = 150_000_000

export function orderStep({ from, step }: { from: string; step: TronStep }): TronOrder {
  const expected = { contract: writeStep({ from, step }), maxFeeLimit: MAX_FEE_LIMIT }
  if (step.kind === 'pay') {
    const params = [step.to, Number(step.units), from]
    return { ...expected, method: 'transactionBuilder.sendTrx', params }
  }
  const { kind, token, to, units } = step
  // Text keeps amounts exact beyond what a number can hold: 255 units become `0xff` for an
  // approval and `255` for a transfer.
  const value = kind === 'approve' ? `0x${units.toString(16)}` : units.toString()
  const args = [
    { type: 'address', value: to },
    { type: 'uint256', value },
  ]
  const params = [token, signatureOf(kind), {}, args, from]
  return { ...expected, method: 'transactionBuilder.triggerSmartContract', params }
}
