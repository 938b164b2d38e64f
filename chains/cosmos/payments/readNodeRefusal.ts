/*
 * Sorts a node's error into what it means for the payment: known already, place taken, worth a
 * later try, or never to succeed. One case is decided by its numbers first; everything else goes
 * to the table of patterns, some of which bring a text for the user.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

const readRefusal = createRefusalReader([
  ['known', /tx already (exists )?in (the )?(mempool|cache)/],
  ['usedUp', /sequence mismatch/, ETranslations.send_refused_place_taken],
  ['later', /mempool is full|too many requests|rate.?limit/],
  ['never', /insufficient fee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  [
    'never',
    /insufficient funds|account .* (does not exist|not found)|unknown address/,
    ETranslations.send_refused_balance,
  ],
  ['never', /out of gas/, ETranslations.send_refused_gas_limit],
  [
    'never',
    /signature verification failed|unauthorized|tx parse error|tx too large|memo too large|invalid (address|coins|request)/,
  ],
])

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error) ?? ''
  // With "expected 5, got 6" the result is "later"; with "expected 6, got 5" the table's "usedUp"
  // applies. Without a match both numbers are NaN, the comparison is false and the table decides.
  const [, expected, got] = /sequence mismatch, expected (\d+), got (\d+)/.exec(words) ?? []
  // That node hasn't heard yet of the payment before this one.
  return Number(got) > Number(expected) ? { kind: 'later' } : readRefusal(error)
}
