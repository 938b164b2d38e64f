import { TransactionPayloadEntryFunction, TransactionPayloadScript } from '@aptos-labs/ts-sdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { deserializeTransaction } from './deserializeTransaction'
import { ENTRY_FUNCTION_PAYLOAD } from './encodedTx'
import type { AptosPayload, EncodedTxAptos } from './encodedTx'

const { bytesToHex } = bytesHelpers

/** In BCS, the bytes don't tell their types. Eight are an amount wherever something is transferred. */
function writeArgument(bytes: Uint8Array): string {
  if (bytes.length !== 8) return `0x${bytesToHex(bytes)}`
  return BigInt(`0x${bytesToHex(bytes.toReversed())}`).toString()
}

/** The network takes an address with any zeros before it. So written, a transfer must not pass for something else. */
const shortenAddress = (id: string): string => id.replace(/^0x0+(?=[\da-f]+::)/i, '0x')

/** What a transaction calls, in whichever way it came. */
export function readCall({ payload: given, bcsTxn }: EncodedTxAptos): AptosPayload {
  const unknown: AptosPayload = { type: '', function: '', arguments: [], type_arguments: [] }
  if (!bcsTxn) return given ? { ...given, function: shortenAddress(given.function) } : unknown
  const { payload } = deserializeTransaction(bcsTxn).rawTransaction
  if (payload instanceof TransactionPayloadScript) return { ...unknown, type: 'script_payload' }
  if (!(payload instanceof TransactionPayloadEntryFunction)) return unknown
  const { module_name: module, function_name: name, type_args, args } = payload.entryFunction
  return {
    type: ENTRY_FUNCTION_PAYLOAD,
    function: `${module.address.toString()}::${module.name.identifier}::${name.identifier}`,
    arguments: args.map((argument) => writeArgument(argument.bcsToBytes())),
    type_arguments: type_args.map((type) => type.toString()),
  }
}

/** Also of a script, which is no more than its bytes. */
export const readWork = ({ payload, bcsTxn }: EncodedTxAptos): unknown =>
  bcsTxn ? deserializeTransaction(bcsTxn).rawTransaction.payload.bcsToHex().toString() : payload
