import type { KeptPayment } from '@shared/types/keptPayment'
import { readComputeUnitLimit } from './computeBudget'
import { readMessage } from './message'

/** Costs next to nothing at any usual price. */
export const limitSpread = 1000

/**
 * The network takes equal bytes for the same payment: who pays somebody the same twice within seconds would have paid
 * once. So each may use another number of compute units.
 */
export function pickComputeUnitLimit({
  least,
  payments,
}: {
  /** What the transaction needs. */
  least: number
  /** Those that the account has signed lately. */
  payments: KeptPayment[]
}): number {
  const taken = new Set(
    payments.map(({ signedTx: { encodedTx } }) => readComputeUnitLimit(readMessage(encodedTx))),
  )
  const limits = Array.from({ length: limitSpread }, (_, more) => least + more)
  const free = limits.filter((limit) => !taken.has(limit))
  return free[Math.floor(Math.random() * free.length)] ?? least
}
