/*
 * Sorts calls into transfers, activations, other function calls and unknown ones. A transaction
 * from a node is first checked to be a user's and then sorted by its payload in the same way.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ENTRY_FUNCTION_PAYLOAD } from '../transactions/encodedTx'
import {
  APTOS_NATIVE_TRANSFER_FUNC,
  APTOS_NATIVE_TRANSFER_FUNC_LEGACY,
  APTOS_TRANSFER_FUNC,
  COIN_REGISTER_FUNC,
  FUNGIBLE_TRANSFER_FUNC,
} from '../transactions/functions'

const { ASSET_TRANSFER, FUNCTION_CALL, TOKEN_ACTIVATE, UNKNOWN } = EDecodedTxActionType

/**
 * Matched by the whole function id. An entry function that isn't listed, or has no id, counts as a
 * function call, not as unknown.
 */
const typesByFunction: Record<string, EDecodedTxActionType> = {
  [APTOS_NATIVE_TRANSFER_FUNC]: ASSET_TRANSFER,
  [APTOS_TRANSFER_FUNC]: ASSET_TRANSFER,
  [APTOS_NATIVE_TRANSFER_FUNC_LEGACY]: ASSET_TRANSFER,
  [FUNGIBLE_TRANSFER_FUNC]: ASSET_TRANSFER,
  [COIN_REGISTER_FUNC]: TOKEN_ACTIVATE,
}

type Payload = { type: string; function?: string }

export function getTransactionTypeByPayload({ type, function: id = '' }: Payload): EDecodedTxActionType {
  if (type === ENTRY_FUNCTION_PAYLOAD) return typesByFunction[id] ?? FUNCTION_CALL
  return type === 'script_payload' ? FUNCTION_CALL : UNKNOWN
}

/** Of a transaction as nodes tell it. The network itself makes some, too. */
export const getTransactionType = ({ type, payload }: { type: string; payload?: Payload }) =>
  type === 'user_transaction' && payload ? getTransactionTypeByPayload(payload) : UNKNOWN
