import { secp256k1 } from '@noble/curves/secp256k1.js'
import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { base32nopad } from '@scure/base'
import { isAddress } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Addresses by the Filecoin specification, and by FIP-48 where another actor manages them.

const { bytesToHex, hexToBytes } = bytesHelpers

/** How an address names its account: the digit after the network's letter. */
export enum EProtocolIndicator {
  ID = 0,
  SECP256K1 = 1,
  ACTOR = 2,
  BLS = 3,
  DELEGATED = 4,
}

type FilAddress = {
  isTestnet: boolean
  protocol: EProtocolIndicator
  /** As messages have it, the protocol included. */
  bytes: Uint8Array
}

/** Whose addresses those of the EVM are. */
const evmManager = 10n
const hashLengths = new Map([
  [EProtocolIndicator.SECP256K1, 20],
  [EProtocolIndicator.ACTOR, 20],
  [EProtocolIndicator.BLS, 48],
])

const getPrefix = (isTestnet: boolean) => (isTestnet ? 't' : 'f')
const getChecksum = (bytes: Uint8Array) => blake2b(bytes, { dkLen: 4 })
const refuse = (): never => {
  throw new KelvraLocalError('Not a Filecoin address')
}

/** Fails for what is no address, or has a slip in it. */
export function parseAddress(text: string): FilAddress {
  const [, prefix, digit, rest = ''] = /^([ft])([0-4])([a-z\d]+)$/.exec(text) ?? refuse()
  const protocol = Number(digit)
  const address = { isTestnet: prefix === getPrefix(true), protocol }
  if (protocol === EProtocolIndicator.ID) {
    if (!/^(0|[1-9]\d{0,18})$/.test(rest) || BigInt(rest) >= 2n ** 63n) refuse()
    return { ...address, bytes: Uint8Array.of(protocol, ...writeLeb128(BigInt(rest))) }
  }
  const length = hashLengths.get(protocol)
  if (length !== undefined) {
    const bytes = readChecked({ head: Uint8Array.of(protocol), text: rest })
    return bytes.length === length + 1 ? { ...address, bytes } : refuse()
  }
  const [, manager = '', account = ''] = /^([1-9]\d{0,18})f([a-z2-7]+)$/.exec(rest) ?? refuse()
  const head = Uint8Array.of(protocol, ...writeLeb128(BigInt(manager)))
  const bytes = readChecked({ head, text: account })
  return bytes.length - head.length <= 54 ? { ...address, bytes } : refuse()
}

/** As people write what messages have. */
export function writeAddress({ bytes, isTestnet }: { bytes: Uint8Array; isTestnet: boolean }): string {
  const [protocol = -1, ...rest] = bytes
  const start = `${getPrefix(isTestnet)}${protocol}`
  const numberLength = rest.findIndex((byte) => byte < 128) + 1
  const number = rest
    .slice(0, numberLength)
    .reduceRight((value, byte) => value * 128n + BigInt(byte & 127), 0n)
  if (protocol === EProtocolIndicator.ID) return `${start}${number}`
  const isDelegated = protocol === EProtocolIndicator.DELEGATED
  const headLength = isDelegated ? 1 + numberLength : 1
  const [head, payload] = [bytes.slice(0, headLength), bytes.slice(headLength)]
  return `${start}${isDelegated ? `${number}f` : ''}${writeChecked({ head, payload })}`
}

/** The one of a key, compressed or not. */
export function writeKeyAddress({ publicKey, isTestnet }: { publicKey: string; isTestnet: boolean }): string {
  const key = secp256k1.Point.fromHex(publicKey).toBytes(false)
  const bytes = Uint8Array.of(EProtocolIndicator.SECP256K1, ...blake2b(key, { dkLen: 20 }))
  return writeAddress({ bytes, isTestnet })
}

/** The EVM's addresses are accounts here, too. Nothing for what is none. */
export function findEvmAccount({
  text,
  isTestnet,
}: {
  text: string
  isTestnet: boolean
}): string | undefined {
  if (!text.startsWith('0x') || !isAddress(text)) return undefined
  const hex = text.slice(2).toLowerCase()
  // So the EVM writes accounts that have nothing but a number.
  const [, id] = /^ff0{22}([\da-f]{16})$/.exec(hex) ?? []
  if (id) return `${getPrefix(isTestnet)}${EProtocolIndicator.ID}${BigInt(`0x${id}`)}`
  const account = [...writeLeb128(evmManager), ...hexToBytes(hex)]
  return writeAddress({ bytes: Uint8Array.of(EProtocolIndicator.DELEGATED, ...account), isTestnet })
}

const writeChecked = ({ head, payload }: { head: Uint8Array; payload: Uint8Array }): string =>
  base32nopad.encode(concatBytes(payload, getChecksum(concatBytes(head, payload)))).toLowerCase()

function readChecked({ head, text }: { head: Uint8Array; text: string }): Uint8Array {
  const checked = base32nopad.decode(text.toUpperCase())
  const bytes = concatBytes(head, checked.subarray(0, -4))
  return bytesToHex(getChecksum(bytes)) === bytesToHex(checked.subarray(-4)) ? bytes : refuse()
}

function writeLeb128(number: bigint): number[] {
  const rest = number >> 7n
  const low = Number(number & 127n)
  return rest === 0n ? [low] : [low + 128, ...writeLeb128(rest)]
}
