/*
 * Turns a Neo transaction into the bytes that are hashed, signed and sent. Small writers for
 * numbers, lengths and lists are joined into writers for signers, attributes and witnesses, and
 * writeUnsignedTx puts those in the fixed order of the format. writeSignedTx adds the witnesses
 * behind the same bytes, so what was signed stays as it was.
 */
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readScriptHash } from '../addresses/neoAddress'
import { writeNumber } from '../script/ScriptWriter'
import type { NeoSigner, NeoTransaction, NeoWitness } from './NeoTransaction'

// Transactions as the documentation of Neo N3 has them.

const { hexToBytes } = bytesHelpers
const join = (...parts: Uint8Array[]): Uint8Array => Uint8Array.from(parts.flatMap((part) => [...part]))
const number = (value: bigint | number, size: number) => writeNumber({ value: BigInt(value), size })

/** The size of what follows. */
function writeLength(length: number): Uint8Array {
  // 252 takes one byte; 253 takes the mark fd and two more; 65536 takes fe and four.
  if (length < 0xfd) return number(length, 1)
  return length < 0x10000
    ? join(Uint8Array.of(0xfd), number(length, 2))
    : join(Uint8Array.of(0xfe), number(length, 4))
}
export const writeData = (data: Uint8Array): Uint8Array => join(writeLength(data.length), data)
/**
 * The length here is the count of items, not of their bytes.
 */
const writeList = (items: Uint8Array[]): Uint8Array => join(writeLength(items.length), ...items)

const scopeFlags: Record<string, number> = {
  None: 0,
  CalledByEntry: 0x01,
  CustomContracts: 0x10,
  CustomGroups: 0x20,
  Global: 0x80,
}

function readScopes(scopes: string): number {
  // Scopes may also come as a number in digits: "17" means the same as "CalledByEntry,
  // CustomContracts", 0x01 | 0x10.
  if (/^\d+$/.test(scopes)) return Number(scopes)
  const flags = scopes.split(',').map((name) => scopeFlags[name.trim()])
  return flags.reduce<number>((sum, flag) => {
    if (flag === undefined) throw new KelvraLocalError(`Not a scope of signatures: ${scopes}`)
    return sum | flag
  }, 0)
}

function writeSigner({ account, scopes, allowedcontracts = [], allowedgroups = [] }: NeoSigner): Uint8Array {
  const flags = readScopes(scopes)
  // The mask has the four flags that can be written here; 64, for instance, is refused even when
  // it comes in digits.
  if (flags & ~0xb1) throw new KelvraLocalError(`Not a scope of signatures: ${scopes}`)
  // A list is written only if its flag is set, contracts before groups. A reader goes by the
  // flags, so a list without its flag would be taken for the next field.
  return join(
    readScriptHash(account),
    number(flags, 1),
    flags & 0x10 ? writeList(allowedcontracts.map(readScriptHash)) : new Uint8Array(),
    flags & 0x20 ? writeList(allowedgroups.map(hexToBytes)) : new Uint8Array(),
  )
}

function writeAttribute({ type }: { type: string }): Uint8Array {
  // This attribute is its type byte and nothing more.
  if (type === 'HighPriority') return Uint8Array.of(1)
  throw new KelvraLocalError(`Not an attribute that the wallet knows: ${type}`)
}

const writeWitness = ({ invocation, verification }: NeoWitness): Uint8Array =>
  join(writeData(base64.decode(invocation)), writeData(base64.decode(verification)))

/** What signatures and the id are about. */
export const writeUnsignedTx = (tx: NeoTransaction): Uint8Array =>
  join(
    number(tx.version, 1),
    number(tx.nonce, 4),
    number(BigInt(tx.sysfee), 8),
    number(BigInt(tx.netfee), 8),
    number(tx.validuntilblock, 4),
    writeList(tx.signers.map(writeSigner)),
    writeList(tx.attributes.map(writeAttribute)),
    writeData(base64.decode(tx.script)),
  )

export const writeSignedTx = (tx: NeoTransaction): Uint8Array =>
  join(writeUnsignedTx(tx), writeList(tx.witnesses.map(writeWitness)))
