import { BigNumber } from 'bignumber.js'
import { hexToDecimal } from '@shared/numbers/hexToDecimal'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'

/** How many coins the account lacks for what the transaction sends and its fee. Nothing when it has enough. */
export function findShortfall({
  encodedTx: { value = '0x0' },
  feeInfo: { feeInfo, totalNative },
  balance,
}: {
  encodedTx: EvmEncodedTx
  feeInfo: SendSelectedFeeInfo
  balance: string
}): string | undefined {
  const sent = writeAmount({ units: hexToDecimal(value), decimals: feeInfo.common.nativeDecimals })
  const missing = toDecimal(sent).plus(totalNative).minus(balance)
  return missing.gt(0) ? missing.precision(4, BigNumber.ROUND_UP).toFixed() : undefined
}
