/*
 * Shows an action that couldn't be decoded by its target alone, with the same contract rows as a
 * function call.
 */
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import { buildContractComponents } from './buildContractComponents'

type Params = { unknownAction: NonNullable<DecodedTxAction['unknownAction']> }

export function convertUnknownActionToSignatureConfirmComponent({
  unknownAction,
}: Params): TxDisplayComponent[] {
  return buildContractComponents(unknownAction.to)
}
