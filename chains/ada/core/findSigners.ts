import { readCbor, splitCbor } from '@shared/cbor/cbor'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { hashKey } from '../addresses/writeAddress'
import type { EncodedTxAda } from '../transactions/encodedTx'
import { STAKE_PATH } from './describeAccount'

const { bytesToHex, hexToBytes } = bytesHelpers

/** By the ledger's CDDL. Outputs name keys that needn't sign: those that are paid. */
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
  const ownPaths = [...inputs, ...(tx.collateral ?? [])].map(({ path }) => path.slice(accountPath.length + 1))
  const text = splitIntoChunks({ items: splitCbor(hexToBytes(tx.body)), size: 2 })
    .filter(([field]) => field && !outputFields.has(readCbor(field)))
    .flatMap(([, value]) => (value ? bytesToHex(value) : []))
    .join()
  const named = [buildUtxoAddressRelPath(), STAKE_PATH].filter((relPath) =>
    text.includes(bytesToHex(hashKey(readKey(relPath)))),
  )
  return [...new Set([...ownPaths, ...named])]
}
