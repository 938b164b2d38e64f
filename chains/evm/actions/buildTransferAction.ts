/*
 * Wraps one transfer into an asset transfer action whose sender is the transaction's, even where
 * the transfer itself takes from another account, as with transferFrom.
 */
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { buildAssetTransferAction } from '../../base/actions/buildAssetTransferAction'
import type { ActionContext } from './ActionContext'

/** Of one asset. */
export function buildTransferAction({
  context: { tx, accountAddress, network },
  transfer,
}: {
  context: ActionContext
  transfer: DecodedTxTransferInfo
}): DecodedTxAction {
  const { from } = tx
  return buildAssetTransferAction({ from, to: transfer.to, transfers: [transfer], accountAddress, network })
}
