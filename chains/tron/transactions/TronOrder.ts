import type { TronContract } from '../core/rawData'

/** What the server's builder is asked for, and what has to come of it. */
export type TronOrder = {
  method: 'transactionBuilder.sendTrx' | 'transactionBuilder.triggerSmartContract'
  params: unknown[]
  contract: TronContract
  /** In sun. */
  maxFeeLimit: number
}
