import { concatBytes } from '@noble/hashes/utils.js'
import { bech32, bech32m } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isOf, keyLock, shortLocks } from '../core/deployments'
import { hashKey } from '../core/hash'
import type { CkbScript, HashType } from '../transactions/ckbTx'

// Nervos RFC 21, also with the older forms that it tells of.

const { bytesToHex, hexToBytes } = bytesHelpers
const PREFIX = 'ckb'
const TEST_PREFIX = 'ckt'
/** No text is too long for an address: a lock may have any number of arguments. */
const NO_LIMIT = 1023
const hashTypes: Partial<Record<number, HashType>> = { 0: 'data', 1: 'type', 2: 'data1', 4: 'data2' }
/** What a long address of the first kind begins with. */
const longKinds: Partial<Record<HashType, number>> = { data: 2, type: 4 }

const writeHex = (bytes: Uint8Array) => `0x${bytesToHex(bytes)}`

function writePayload(lock: CkbScript): Uint8Array {
  const { codeHash, hashType, args } = lock
  const shortId = shortLocks.find((known) => isOf(known, lock))?.shortId
  if (shortId !== undefined) return concatBytes(Uint8Array.of(1, shortId), hexToBytes(args))
  const kind = longKinds[hashType]
  if (kind === undefined) throw new KelvraLocalError(`Invalid hashType ${hashType}`)
  return concatBytes(Uint8Array.of(kind), hexToBytes(codeHash), hexToBytes(args))
}

/** In the first form of addresses, which all accounts of the wallet have. */
export const writeAddress = (lock: CkbScript): string =>
  bech32.encode(PREFIX, bech32.toWords(writePayload(lock)), NO_LIMIT)

export const createKeyLock = (args: string): CkbScript => {
  const { codeHash, hashType } = keyLock
  return { codeHash, hashType, args }
}

export const writeKeyAddress = (publicKey: string): string =>
  writeAddress(createKeyLock(hashKey(hexToBytes(publicKey))))

const readLong = (codeHash: Uint8Array, hashType: HashType | undefined, args: Uint8Array) =>
  codeHash.length === 32 && hashType
    ? { codeHash: writeHex(codeHash), hashType, args: writeHex(args) }
    : undefined

/** Fails or gives nothing for bytes that name no lock. */
function readPayload({ bytes, isNew }: { bytes: Uint8Array; isNew: boolean }): CkbScript | undefined {
  const [kind, id] = bytes
  if (isNew) {
    return kind === 0
      ? readLong(bytes.subarray(1, 33), hashTypes[bytes[33] ?? -1], bytes.subarray(34))
      : undefined
  }
  if (kind === 2 || kind === 4) {
    return readLong(bytes.subarray(1, 33), kind === 2 ? 'data' : 'type', bytes.subarray(33))
  }
  const lock = kind === 1 ? shortLocks.find(({ shortId }) => shortId === id) : undefined
  const args = bytes.subarray(2)
  // The third may have two more bytes: the least that it takes.
  const isComplete = args.length === 20 || (id === 2 && args.length > 20 && args.length <= 22)
  return lock && isComplete
    ? { codeHash: lock.codeHash, hashType: lock.hashType, args: writeHex(args) }
    : undefined
}

/** The lock of what is paid there, or what is wrong with the address. */
export function readAddress(text: string): { lock: CkbScript } | { problem: 'address' | 'network' } {
  const newer = bech32m.decodeUnsafe(text, NO_LIMIT)
  const { prefix, words } = newer ?? bech32.decodeUnsafe(text, NO_LIMIT) ?? { prefix: '', words: [] }
  const bytes = bech32.fromWordsUnsafe(words)
  const lock = bytes ? readPayload({ bytes, isNew: newer !== undefined }) : undefined
  // The key's lock burns what has other arguments than the hash of a key.
  const isPayable = lock && (!isOf(keyLock, lock) || hexToBytes(lock.args).length === 20)
  if (!isPayable || ![PREFIX, TEST_PREFIX].includes(prefix)) return { problem: 'address' }
  return prefix === PREFIX ? { lock } : { problem: 'network' }
}

/** Others may have written it in a newer form. */
export function toAccountAddress(text: string): string {
  const address = readAddress(text)
  return 'lock' in address && isOf(keyLock, address.lock) ? writeAddress(address.lock) : text
}
