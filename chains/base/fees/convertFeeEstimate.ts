import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { ServerFeeEstimate } from '@shared/types/serverFee'

/** An estimate without a transaction has no limit. An empty one can't be paid with: whoever adds it up refuses it. */
const withLimit = <Level extends { gasLimit?: string }>(level: Level) => ({
  ...level,
  gasLimit: level.gasLimit ?? '',
})

/** From the form in which the wallet server and nodes answer to the one in which fees are chosen. */
export function convertFeeEstimate(estimate: ServerFeeEstimate): EstimateFeeResult {
  const { baseFee, feeDecimals, feeSymbol, nativeDecimals, nativeSymbol, nativeTokenPrice } = estimate
  return {
    common: {
      baseFee,
      feeDecimals,
      feeSymbol,
      nativeDecimals,
      nativeSymbol,
      nativeTokenPrice: nativeTokenPrice.price,
      ...(estimate.isFixed && { isFixed: true }),
    },
    ...(estimate.isEIP1559
      ? { gasEIP1559: estimate.gasEIP1559?.map(withLimit) }
      : { gas: estimate.gas?.map(withLimit) }),
    feeUTXO: estimate.feeUTXO,
    feeSol: estimate.feeSol,
    feeTron: estimate.feeTron,
    feeAlgo: estimate.feeAlgo,
    feeDot: estimate.feeDot,
    feeCkb: estimate.feeCkb,
    feeBudget: estimate.feeBudget,
    feeNeoN3: estimate.feeNeoN3,
  }
}
