import type { ServerFeeEstimate } from '@shared/types/serverFee'

/**
 * For a transaction whose fee the app knows by itself. Nothing else that a server told of fees stays: it could be shown
 * in place of what is paid.
 */
export const replaceFee = ({
  estimate: { nativeSymbol, nativeDecimals, nativeTokenPrice, feeSymbol, feeDecimals },
  fee,
}: {
  estimate: ServerFeeEstimate
  fee: Partial<ServerFeeEstimate>
}): ServerFeeEstimate => ({
  nativeSymbol,
  nativeDecimals,
  nativeTokenPrice,
  feeSymbol,
  feeDecimals,
  baseFee: '0',
  isEIP1559: false,
  ...fee,
})
