import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'

const isUnknown = ({ type }: DecodedTxAction) => type === EDecodedTxActionType.UNKNOWN

/** A transaction's actions, those first that tell the user something: a row has room for one. */
export function getDisplayedActions({ decodedTx }: { decodedTx: DecodedTx }): DecodedTxAction[] {
  const { actions } = decodedTx
  return [...actions.filter((action) => !isUnknown(action)), ...actions.filter(isUnknown)]
}
