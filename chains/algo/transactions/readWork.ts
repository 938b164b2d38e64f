import type { Transaction } from 'algosdk'
import { writeEncodedTx } from './encodedTx'
import { rewriteTx } from './rewriteTx'

/** Its group is known by its rounds, too. */
export function readWork(tx: Transaction): string {
  const work = rewriteTx(tx, { fee: 0n, fv: 0n, lv: 0n })
  work.group = undefined
  return writeEncodedTx(work)
}
