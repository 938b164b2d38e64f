import { KelvraLocalError } from '@shared/errors'
import type { KaspaTx } from '../transactions/kaspaTx'

/** What coins were said to be worth when they were signed for. */
const amounts = new Map<string, bigint>()

/**
 * A signature covers the value of its own coin only. With several coins, a server could lie about another one at each try
 * and join the signatures that are right: what it left out would be lost as a fee.
 */
export function checkAmounts({ inputs }: KaspaTx): void {
  for (const { txid, vout, amount } of inputs) {
    const coin = `${txid}:${vout}`
    const told = amounts.get(coin) ?? amount
    if (told !== amount) throw new KelvraLocalError(`The coin ${coin} was worth ${told}, not ${amount}`)
    amounts.set(coin, amount)
  }
}
