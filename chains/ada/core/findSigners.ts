import { readCbor, splitCbor } from '@shared/cbor/cbor'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hashKey } from '../addresses/writeAddress'
import type { EncodedTxAda } from '../transactions/encodedTx'
import { STAKE_PATH } from './describeAccount'

const { bytesToHex, hexToBytes } = bytesHelpers

/** Outputs name keys that needn't sign: those that are paid. */
const outputFields = new Set<unknown>([1n, 16n])

/** Which of the account's keys have to sign, by relative path: those of its coins, and those that a site's order names. */
export function findSigners({
  encodedTx: { inputs, tx },
  accountPath,
  readKey,
}: {
  encodedTx: EncodedTxAda
  accountPath: string
  readKey: (relPath: string) => Uint8Array
}): string[] {
  const ownPaths = inputs.map(({ path }) => path.slice(accountPath.length + 1))
  const parts = splitCbor(hexToBytes(tx.body))
  const orders = parts.filter((_, at) => at % 2 === 1 && !outputFields.has(readCbor(parts[at - 1] ?? _)))
  const text = orders.map(bytesToHex).join()
  const named = [buildUtxoAddressRelPath(), STAKE_PATH].filter((relPath) =>
    text.includes(bytesToHex(hashKey(readKey(relPath)))),
  )
  return [...new Set([...ownPaths, ...named])]
}
