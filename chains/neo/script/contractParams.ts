/*
 * Reads the arguments of contract calls and writes them as pushes onto the machine's stack. Input
 * from a site first passes normalizeContractParam, then pushArray writes the list, and
 * pushContractParam calls itself for what arrays and maps hold. A type or value that fits no case
 * is refused, never skipped, as a missing push would shift the arguments after it.
 */
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { getScriptHash, readScriptHash } from '../addresses/neoAddress'
import type { ScriptWriter } from './ScriptWriter'

const { hexToBytes } = bytesHelpers

/** An argument of a contract's operation, as nodes and sites write it. */
export type ContractParam = { type: string; value?: unknown }

const refuse = ({ type }: ContractParam): never => {
  throw new KelvraLocalError(`An argument of type ${type} can’t be read`)
}

/**
 * Drops a value of null, so that it counts as absent, but keeps false, 0 and empty text.
 */
const readContractParam = (value: unknown): ContractParam =>
  isPlainObject(value) && typeof value.type === 'string'
    ? { type: value.type, ...(value.value != null && { value: value.value }) }
    : refuse({ type: typeof value })

/** Sites may give an address where the contract wants its hash. */
export function normalizeContractParam(value: unknown): ContractParam | null {
  if (value == null) return null
  const param = readContractParam(value)
  return param.type === 'Address' ? { type: 'Hash160', value: getScriptHash(String(param.value)) } : param
}

function pushContractParam(writer: ScriptWriter, param: ContractParam | null): ScriptWriter {
  if (!param) return writer.op('PUSHNULL')
  const { type, value } = param
  // Numbers are judged by their text: 5 is read like "5", while 1e21 turns into "1e+21" and is
  // refused as an integer.
  const text = typeof value === 'string' || typeof value === 'number' ? String(value) : undefined
  if (type === 'Any' && value === undefined) return writer.op('PUSHNULL')
  if (type === 'Boolean' && typeof value === 'boolean') return writer.op(value ? 'PUSHT' : 'PUSHF')
  if (type === 'Array' && Array.isArray(value)) {
    // Elements must be objects with a type. A bare null is taken only as an argument of the call
    // itself.
    return pushArray({ writer, params: value.map(readContractParam) })
  }
  if (type === 'Map' && Array.isArray(value)) {
    // Entries go from last to first and each value before its key, so that the first key ends on
    // top. For a=1, b=2 the pushes are 2, b, 1, a, and then the count 2.
    for (const entry of value.toReversed()) {
      const { key, value: item } = readFields(entry)
      pushContractParam(writer, readContractParam(item))
      pushContractParam(writer, readContractParam(key))
    }
    return writer.pushInteger(BigInt(value.length)).op('PACKMAP')
  }
  // The types below are all written from text, so lists, objects and absent values end here.
  if (text === undefined) return refuse(param)
  if (type === 'Integer' && /^-?\d+$/.test(text)) return writer.pushInteger(BigInt(text))
  if (type === 'String') return writer.pushText(text)
  if (type === 'Hash160') return writer.pushBytes(readScriptHash(text))
  // Shown from its other end like a script hash, so the bytes are turned round.
  if (type === 'Hash256') return writer.pushBytes(hexToBytes(text.replace(/^0x/, '')).toReversed())
  if (type === 'PublicKey') return writer.pushBytes(hexToBytes(text))
  if (type === 'ByteArray' || type === 'Signature') return writer.pushBytes(base64.decode(text))
  return refuse(param)
}

/** The machine takes the last thing first. */
export function pushArray({
  writer,
  params,
}: {
  writer: ScriptWriter
  params: (ContractParam | null)[]
}): ScriptWriter {
  if (params.length === 0) return writer.op('NEWARRAY0')
  // Last to first, so that PACK takes the first argument first: for [a, b] the pushes are b, a and
  // the count 2.
  for (const param of params.toReversed()) pushContractParam(writer, param)
  return writer.pushInteger(BigInt(params.length)).op('PACK')
}
