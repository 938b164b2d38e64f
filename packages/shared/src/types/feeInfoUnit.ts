type GasLimits = { gasLimit: string; gasLimitForDisplay?: string }

/** The fee of one transaction: what all chains have in common, and the part of its own chain. */
export type FeeInfoUnit = {
  common: {
    baseFee?: string
    /** Digits between the fee unit, such as Gwei, and the chain's smallest unit. */
    feeDecimals: number
    feeSymbol: string
    nativeDecimals: number
    nativeSymbol: string
    nativeTokenPrice?: number
    /** Others have put the transaction together with its fee. */
    isFixed?: boolean
  }
  gas?: GasLimits & { gasPrice: string }
  gasEIP1559?: GasLimits & { baseFeePerGas: string; maxFeePerGas: string; maxPriorityFeePerGas: string }
  feeUTXO?: { feeRate: string }
  feeTron?: {
    requiredBandwidth: number
    requiredEnergy: number
    accountInfo?: { energyTotal?: number; energyUsed?: number }
  }
  feeSol?: { computeUnitPrice: string }
  feeCkb?: { feeRate: string }
  feeAlgo?: { baseFee: string }
  feeDot?: { extraTipInDot: string }
  feeBudget?: {
    budget: string
    gasPrice: string
    computationCostBase?: string
    storageCost?: string
    storageRebate?: string
  }
  feeNeoN3?: { networkFee?: string; priorityFee?: string; systemFee?: string }
}
