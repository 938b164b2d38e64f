/*
 * Turns a site's request into the bytes that an account signs, for software keys and for checking
 * a device's answer. A proof is packed with the signer's address and hashed twice, which gives 32
 * bytes. Data isn't hashed again: its checksum, time and cell hash are joined as they are. Sizes,
 * order and byte direction are part of what is signed, so changing one makes the signatures
 * invalid for sites.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { parseAddress } from '../addresses/tonAddress'
import { readBagOfCells } from '../cells/bagOfCells'

const { hexToBytes, utf8ToBytes } = bytesHelpers

/** What an account signs for a site, by TON Connect: that it is the account's owner, or a cell of data. */
export function buildMessageBytes({
  unsignedMsg: { type, message, payload },
  signerAddress,
}: {
  unsignedMsg: UnsignedMessage
  signerAddress: string
}): Uint8Array {
  const fields = readFields(payload)
  if (type === EMessageTypesTon.SIGN_PROOF) {
    const { appDomain } = fields
    // An empty name passes; only a value that isn't a string is refused.
    if (typeof appDomain !== 'string') throw new KelvraLocalError('The proof names no site')
    return serializeProof({
      address: signerAddress,
      appDomain,
      timestamp: readNumber(fields.timestamp),
      message,
    })
  }
  if (type !== EMessageTypesTon.SIGN_DATA) throw new NotImplemented()
  // 4 + 8 + 32 = 44 bytes, with both numbers highest byte first.
  return concatBytes(
    toBytes({ value: readNumber(fields.schemaCrc), size: 4 }),
    toBytes({ value: readNumber(fields.timestamp), size: 8 }),
    readBagOfCells(hexToBytes(message)).hash,
  )
}

function serializeProof({
  address,
  appDomain,
  timestamp,
  message,
}: {
  address: string
  appDomain: string
  timestamp: number
  message: string
}): Uint8Array {
  const { workchain, hash } = parseAddress(address)
  // Its length is counted in these bytes, not in letters: 'é' counts as 2.
  const domain = utf8ToBytes(appDomain)
  // The workchain has its highest byte first, but the length and the time are reversed:
  // 'example.org' has 11 bytes, written 0b 00 00 00. The message comes last and needs no length,
  // as it runs to the end.
  const proof = concatBytes(
    utf8ToBytes('ton-proof-item-v2/'),
    toBytes({ value: workchain, size: 4 }),
    hash,
    toBytes({ value: domain.length, size: 4 }).toReversed(),
    domain,
    toBytes({ value: timestamp, size: 8 }).toReversed(),
    utf8ToBytes(message),
  )
  // The outer hash covers 2 + 11 + 32 = 45 bytes.
  return sha256(concatBytes(Uint8Array.of(255, 255), utf8ToBytes('ton-connect'), sha256(proof)))
}

/**
 * Strings, fractions, negative numbers and those above 2^53 - 1 are refused, not converted.
 */
function readNumber(value: unknown): number {
  if (typeof value === 'number' && Number.isSafeInteger(value) && value >= 0) return value
  throw new KelvraLocalError('The message to sign lacks a number')
}

/** Highest byte first. */
function toBytes({ value, size }: { value: number; size: 4 | 8 }): Uint8Array {
  const bytes = new Uint8Array(8)
  // Written as a signed number of 8 bytes, of which the last ones are kept. With size 4, 1 becomes
  // 00 00 00 01 and workchain -1 becomes ff ff ff ff.
  new DataView(bytes.buffer).setBigInt64(0, BigInt(value))
  return bytes.slice(8 - size)
}
