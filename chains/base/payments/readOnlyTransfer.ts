/*
 * Takes the single transfer out of a list. It throws when the list is empty, holds more than one
 * or lacks a recipient, so callers get a `to` that is not empty.
 */
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import type { TransferInfo } from '@shared/types/transferInfo'

/** For chains whose transactions pay one recipient. */
export function readOnlyTransfer(
  [transfer, ...others]: TransferInfo[],
  refusal = 'Batch transfer is not supported',
): TransferInfo {
  if (!transfer) throw new KelvraInternalError('transfersInfo is required')
  if (others.length > 0) throw new KelvraInternalError(refusal)
  if (!transfer.to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
  return transfer
}
