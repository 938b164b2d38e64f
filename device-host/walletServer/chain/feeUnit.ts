import { formatAmount } from './formatAmount'

/** What prices of gas are shown in. */
export const feeUnit = { decimals: 9, symbol: 'Gwei' }

export const inFeeUnits = (amount: bigint): string => formatAmount({ amount, decimals: feeUnit.decimals })
