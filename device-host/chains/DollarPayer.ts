import type BigNumber from 'bignumber.js'

type DollarPayment = {
  /** From 0 on, without a gap. There is one payment of each number. */
  number: number
  to: string
  /** In dollars. */
  amount: BigNumber
}

/** Pays test dollars from the chain's own funds. */
export type DollarPayer = {
  /** The contract of the test dollar. */
  dollar: string
  /** `bytes` are to be kept before `send` sees them: they are the payment, however often they go out. */
  sign: (payment: DollarPayment) => { bytes: string; txId: string }
  /**
   * Sends what isn't in a block yet. `listFrom` gives the bytes of all payments from a number on. Gives how many
   * payments are in blocks.
   */
  send: (listFrom: (number: number) => string[]) => Promise<number>
}
