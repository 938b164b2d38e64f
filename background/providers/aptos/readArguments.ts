/*
 * Turns the hex text of an argument list into values that the Aptos library accepts. An argument
 * is a tag followed by its content, and readArgument picks the reader by the tag. Lists, options
 * and vectors call it again for what they hold, on the same Deserializer, so each reader has to
 * consume exactly its own bytes or the next tag is read from the wrong place. Scripts need a
 * second step: toScriptArgument gives plain values a Move type.
 */
import {
  AccountAddress,
  Bool,
  Deserializer,
  FixedBytes,
  MoveOption,
  MoveString,
  MoveVector,
  ScriptTransactionArgumentVariants,
  Serialized,
  U128,
  U16,
  U256,
  U32,
  U64,
  U8,
} from '@aptos-labs/ts-sdk'
import type {
  EntryFunctionArgumentTypes,
  ScriptFunctionArgumentTypes,
  SimpleEntryFunctionArgumentTypes,
} from '@aptos-labs/ts-sdk'
import { EArgumentType } from '@bridge/aptosMessages'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/**
 * MoveValue has a Move type of its own. SiteArgument also takes in plain values such as 5, 'text',
 * null or nested lists.
 */
type MoveValue = EntryFunctionArgumentTypes | ScriptFunctionArgumentTypes
type SiteArgument = SimpleEntryFunctionArgumentTypes | MoveValue

/**
 * A flag byte comes first. If it is false, no text follows and nothing more is consumed.
 */
export const readOptionalText = (input: Deserializer): string | undefined =>
  input.deserializeBool() ? input.deserializeStr() : undefined

/**
 * The count has four bytes and comes from the page, so it is compared with what is left before a
 * list of that length is made.
 */
const readList = <Item>(input: Deserializer, read: () => Item): Item[] => {
  const count = input.deserializeU32()
  // Each takes a byte at least.
  if (count > input.remaining()) throw new KelvraLocalError('An argument of the transaction can’t be read')
  return Array.from({ length: count }, read)
}

/**
 * Goes by the method that the value has. The test for null has to come before "in", which throws
 * on null.
 */
const checkIsMoveValue = (value: SiteArgument): value is EntryFunctionArgumentTypes =>
  typeof value === 'object' && value !== null && 'serializeForEntryFunction' in value

/**
 * For what options and vectors hold: a plain 5 or a null in there is refused, as it doesn't say
 * which Move type it has.
 */
const readMoveValue = (input: Deserializer): EntryFunctionArgumentTypes => {
  const value = readArgument(input)
  if (checkIsMoveValue(value)) return value
  throw new KelvraLocalError('An argument of the transaction has no type')
}

/** By the numbers of Aptos itself. */
function readScriptArgument(tag: number, input: Deserializer): ScriptFunctionArgumentTypes {
  // The tag has been consumed by readArgument, so each case reads the content alone.
  switch (tag) {
    case ScriptTransactionArgumentVariants.U8:
      return U8.deserialize(input)
    case ScriptTransactionArgumentVariants.U16:
      return U16.deserialize(input)
    case ScriptTransactionArgumentVariants.U32:
      return U32.deserialize(input)
    case ScriptTransactionArgumentVariants.U64:
      return U64.deserialize(input)
    case ScriptTransactionArgumentVariants.U128:
      return U128.deserialize(input)
    case ScriptTransactionArgumentVariants.U256:
      return U256.deserialize(input)
    case ScriptTransactionArgumentVariants.Address:
      return AccountAddress.deserialize(input)
    case ScriptTransactionArgumentVariants.U8Vector:
      return MoveVector.U8(input.deserializeBytes())
    case ScriptTransactionArgumentVariants.Bool:
      return Bool.deserialize(input)
    case ScriptTransactionArgumentVariants.Serialized:
      return Serialized.deserialize(input)
    default:
      throw new KelvraLocalError(`Unknown script argument type: ${tag}`)
  }
}

function readArgument(input: Deserializer): SiteArgument {
  const tag = input.deserializeUleb128AsU32()
  // The page's own tags come first. A number that isn't among them is looked up among the script
  // variants.
  switch (tag) {
    case EArgumentType.NULL:
      return null
    case EArgumentType.UNDEFINED:
      return undefined
    case EArgumentType.BOOLEAN:
      return input.deserializeBool()
    case EArgumentType.NUMBER: {
      const number = input.deserializeU64()
      // Up to 9007199254740991 a number is exact. 9007199254740992 and above stay a bigint, so no
      // digit gets lost.
      return number > Number.MAX_SAFE_INTEGER ? number : Number(number)
    }
    case EArgumentType.BIGINT:
      return input.deserializeU256()
    case EArgumentType.STRING:
      return readOptionalText(input)
    case EArgumentType.UINT8_ARRAY:
      return input.deserializeBytes()
    case EArgumentType.ARRAY_BUFFER:
      // The copy has a buffer of just its own length. The buffer of a view could hold other bytes,
      // too.
      return Uint8Array.from(input.deserializeBytes()).buffer
    case EArgumentType.ARRAY:
      return readList(input, () => readArgument(input)) as SimpleEntryFunctionArgumentTypes
    case EArgumentType.MOVE_OPTION:
      // Only the byte 1 announces a value. With another byte the option is empty and nothing more
      // is read.
      return new MoveOption(input.deserializeU8() === 1 ? readMoveValue(input) : undefined)
    case EArgumentType.MOVE_STRING:
      return new MoveString(readOptionalText(input) ?? '')
    case EArgumentType.MOVE_FIXED_BYTES:
      return new FixedBytes(input.deserializeBytes())
    case EArgumentType.MOVE_VECTOR:
      return new MoveVector(readList(input, () => readMoveValue(input)))
    case EArgumentType.V1SDK_ACCOUNT_ADDRESS:
      return new AccountAddress(input.deserializeBytes())
    default:
      return readScriptArgument(tag, input)
  }
}

/** An argument list is text: hex of its arguments, one after another. */
export function readArguments(text = ''): SiteArgument[] {
  const input = new Deserializer(bytesHelpers.hexToBytes(text))
  const found: SiteArgument[] = []
  // There is no count in front: the list ends where the bytes do.
  while (input.remaining() > 0) found.push(readArgument(input))
  return found
}

/**
 * The counterpart of checkIsMoveValue for scripts.
 */
const checkIsScriptValue = (value: SiteArgument): value is ScriptFunctionArgumentTypes =>
  typeof value === 'object' && value !== null && 'serializeForScriptFunction' in value

/** As scripts take them: sites with an older library leave the types to the wallet. */
export function toScriptArgument(value: SiteArgument): ScriptFunctionArgumentTypes {
  if (typeof value === 'number') {
    // 5 becomes a U64. What readArgument has left as a bigint takes the next branch and becomes a
    // U256.
    return value > Number.MAX_SAFE_INTEGER ? new U256(BigInt(value)) : new U64(value)
  }
  if (typeof value === 'bigint') return new U256(value)
  if (typeof value === 'string') return new MoveString(value)
  if (typeof value === 'boolean') return new Bool(value)
  if (value instanceof Uint8Array) return MoveVector.U8(value)
  if (value instanceof ArrayBuffer) return MoveVector.U8(new Uint8Array(value))
  // Goes down into nested lists: [true] becomes a MoveVector with one Bool.
  if (Array.isArray(value)) return new MoveVector(value.map(toScriptArgument))
  // Values with a type pass unchanged. Null and undefined have none and end in the error below.
  if (checkIsScriptValue(value)) return value
  throw new KelvraLocalError('An argument of the script has no type')
}
