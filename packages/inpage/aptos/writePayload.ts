/*
 * Turns a transaction payload into one hex text that the wallet can read back. `writePayload`
 * first writes the function arguments into a serializer of their own, then the kind of payload,
 * its target and its type arguments, and puts the arguments' hex last. `writeArgument` handles
 * plain values and passes objects to `writeObject`, which calls back for whatever they contain.
 * Before its bytes, a value gets a tag that says how to read them, so the order and width of each
 * write are part of the format.
 */
import { AccountAddress, Hex, parseTypeTag, Serializer } from '@aptos-labs/ts-sdk'
import type { InputGenerateTransactionPayloadData } from '@aptos-labs/ts-sdk'
import { EArgumentType, ETransactionPayloadType } from '@bridge/aptosMessages'
import { bytesToHex } from '../bytes'

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null
/**
 * Objects are mostly told apart by the fields they have, because `instanceof` against our own
 * classes would fail for values made by the site's copy of the library.
 */
const read = (value: object, field: string): unknown => Reflect.get(value, field)

/** A value of the site's own copy of the library: none of our classes. */
type ScriptValue = { serializeForScriptFunction: (output: Serializer) => void }
const checkIsScriptValue = (value: object): value is ScriptValue =>
  typeof read(value, 'serializeForScriptFunction') === 'function'

/**
 * The count takes four fixed bytes, not the variable length used for tags. Each item brings its
 * own tag, so a list may mix types, and an empty one is just a zero count.
 */
function writeList(values: unknown[], output: Serializer): void {
  output.serializeU32(values.length)
  for (const value of values) writeArgument(value, output)
}

/**
 * A leading byte says whether a text follows: 'ab' becomes 01 02 61 62, a missing text only 00. An
 * empty text still counts as present.
 */
const writeText = (text: string | undefined, output: Serializer): void => {
  output.serializeBool(text !== undefined)
  if (text !== undefined) output.serializeStr(text)
}

/**
 * The order of the branches matters. Options, strings, fixed bytes and vectors come before the
 * check for `serializeForScriptFunction`, which would otherwise catch those that have this method
 * too, and they would lose their own tags.
 */
function writeObject(given: object, output: Serializer): void {
  const start = (tag: EArgumentType) => output.serializeU32AsUleb128(tag)
  const value = read(given, 'value')
  const values = read(given, 'values')
  const isMoveValue = typeof read(given, 'serializeForEntryFunction') === 'function'
  if (given instanceof Uint8Array) {
    start(EArgumentType.UINT8_ARRAY)
    output.serializeBytes(given)
  } else if (given instanceof ArrayBuffer) {
    start(EArgumentType.ARRAY_BUFFER)
    output.serializeBytes(new Uint8Array(given))
  } else if (Array.isArray(given)) {
    start(EArgumentType.ARRAY)
    writeList(given, output)
  } else if (isMoveValue && typeof read(given, 'isSome') === 'function') {
    start(EArgumentType.MOVE_OPTION)
    // An option with nothing in it is a 0 and ends there; a filled one is a 1 followed by its
    // content with a tag of its own.
    output.serializeU8(value === undefined ? 0 : 1)
    if (value !== undefined) writeArgument(value, output)
  } else if (isMoveValue && typeof value === 'string') {
    start(EArgumentType.MOVE_STRING)
    writeText(value, output)
  } else if (isMoveValue && value instanceof Uint8Array && !('toMoveVector' in given)) {
    start(EArgumentType.MOVE_FIXED_BYTES)
    output.serializeBytes(value)
  } else if (isMoveValue && Array.isArray(values)) {
    start(EArgumentType.MOVE_VECTOR)
    writeList(values, output)
  } else if (checkIsScriptValue(given)) {
    // No tag is written here, because the library's method puts its own variant number before the
    // value.
    given.serializeForScriptFunction(output)
  } else if (isObject(value) && read(value, 'address') instanceof Uint8Array) {
    start(EArgumentType.V1SDK_ACCOUNT_ADDRESS)
    output.serializeBytes(read(value, 'address') as Uint8Array)
  } else if (value !== undefined) writeArgument(value, output)
  // Left out, it would move the others to wrong places.
  else throw new Error('An argument of the transaction can’t be read')
}

function writeArgument(value: unknown, output: Serializer): void {
  const start = (tag: EArgumentType) => output.serializeU32AsUleb128(tag)
  if (value === null) start(EArgumentType.NULL)
  else if (value === undefined) start(EArgumentType.UNDEFINED)
  else if (typeof value === 'boolean') {
    start(EArgumentType.BOOLEAN)
    output.serializeBool(value)
  } else if (typeof value === 'number' && value <= Number.MAX_SAFE_INTEGER) {
    // A number such as 5 takes eight bytes here, while 5n goes to the next branch and takes 32.
    // Numbers above the safe range go there too. A fraction makes the conversion to BigInt throw.
    start(EArgumentType.NUMBER)
    output.serializeU64(value)
  } else if (typeof value === 'number' || typeof value === 'bigint') {
    start(EArgumentType.BIGINT)
    output.serializeU256(BigInt(value))
  } else if (typeof value === 'string') {
    start(EArgumentType.STRING)
    writeText(value, output)
  } else if (isObject(value)) writeObject(value, output)
  else throw new Error('An argument of the transaction can’t be read')
}

/** What a site wants to call, as hex, in the form that the wallet reads. */
export function writePayload(payload: InputGenerateTransactionPayloadData): string {
  const { typeArguments = [], functionArguments = [] } = payload
  const output = new Serializer()
  const start = (type: ETransactionPayloadType) => output.serializeU32AsUleb128(type)
  const list = new Serializer()
  // No count goes before the arguments, unlike in `writeList`: the reader goes on until the bytes
  // end. One unreadable argument throws, and no payload is made.
  for (const value of functionArguments) writeArgument(value, list)
  const listText = bytesToHex(list.toUint8Array())

  // Has to be asked first, since a multisig payload may name a function as well and would pass for
  // an entry function below.
  if ('multisigAddress' in payload) {
    start(ETransactionPayloadType.MULTISIG)
    output.serializeU8(1)
    output.serializeBytes(AccountAddress.from(payload.multisigAddress).toUint8Array())
    writeText('function' in payload ? payload.function : undefined, output)
    // Here the types are parsed and written as type tags, so a malformed one throws; the other two
    // kinds write them as plain text.
    output.serializeVector(typeArguments.map((type) => parseTypeTag(type.toString())))
    writeText(listText, output)
    return bytesToHex(output.toUint8Array())
  }
  if ('bytecode' in payload) {
    start(ETransactionPayloadType.SCRIPT)
    output.serializeBytes(Hex.fromHexInput(payload.bytecode).toUint8Array())
  } else {
    start(ETransactionPayloadType.ENTRY_FUNCTION)
    output.serializeStr(payload.function)
  }
  output.serializeU32AsUleb128(typeArguments.length)
  for (const type of typeArguments) output.serializeStr(type.toString())
  output.serializeStr(listText)
  return bytesToHex(output.toUint8Array())
}
