import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { readCbor, splitCbor, writeCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { getAddressBytes } from '../addresses/readAddress'
import type { AdaAsset, AdaCoin, AdaOutput, AdaTx } from './encodedTx'
import { readSet } from './readSet'

// Transactions by the CDDL of Cardano's ledger, eras Alonzo to Conway.

const { bytesToHex, hexToBytes } = bytesHelpers

/** A policy is named by a hash. */
const POLICY_DIGITS = 56
/** Valid, and without further data. */
const NO_REST = 'f5f6'

export type Witness = { publicKey: Uint8Array; signature: Uint8Array }

/** Coins alone, or with tokens by policy and name. */
export function writeValue({ amount, assets }: { amount: string; assets: readonly AdaAsset[] }): CborValue {
  if (assets.length === 0) return BigInt(amount)
  const policies = new Map<string, Map<CborValue, CborValue>>()
  for (const { unit, quantity } of assets) {
    const policy = unit.slice(0, POLICY_DIGITS)
    const names = policies.get(policy) ?? new Map<CborValue, CborValue>()
    policies.set(policy, names.set(hexToBytes(unit.slice(POLICY_DIGITS)), BigInt(quantity)))
  }
  return [BigInt(amount), new Map(Array.from(policies, ([policy, names]) => [hexToBytes(policy), names]))]
}

export const writeOutput = ({ address, ...value }: AdaOutput): CborValue => [
  getAddressBytes(address),
  writeValue(value),
]

/** In the form that devices sign, too. */
export function writeBody({
  inputs,
  outputs,
  fee,
}: {
  inputs: readonly AdaCoin[]
  outputs: readonly AdaOutput[]
  fee: bigint
}): Uint8Array {
  return writeCbor(
    new Map<CborValue, CborValue>([
      [0n, inputs.map(({ txid, vout }) => [hexToBytes(txid), BigInt(vout)])],
      [1n, outputs.map(writeOutput)],
      [2n, fee],
    ]),
  )
}

export const hashBody = ({ body }: AdaTx): Uint8Array => blake2b(hexToBytes(body), { dkLen: 32 })

/** Adds signatures. All that others wrote stays as it is: they may have signed or hashed it. */
export function writeSignedTx({ tx, witnesses }: { tx: AdaTx; witnesses: readonly Witness[] }): string {
  const { body, witnesses: given = 'a0', rest = NO_REST } = tx
  const entries = splitIntoChunks({ items: splitCbor(hexToBytes(given)), size: 2 })
  const signed = entries.find(([field]) => field && readCbor(field) === 0n)
  const others = entries.filter((entry) => entry !== signed)
  const earlier = signed?.[1] ? readSet(readCbor(signed[1])) : []
  const own = witnesses.map(({ publicKey, signature }) => [publicKey, signature])
  const set = concatBytes(
    Uint8Array.of(0xa0 + 1 + others.length),
    writeCbor(0n),
    writeCbor([...earlier, ...own]),
    ...others.flat(),
  )
  return bytesToHex(concatBytes(Uint8Array.of(0x84), hexToBytes(body), set, hexToBytes(rest)))
}
