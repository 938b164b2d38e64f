/*
 * Turns one transaction into a list of actions: a plain payment becomes a coin transfer, and a
 * call becomes what buildContractAction makes of it, merged with the coins sent along.
 */
import { mergeAssetTransferActions } from '@chains/display/actions/mergeAssetTransferActions'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { checkIsEvmNativeTransfer } from '../decoder/checkIsEmptyData'
import type { ActionContext } from './ActionContext'
import { buildContractAction } from './buildContractAction'
import { buildNativeTransferAction } from './buildNativeTransferAction'

/** What a transaction does. Coins that go along with a call are always among it. */
export async function buildActions(context: ActionContext): Promise<DecodedTxAction[]> {
  const { tx } = context
  if (checkIsEvmNativeTransfer({ tx })) return [await buildNativeTransferAction(context)]
  const action = await buildContractAction(context)
  const payment = tx.value > 0n ? await buildNativeTransferAction(context) : undefined
  if (action) return payment ? mergeAssetTransferActions([action, payment]) : [action]
  const { from, to } = tx
  // An unrecognised call that carries coins appears as a coin transfer, and one without coins as
  // UNKNOWN, so there is an entry either way.
  return [payment ?? { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to } }]
}
