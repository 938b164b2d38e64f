import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export const ENTRY_FUNCTION_PAYLOAD = 'entry_function_payload'

/** A call of a function that the network knows by address, module and name. */
export type AptosPayload = {
  type: string
  function: string
  arguments: unknown[]
  type_arguments: string[]
}

const numberFields = [
  'max_gas_amount',
  'gas_unit_price',
  'expiration_timestamp_secs',
  'sequence_number',
] as const

/** What is to be called, or a whole transaction that a site has built. All numbers are decimal texts. */
export type EncodedTxAptos = Partial<Record<(typeof numberFields)[number], string>> & {
  sender?: string
  payload?: AptosPayload
  /** Hex. With it, nothing else counts. */
  bcsTxn?: string
  /** The site knows its transaction as it is. */
  disableEditTx?: boolean
}

const readText = (value: unknown): string | undefined =>
  typeof value === 'string' && value ? value : undefined

function readPayload(value: unknown): AptosPayload | undefined {
  if (!isPlainObject(value) || (value.type === undefined && value.function === undefined)) return undefined
  const { type, function: name, arguments: args, type_arguments: typeArgs } = value
  return {
    type: String(type),
    function: readText(name) ?? '',
    arguments: Array.isArray(args) ? args : [],
    type_arguments: Array.isArray(typeArgs) ? typeArgs.map(String) : [],
  }
}

/** The call may also stand beside the other fields, as the wallet server takes it. */
export function readEncodedTx(encodedTx: unknown): EncodedTxAptos {
  if (!isPlainObject(encodedTx)) throw new KelvraLocalError('Not an Aptos transaction')
  const numbers = numberFields.flatMap((name) => {
    const value = encodedTx[name]
    if (value == null) return []
    if (/^\d+$/.test(String(value))) return [[name, String(value)]]
    throw new KelvraLocalError(`Not an Aptos transaction: "${name}" can’t be read`)
  })
  const sender = readText(encodedTx.sender)
  const bcsTxn = readText(encodedTx.bcsTxn)
  const payload = bcsTxn ? undefined : readPayload(encodedTx.payload ?? encodedTx)
  return {
    ...Object.fromEntries(numbers),
    ...(sender && { sender }),
    ...(payload && { payload }),
    ...(bcsTxn && { bcsTxn }),
    ...(encodedTx.disableEditTx === true && { disableEditTx: true }),
  }
}
