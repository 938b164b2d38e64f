import { KelvraLocalError } from '@shared/errors'
import type { KaspaTx } from '../transactions/kaspaTx'

/** What coins were said to be worth when they were signed for. */
const amounts = new Map<string, bigint>()

/**
 * A signature covers the value of its own coin alone. Where several are spent, a server could lie about a different one at
 * each try, join the signatures that are right, and have the rest lost as a fee.
 */
export function checkAmounts({ inputs }: KaspaTx): void {
  for (const { txid, vout, amount } of inputs) {
    const coin = `${txid}:${vout}`
    const told = amounts.get(coin) ?? amount
    if (told !== amount) throw new KelvraLocalError(`The coin ${coin} was worth ${told}, not ${amount}`)
    amounts.set(coin, amount)
  }
}
