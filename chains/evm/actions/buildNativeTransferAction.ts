/*
 * Makes a transfer action of a transaction's value, from its sender to the address called; a value
 * of 0 isn't turned away here, so buildActions checks it for calls.
 */
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import type { ActionContext } from './ActionContext'
import { buildTransferAction } from './buildTransferAction'

export async function buildNativeTransferAction(context: ActionContext): Promise<DecodedTxAction> {
  const { tx, network, getToken } = context
  const { from, to, value: units } = tx
  const transfer = describeCoinTransfer({ token: await getToken(''), network, from, to, units })
  return buildTransferAction({ context, transfer })
}
