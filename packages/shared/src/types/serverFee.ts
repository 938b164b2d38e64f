import type { FeeInfoUnit } from './feeInfoUnit'

/** Prices are decimal texts in the network's fee unit, limits decimal texts in gas. */
type FeeEstimateGas = {
  gasPrice: string
  /** What to sign with. Missing in an estimate without a transaction. */
  gasLimit?: string
  /** What the node expects to be used. */
  gasLimitForDisplay?: string
}

type FeeEstimateGasEIP1559 = Omit<FeeEstimateGas, 'gasPrice'> & {
  baseFeePerGas: string
  maxFeePerGas: string
  maxPriorityFeePerGas: string
}

/** Levels go from slow to fast, except those of `feeUTXO`; the second one is the normal one. */
export type ServerFeeEstimate = {
  nativeSymbol: string
  nativeDecimals: number
  nativeTokenPrice: { price: number; price24h: number }
  feeSymbol: string
  feeDecimals: number
  /** Only the app itself says so, of a transaction that it can't change. */
  isFixed?: boolean
  /** What each transaction pays on top, in fee units. */
  baseFee: string
  isEIP1559: boolean
  gas?: FeeEstimateGas[]
  gasEIP1559?: FeeEstimateGasEIP1559[]
  /** Per virtual byte, in the coin's smallest unit. The fastest comes first. */
  feeUTXO?: { feeRate: string }[]
  /** In millionths of a lamport for each compute unit. What the signature costs is `baseFee`. */
  feeSol?: { computeUnitPrice: string }[]
  /** What the account lacks of both is priced in `baseFee`. */
  feeTron?: NonNullable<FeeInfoUnit['feeTron']>[]
  feeAlgo?: NonNullable<FeeInfoUnit['feeAlgo']>[]
  /** Beside `gas`: what the sender adds for a better place. */
  feeDot?: NonNullable<FeeInfoUnit['feeDot']>[]
  /** Per 1000 bytes. */
  feeCkb?: NonNullable<FeeInfoUnit['feeCkb']>[]
  feeBudget?: NonNullable<FeeInfoUnit['feeBudget']>[]
  feeNeoN3?: NonNullable<FeeInfoUnit['feeNeoN3']>[]
}
