/*
 * Turns a payment in decimal text into an output in whole units, which are written as text, too.
 * `readOnlyTransfer` narrows a list to its single payment, and `buildTransfer` makes the output
 * from such a payment. Amounts that are too small throw an error that names the least, in decimals
 * again.
 */
import { KelvraInternalError, MinimumTransferAmountError } from '@shared/errors'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TransferInfo } from '@shared/types/transferInfo'
import { DUST } from './coins'
import type { AlphDestination } from './encodedTx'
import { toTokenId } from './tokenIds'

/** Coins, or a token with the coins that its output has to have. */
export function buildTransfer({
  transfer: { to: address, amount, tokenInfo },
  decimals,
}: {
  transfer: TransferInfo
  /** Of the coin. */
  decimals: number
}): AlphDestination {
  if (!tokenInfo || tokenInfo.isNative) {
    const units = parseAmount({ amount, decimals })
    // With 18 decimals the least is 0.001: 0.0009 throws, and 0.001 passes.
    if (units < DUST) throw new MinimumTransferAmountError({ info: { amount: toAmount(DUST, decimals) } })
    return { address, attoAlphAmount: units.toString() }
  }
  const { decimals: digits, address: tokenAddress } = tokenInfo
  // Compared before it is cut to whole units. With 2 digits, 0.009 shifts to 0.9 and throws, while
  // 0.01 shifts to 1 and passes. Zero throws as well.
  if (toDecimal(amount).shiftedBy(digits).lt(1)) {
    throw new MinimumTransferAmountError({ info: { amount: toAmount(1n, digits) } })
  }
  const token = { id: toTokenId(tokenAddress), amount: parseAmount({ amount, decimals: digits }).toString() }
  // The coins here come on top of the token amount, and the sender pays them.
  return { address, attoAlphAmount: DUST.toString(), tokens: [token] }
}

/** The one payment that a wallet's transfer has. */
export function readOnlyTransfer(transfers: TransferInfo[] | undefined): TransferInfo {
  const [transfer, ...others] = transfers ?? []
  // A missing list and an empty one both end here.
  if (!transfer) throw new KelvraInternalError('Invalid transfersInfo')
  if (others.length > 0) throw new KelvraInternalError('Batch transfer is not supported')
  return transfer
}

const toAmount = (units: bigint, decimals: number) => formatWholeAmount(writeAmount({ units, decimals }))
