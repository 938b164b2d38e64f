import {
  getDeriverByCurveName,
  parsePathSegment,
  secp256k1,
  uncompressPublicKey,
} from '@secret/phrasesAndKeys'
import type { KeyNode } from '@secret/phrasesAndKeys'
import {
  buildTaprootDescriptor,
  extendedKeyText,
  writeExtendedKey,
  writeKeyVersion,
  type KeyVersions,
} from '@shared/accounts/extendedKeyVersions'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcForkNetwork } from './btcForkNetworks'

const { bytesToHex, toBuffer } = bytesHelpers

// The bytes of an extended key, by BIP-32: 4 version, 1 depth, 4 parent's fingerprint, 4 child number, 32 chain code,
// 33 key.
const LENGTH = 78
const KEY_AT = 45

const getVersion = (bytes: Uint8Array) => new DataView(bytes.buffer, bytes.byteOffset).getUint32(0)

const listVersions = ({ keyVersions }: BtcForkNetwork) =>
  Object.entries(keyVersions) as [EAddressEncodings, KeyVersions][]

/** Fails on what isn't an extended public key. */
function readXpub(xpub: string): { version: number; node: KeyNode } {
  const bytes = extendedKeyText.decode(xpub.trim())
  const key = bytes.slice(KEY_AT)
  if (bytes.length !== LENGTH || key[0] === 0) throw new KelvraLocalError('Not an extended public key')
  // Fails where the bytes are no point of the curve.
  uncompressPublicKey('secp256k1', key)
  return { version: getVersion(bytes), node: { key, chainCode: bytes.slice(13, KEY_AT) } }
}

export function encodeExtendedKey({
  version,
  path,
  parentFingerPrint,
  node: { key, chainCode },
}: {
  version: number
  /** From the root, as in "m/84'/0'/0'". */
  path: string
  parentFingerPrint: Uint8Array
  /** A private key has 32 bytes. */
  node: KeyNode
}): string {
  const segments = path.split('/').slice(1)
  const { buffer, byteOffset } = parentFingerPrint
  return writeExtendedKey({
    version,
    depth: segments.length,
    parentFingerprint: new DataView(buffer, byteOffset).getUint32(0),
    childNumber: parsePathSegment(segments.at(-1) ?? '0'),
    chainCode,
    key,
  })
}

export function getBtcForkVersionBytesByAddressEncoding({
  addressEncoding,
  btcForkNetwork,
}: {
  addressEncoding: EAddressEncodings | undefined
  btcForkNetwork: BtcForkNetwork
}): KeyVersions {
  const found = listVersions(btcForkNetwork).find(([encoding]) => encoding === addressEncoding)
  if (found) return found[1]
  throw new KelvraLocalError(
    `getBtcForkVersionBytesByAddressEncoding ERROR: Invalid addressEncoding ${addressEncoding}`,
  )
}

/** Air-gap signers write all their keys as those of legacy accounts. */
export function convertBtcForkXpub({
  btcForkNetwork,
  xpub,
  addressEncoding,
}: {
  btcForkNetwork: BtcForkNetwork
  xpub: string
  addressEncoding: EAddressEncodings | undefined
}): string {
  if (!addressEncoding) throw new KelvraLocalError('convertBtcForkXpub ERROR: Invalid addressEncoding')
  const versions = getBtcForkVersionBytesByAddressEncoding({ addressEncoding, btcForkNetwork })
  return writeKeyVersion({ key: xpub, version: versions.public })
}

/** The kinds of accounts that a key may open, going by its version bytes. None for another chain's key. */
export function getBtcXpubSupportedAddressEncodings({
  xpub,
  network,
}: {
  xpub: string
  network: BtcForkNetwork
}): { supportEncodings: EAddressEncodings[] } {
  const { version } = readXpub(xpub)
  const matches = listVersions(network).filter(([, versions]) => versions.public === version)
  return { supportEncodings: matches.map(([encoding]) => encoding) }
}

export const convertBtcXprvtToHex = ({ xprvt }: { xprvt: string }): string =>
  bytesToHex(extendedKeyText.decode(xprvt.trim()))

export const readXprvtNode = (bytes: Uint8Array): KeyNode => ({
  key: bytes.slice(KEY_AT + 1),
  chainCode: bytes.slice(13, KEY_AT),
})

/** A private key of another chain is refused. */
export function getBtcXpubFromXprvt({
  network,
  privateKeyRaw,
}: {
  network: BtcForkNetwork
  /** The bytes of the extended private key. */
  privateKeyRaw: Uint8Array | string
}): { xpub: string } {
  const bytes = Uint8Array.from(toBuffer(privateKeyRaw))
  if (bytes.length < 4) {
    throw new KelvraLocalError('Invalid X Private Key: xprvVersionBytesNum not found')
  }
  const match = listVersions(network).find(([, versions]) => versions.private === getVersion(bytes))
  if (match && bytes.length === LENGTH && bytes[KEY_AT] === 0) {
    try {
      const publicKey = secp256k1.publicFromPrivate(bytes.subarray(KEY_AT + 1))
      new DataView(bytes.buffer).setUint32(0, match[1].public)
      bytes.set(publicKey, KEY_AT)
      return { xpub: extendedKeyText.encode(bytes) }
    } catch {
      // No key of the curve: refused below.
    }
  }
  throw new KelvraInternalError('Invalid X Private Key.')
}

/** By relative path. What several paths share is derived once. */
export function derivePublicKeys({
  xpub,
  relativePaths,
}: {
  xpub: string
  relativePaths: readonly string[]
}): Record<string, Uint8Array> {
  const { CKDPub } = getDeriverByCurveName('secp256k1')
  const nodes = new Map([['', readXpub(xpub).node]])

  function getNode(path: string): KeyNode {
    const known = nodes.get(path)
    if (known) return known
    const end = Math.max(0, path.lastIndexOf('/'))
    const node = CKDPub(getNode(path.slice(0, end)), parsePathSegment(path.slice(end).replace('/', '')))
    nodes.set(path, node)
    return node
  }

  return Object.fromEntries(relativePaths.map((path) => [path, getNode(path).key]))
}

/** How the servers are asked for an account. */
export const buildBtcXpubSegwit = ({
  addressEncoding,
  ...account
}: Parameters<typeof buildTaprootDescriptor>[0] & {
  addressEncoding: EAddressEncodings | undefined
}): string => (addressEncoding === EAddressEncodings.P2TR ? buildTaprootDescriptor(account) : account.xpub)
