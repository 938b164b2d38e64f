import { actionCreators } from '@near-js/transactions'
import type { Action } from '@near-js/transactions'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { TransferInfo } from '@shared/types/transferInfo'

const FT_TRANSFER_GAS = 30_000_000_000_000n
/** In yoctoNEAR: proves that a key with full rights has signed. */
const FT_TRANSFER_DEPOSIT = 1n
const FT_STORAGE_DEPOSIT_GAS = 30_000_000_000_000n
/** In yoctoNEAR: enough for every token. What one doesn't need, it gives back at once. */
export const FT_MINIMUM_STORAGE_BALANCE_LARGE = 12_500_000_000_000_000_000_000n

const writeArgs = (args: Record<string, unknown>): Uint8Array =>
  bytesHelpers.utf8ToBytes(JSON.stringify(args))

/** What the transaction of a transfer does at its receiver: the recipient, or a token's contract (NEP-141, NEP-145). */
export function buildTransferActions({
  transferInfo: { to, amount, tokenInfo },
  isRegistered,
}: {
  transferInfo: TransferInfo
  /** A token's contract only knows recipients for whom somebody has paid their place in it. */
  isRegistered: boolean
}): Action[] {
  if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
  const units = parseAmount({ amount, decimals: tokenInfo.decimals })
  if (tokenInfo.isNative) return [actionCreators.transfer(units)]
  const transfer = actionCreators.functionCall(
    'ft_transfer',
    writeArgs({ amount: units.toString(), receiver_id: to }),
    FT_TRANSFER_GAS,
    FT_TRANSFER_DEPOSIT,
  )
  if (isRegistered) return [transfer]
  const deposit = actionCreators.functionCall(
    'storage_deposit',
    writeArgs({ account_id: to, registration_only: true }),
    FT_STORAGE_DEPOSIT_GAS,
    FT_MINIMUM_STORAGE_BALANCE_LARGE,
  )
  return [deposit, transfer]
}
