/*
 * Turns what a site sends into checked signers and contract calls, and rewrites signers and
 * arguments into the form the nodes take. The readers come first: they check shapes and hand
 * whatever doesn't fit to refuseInput. The writers expect input of the right shape and change just
 * the few fields that differ.
 */
import { getScriptHash } from '@chains/neo/addresses/neoAddress'
import { web3Errors } from '@bridge/web3Errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { refuseInput } from './NeoDApiErrors'

type Call = { scriptHash: string; operation: string; args: unknown[] }
type Signer = Record<string, unknown>

/** Who signs, and what for. */
export function readSigners({ signers }: Record<string, unknown>): Signer[] {
  // An empty list passes here, unlike in readCalls.
  if (!Array.isArray(signers)) return refuseInput()
  return signers.map((signer) =>
    isPlainObject(signer) && signer.account !== undefined && signer.scopes !== undefined
      ? signer
      : refuseInput(),
  )
}

export function readCall(value: unknown): Call {
  // The default stands in for missing args alone: null is no array and is refused below.
  const { scriptHash, operation, args = [] } = readFields(value)
  if (typeof scriptHash !== 'string' || typeof operation !== 'string' || !scriptHash || !operation) {
    return refuseInput()
  }
  return { scriptHash, operation, args: Array.isArray(args) ? args : refuseInput() }
}

export const readCalls = (calls: unknown): Call[] =>
  Array.isArray(calls) && calls.length > 0 ? calls.map(readCall) : refuseInput()

/** As the network's nodes take it. */
export const writeNodeSigner = ({ account, scopes, allowedContracts, allowedGroups }: Signer): Signer => ({
  account,
  scopes,
  ...(allowedContracts !== undefined && { allowedcontracts: allowedContracts }),
  ...(allowedGroups !== undefined && { allowedgroups: allowedGroups }),
})

/** Sites give addresses where contracts want hashes, and some write truth values as text. */
export function writeNodeArgument(argument: unknown): unknown {
  if (!isPlainObject(argument)) return argument
  const { type, value } = argument
  // The type changes along with the value, so that the node reads a hash.
  if (type === 'Address') return { type: 'Hash160', value: getScriptHash(String(value)) }
  if (type !== 'Boolean' || typeof value !== 'string') return argument
  const text = value.toLowerCase()
  // Case doesn't matter: "FALSE" becomes false. Passed on as text, it would be truthy.
  if (text !== 'true' && text !== 'false') {
    throw web3Errors.provider.custom({ code: 4002, message: `Invalid Boolean value: ${value}` })
  }
  return { type, value: text === 'true' }
}
