import type { SuggestedParams, Transaction } from 'algosdk'
import { rewriteTx } from './rewriteTx'

/** Of the thousand rounds that a payment has. */
const spread = 100

/**
 * Gives a payment new rounds to get into. Equal bytes are the same payment to the network: who pays somebody the same
 * twice would have paid once, so the last round differs.
 */
export function renewTx({
  tx,
  params: { firstValid, lastValid },
  takenTxids,
}: {
  tx: Transaction
  params: Pick<SuggestedParams, 'firstValid' | 'lastValid'>
  /** Of what the account has signed lately. */
  takenTxids: string[]
}): Transaction {
  let lv = BigInt(lastValid) - BigInt(Math.floor(Math.random() * spread))
  for (;;) {
    const renewed = rewriteTx(tx, { fv: BigInt(firstValid), lv })
    if (!takenTxids.includes(renewed.txID())) return renewed
    lv -= 1n
  }
}
