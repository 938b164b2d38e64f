/*
 * Turns an encoded transaction into one of the library's that can be signed. Bytes in bcsTxn are
 * just deserialized, and the payload and numbers beside them are ignored. Otherwise the function's
 * ABI, the sequence number and the gas price are gathered together, the arguments are written as
 * the ABI says, and composeTransaction joins it all.
 */
import { generateTransactionPayloadWithABI } from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction, SimpleEntryFunctionArgumentTypes } from '@aptos-labs/ts-sdk'
import { KelvraError, KelvraLocalError } from '@shared/errors'
import type { BuilderClient } from '../client/AptosClient'
import { composeTransaction } from './composeTransaction'
import { deserializeTransaction } from './deserializeTransaction'
import { ENTRY_FUNCTION_PAYLOAD } from './encodedTx'
import type { EncodedTxAptos } from './encodedTx'
import { fetchEntryFunctionAbi } from './fetchEntryFunctionAbi'
import { getExpirationTimestampSecs } from './getExpirationTimestampSecs'

type Argument = SimpleEntryFunctionArgumentTypes

/** The library writes all that its types know, and says itself what doesn't fit the function. */
function readArgument(value: unknown): Argument {
  // Vectors may be nested, so what is inside them goes through the same check.
  if (Array.isArray(value)) return value.map(readArgument)
  if (value == null || value instanceof Uint8Array || value instanceof ArrayBuffer) return value
  if (typeof value === 'string' || typeof value === 'boolean') return value
  if (typeof value === 'number' || typeof value === 'bigint') return value
  throw new KelvraLocalError('An argument of the transaction can’t be read')
}

/**
 * Undefined is what makes the callers' `??` fall back. A given "0" becomes 0n and is kept.
 */
const readNumber = (text: string | undefined) => (text === undefined ? undefined : BigInt(text))

/** What the network would take once it is signed. */
export async function generateUnsignedTransaction({
  client,
  chainId,
  encodedTx: { sender, bcsTxn, payload, ...numbers },
}: {
  client: BuilderClient
  chainId: number
  encodedTx: EncodedTxAptos
}): Promise<AnyRawTransaction> {
  // Stands ahead of the bcsTxn branch, so bytes without a sender beside them are refused too.
  if (!sender) throw new KelvraLocalError('sender is required')
  if (bcsTxn) return deserializeTransaction(bcsTxn)
  if (payload?.type !== ENTRY_FUNCTION_PAYLOAD) throw new KelvraError('Not support transaction type')
  const { function: id, arguments: args, type_arguments: typeArguments } = payload
  const [address, module, name] = id.split('::')
  if (!address || !module || !name) {
    throw new KelvraError('generate transaction error: function is empty')
  }
  // A number that is given spares its request. With both of them and a transfer that
  // fetchEntryFunctionAbi knows by itself, the node isn't asked at all.
  const [abi, sequenceNumber, gasUnitPrice] = await Promise.all([
    fetchEntryFunctionAbi({ client, id }),
    readNumber(numbers.sequence_number) ??
      client.getAccount(sender).then((account) => account.sequenceNumber),
    readNumber(numbers.gas_unit_price) ?? client.getGasPriceEstimation(),
  ])
  return composeTransaction({
    sender,
    sequenceNumber,
    payload: generateTransactionPayloadWithABI({
      function: `${address}::${module}::${name}`,
      typeArguments,
      functionArguments: args.map(readArgument),
      abi,
    }),
    maxGasAmount: readNumber(numbers.max_gas_amount),
    gasUnitPrice,
    expiration: readNumber(numbers.expiration_timestamp_secs) ?? getExpirationTimestampSecs(),
    chainId,
  })
}
