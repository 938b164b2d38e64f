/*
 * Decodes the hex in which a page hands over a transaction into the payload for the Aptos library.
 * The first number tells the kind, and the kind fixes which fields follow, in which order and in
 * which encoding. The arguments are a hex text inside the payload, which readArguments decodes on
 * its own. For scripts they also go through toScriptArgument.
 */
import { AccountAddress, Deserializer, TypeTag } from '@aptos-labs/ts-sdk'
import type { InputEntryFunctionData, InputScriptData, MoveFunctionId } from '@aptos-labs/ts-sdk'
import { ETransactionPayloadType } from '@bridge/aptosMessages'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readArguments, readOptionalText, toScriptArgument } from './readArguments'

/**
 * Partial, because the function is undefined where the text isn't the name of one.
 */
type Call = Partial<InputEntryFunctionData>
type SitePayload = Call | (Call & { multisigAddress: string | Uint8Array | AccountAddress }) | InputScriptData

/**
 * Three words with "::" between them: "0x1::shop::buy" passes, "0x1::shop" doesn't.
 */
const checkIsFunctionId = (text: string): text is MoveFunctionId => /^\w+::\w+::\w+$/.test(text)

/** Nothing for what is no function. */
const readFunctionId = (text = ''): MoveFunctionId | undefined => (checkIsFunctionId(text) ? text : undefined)

/**
 * Each text takes at least a byte, for its length or its flag, so a larger count can't be true. It
 * is refused before a list of that size is made.
 */
const readTexts = (input: Deserializer, count: number, read: () => string): string[] => {
  if (count > input.remaining()) throw new KelvraLocalError('The transaction can’t be read')
  return Array.from({ length: count }, read)
}

/**
 * Arguments are evaluated from left to right, so the count is consumed before the first text.
 */
const readTypes = (input: Deserializer): string[] =>
  readTexts(input, input.deserializeUleb128AsU32(), () => input.deserializeStr())

function readMultisigAddress(input: Deserializer): string | Uint8Array | AccountAddress {
  switch (input.deserializeU8()) {
    case 0:
      return readOptionalText(input) ?? ''
    case 1:
      // The address lies in a block with a length in front. Taking the block out first keeps that
      // length from being read as part of the address.
      return AccountAddress.deserialize(new Deserializer(input.deserializeBytes()))
    case 2:
      return input.deserializeBool() ? input.deserializeBytes() : new Uint8Array()
    default:
      throw new KelvraLocalError('Invalid multisig address type')
  }
}

/**
 * Reads the first number alone and doesn't check it. An unknown kind is refused in readPayload.
 */
export const readPayloadType = (hex: string): ETransactionPayloadType =>
  new Deserializer(bytesHelpers.hexToBytes(hex)).deserializeUleb128AsU32()

/** What a site wants to call, as its page has written it. */
export function readPayload(hex: string): SitePayload {
  const input = new Deserializer(bytesHelpers.hexToBytes(hex))
  switch (input.deserializeUleb128AsU32()) {
    case ETransactionPayloadType.ENTRY_FUNCTION:
      // The fields of the literal are evaluated from top to bottom, and each one moves the input
      // on. Their order here and in the other cases is the order of the bytes and can't be changed
      // for looks.
      return {
        function: readFunctionId(input.deserializeStr()),
        typeArguments: readTypes(input),
        functionArguments: readArguments(input.deserializeStr()),
      }
    case ETransactionPayloadType.SCRIPT:
      return {
        bytecode: input.deserializeBytes(),
        typeArguments: readTypes(input),
        functionArguments: readArguments(input.deserializeStr()).map(toScriptArgument),
      }
    case ETransactionPayloadType.ENTRY_FUNCTION_LEGACY:
      // Here texts have a flag in front, and the count of types has four fixed bytes, unlike in
      // ENTRY_FUNCTION.
      return {
        function: readFunctionId(readOptionalText(input)),
        typeArguments: readTexts(input, input.deserializeU32(), () => readOptionalText(input) ?? ''),
        functionArguments: readArguments(readOptionalText(input)),
      }
    case ETransactionPayloadType.SCRIPT_LEGACY:
      return {
        bytecode: input.deserializeBytes(),
        typeArguments: input.deserializeVector(TypeTag),
        functionArguments: readArguments(readOptionalText(input)).map(toScriptArgument),
      }
    case ETransactionPayloadType.MULTISIG:
      return {
        multisigAddress: readMultisigAddress(input),
        function: readFunctionId(readOptionalText(input)),
        typeArguments: input.deserializeVector(TypeTag),
        functionArguments: readArguments(readOptionalText(input)),
      }
    default:
      throw new KelvraLocalError('Invalid transaction payload type')
  }
}
