/*
 * Checks a withdrawal against the free money of the account, debits it, queues the payment and
 * notes it in the user's ledger. The checks come before the first change, so a refusal leaves
 * everything as it was.
 */
import type { Withdraw3Request } from '@nktkas/hyperliquid/api/exchange'
import { BigNumber } from 'bignumber.js'
import { id } from 'ethers'
import { measureAccount } from './engine/accounts'
import type { Perps } from './Perps'
import { Refusal } from './readMessage'

const fee = 1

/** Takes the money out of the account. The vault pays it once that is kept. */
export function withdraw(
  { engine, members, addToLedger, now }: Perps,
  user: string,
  { amount, destination, time }: Withdraw3Request['action'],
): void {
  const wanted = new BigNumber(amount)
  const { free } = measureAccount(engine.getAccount(user), engine.markOf)
  if (wanted.lte(fee)) throw new Refusal('Withdrawal is too small.')
  if ((wanted.decimalPlaces() ?? 0) > 6) throw new Refusal('Invalid withdrawal amount.')
  if (wanted.gt(free)) throw new Refusal('Insufficient balance for withdrawal.')
  engine.credit(user, wanted.negated())
  // The fee comes out of the amount asked for: of 10 the account loses 10, and 9 are paid.
  const paid = wanted.minus(fee)
  members.withdrawals.push({ to: destination, amount: paid })
  // Made from user and time, so it isn't the hash of a transaction on the chain.
  const hash = `0x${id(`withdrawal ${user} ${time}`).slice(2)}` as const
  const delta = { type: 'withdraw' as const, usdc: paid.toFixed(), nonce: time, fee: fee.toFixed(1) }
  addToLedger(user, { time: now(), hash, delta })
}
