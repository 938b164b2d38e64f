import { BigNumber } from 'bignumber.js'
import { numberToHex } from '@shared/numbers/numberToHex'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'

/**
 * Takes the fee off a send of the whole balance. Screens tell the amount for all transactions of a send alike: any
 * other than that one transfer keeps its value.
 */
export function lowerNativeAmount({
  encodedTx,
  transfersInfo = [],
  maxSendAmount,
  decimals,
}: {
  encodedTx: EvmEncodedTx
  transfersInfo?: TransferInfo[]
  maxSendAmount: string
  /** Of the native coin. */
  decimals: number
}): EvmEncodedTx {
  const [transfer, ...others] = transfersInfo
  const isThisTransfer = transfer?.tokenInfo?.isNative && transfer.to === encodedTx.to
  if (!isThisTransfer || others.length > 0) return encodedTx
  // What is left after a fee with a margin may have more decimals than the coin.
  const units = toDecimal(maxSendAmount).shiftedBy(decimals).integerValue(BigNumber.ROUND_DOWN)
  return { ...encodedTx, value: numberToHex(units) }
}
