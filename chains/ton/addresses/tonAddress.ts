import { concatBytes } from '@noble/hashes/utils.js'
import { base64urlnopad } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// TON's addresses: TEP-2.

export type TonAddress = { workchain: number; hash: Uint8Array }

type ParsedAddress = TonAddress & {
  /** Missing in the raw form, which doesn't tell. */
  isBounceable?: boolean
  isTestOnly: boolean
}

export type TonAddressForms = { normalAddress: string; nonBounceAddress: string; bounceAddress: string }

const bounceableTag = 0x11
const nonBounceableTag = 0x51
const testOnlyFlag = 0x80

/** Takes the raw form and the user-friendly ones, in either alphabet. Anything else fails. */
export function parseAddress(text: string): ParsedAddress {
  const [, workchain, hash] = /^(0|-1):([0-9a-f]{64})$/i.exec(text) ?? []
  if (hash) return { workchain: Number(workchain), hash: bytesHelpers.hexToBytes(hash), isTestOnly: false }

  if (!/^[\w+/-]{48}$/.test(text)) throw new KelvraLocalError(`Not a TON address: ${text}`)
  const bytes = base64urlnopad.decode(text.replaceAll('+', '-').replaceAll('/', '_'))
  const content = bytes.slice(0, 34)
  const checksum = getChecksum(content)
  const tag = content[0] & ~testOnlyFlag
  const isSound =
    bytes[34] === checksum[0] &&
    bytes[35] === checksum[1] &&
    (tag === bounceableTag || tag === nonBounceableTag) &&
    (content[1] === 0 || content[1] === 255)
  if (!isSound) throw new KelvraLocalError(`Not a TON address: ${text}`)
  return {
    workchain: content[1] === 0 ? 0 : -1,
    hash: content.slice(2),
    isBounceable: tag === bounceableTag,
    isTestOnly: (content[0] & testOnlyFlag) !== 0,
  }
}

export function writeAddressForms({ workchain, hash }: TonAddress): TonAddressForms {
  const write = (tag: number): string => {
    const content = concatBytes(Uint8Array.of(tag, workchain), hash)
    return base64urlnopad.encode(concatBytes(content, getChecksum(content)))
  }
  return {
    normalAddress: `${workchain}:${bytesHelpers.bytesToHex(hash)}`,
    nonBounceAddress: write(nonBounceableTag),
    bounceAddress: write(bounceableTag),
  }
}

export const genAddressFromAddress = (address: string): TonAddressForms =>
  writeAddressForms(parseAddress(address))

/** In whatever forms they are written. */
export const isSameAddress = (address: string, other: string): boolean =>
  genAddressFromAddress(address).normalAddress === genAddressFromAddress(other).normalAddress

/**
 * Whether money comes back that the recipient can't take. The raw form doesn't tell: sites write contracts that way,
 * and what a contract refuses has to come back.
 */
export const seeIfBounceable = (address: string): boolean => parseAddress(address).isBounceable ?? true

/** CRC-16 as in XMODEM. */
function getChecksum(bytes: Uint8Array): Uint8Array {
  let crc = 0
  for (const byte of bytes) {
    crc ^= byte << 8
    for (let i = 0; i < 8; i += 1) crc = (crc & 0x8000 ? (crc << 1) ^ 0x1021 : crc << 1) & 0xffff
  }
  return Uint8Array.of(crc >> 8, crc & 255)
}
