/** What a chain tells the fee estimate, and the totals of a fee, beside the transaction itself. */
export type EstimateFeeParams = {
  estimateFeeParamsSol?: {
    /** In lamports. */
    baseFee: string
    /** Digits between the unit of a compute unit's price and one lamport. */
    computeUnitPriceDecimals: number
    computeUnitLimit: string
  }
}
