/*
 * Translates between the camelCase objects of the chain's libraries and the snake_case ones of its
 * nodes. Two recursive functions rename keys at any depth and leave values alone, but for the one
 * dep type that is spelt differently. readCell goes another way: it takes the node's names
 * directly and checks each field before it builds a cell.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { CkbCell, CkbScript, HashType } from '../transactions/ckbTx'

const toCamel = (text: string) => text.replaceAll(/_[a-z]/g, (part) => part.slice(1).toUpperCase())
const toSnake = (text: string) => text.replaceAll(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)

/** Nodes write names in another way than the chain's libraries. */
export function toNodeForm(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(toNodeForm)
  // The only value that changes. Hex, hash types and null pass as they are.
  if (!isPlainObject(value)) return value === 'depGroup' ? 'dep_group' : value
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [toSnake(key), toNodeForm(item)]))
}

/** The reverse. */
export function fromNodeForm(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(fromNodeForm)
  if (!isPlainObject(value)) return value === 'dep_group' ? 'depGroup' : value
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [toCamel(key), fromNodeForm(item)]))
}

const isHashType = (value: unknown): value is HashType =>
  value === 'type' || value === 'data' || value === 'data1' || value === 'data2'
/**
 * A bare "0x" passes, as empty arguments and empty data need, and so does an odd count of digits,
 * as in the capacity "0x5".
 */
const isHex = (value: unknown): value is string => typeof value === 'string' && /^0x[0-9a-f]*$/i.test(value)

function readScript(value: unknown): CkbScript | undefined {
  const { code_hash: codeHash, hash_type: hashType, args } = readFields(value)
  return isHex(codeHash) && isHashType(hashType) && isHex(args) ? { codeHash, hashType, args } : undefined
}

/** A cell as the node's index tells it. Nothing for one that isn't understood: it would pass for plain coins. */
export function readCell(value: unknown): CkbCell | undefined {
  const { out_point: point, output, output_data: data } = readFields(value)
  const { tx_hash: txHash, index } = readFields(point)
  const { capacity, lock: lockFields, type: typeFields } = readFields(output)
  const [lock, type] = [readScript(lockFields), readScript(typeFields)]
  if (!isHex(txHash) || !isHex(index) || !isHex(capacity) || !isHex(data)) return undefined
  // A null or absent type means none, but one that is there and can't be read drops the cell.
  // Otherwise hasCoinsOnly would take it for coins.
  if (!lock || (typeFields && !type)) return undefined
  return { outPoint: { txHash, index }, cellOutput: { capacity, lock, ...(type && { type }) }, data }
}
