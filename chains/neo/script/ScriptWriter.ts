/*
 * Writes programs for NeoVM by appending opcodes and their data to one list of bytes. The methods
 * return the writer so that calls can be chained, and toBytes gives a copy. readTransferScript
 * writes a transfer anew and compares the bytes, so a change of encoding here also changes which
 * scripts it recognises.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { hexToBytes, utf8ToBytes } = bytesHelpers

/** By the names of NeoVM, the network's virtual machine. */
const opCodes = {
  PUSHINT8: 0x00,
  PUSHT: 0x08,
  PUSHF: 0x09,
  PUSHNULL: 0x0b,
  PUSHDATA1: 0x0c,
  PUSHDATA2: 0x0d,
  PUSHDATA4: 0x0e,
  PUSH0: 0x10,
  SYSCALL: 0x41,
  PACKMAP: 0xbe,
  PACK: 0xc0,
  NEWARRAY0: 0xc2,
} as const

/** The least significant byte first. */
export function writeNumber({ value, size }: { value: bigint; size: number }): Uint8Array {
  // Negative values become two's complement: -100 in one byte is 9c. The padding keeps the full
  // size, so 1000 in two bytes is 03e8 and, reversed, e8 03.
  const hex = BigInt.asUintN(size * 8, value).toString(16)
  return hexToBytes(hex.padStart(size * 2, '0')).toReversed()
}

/** Writes a program for the network's virtual machine. */
export class ScriptWriter {
  private readonly bytes: number[] = []

  op(name: keyof typeof opCodes, data: Uint8Array = new Uint8Array()): this {
    this.bytes.push(opCodes[name], ...data)
    return this
  }

  pushBytes(data: Uint8Array): this {
    const { length } = data
    const write = (size: number) =>
      Uint8Array.from([...writeNumber({ value: BigInt(length), size }), ...data])
    // The shortest length field that fits is used: a hash of 20 bytes starts with 0c 14, and 256
    // bytes are the first to need PUSHDATA2.
    if (length < 0x100) return this.op('PUSHDATA1', write(1))
    return length < 0x10000 ? this.op('PUSHDATA2', write(2)) : this.op('PUSHDATA4', write(4))
  }

  pushText(text: string): this {
    return this.pushBytes(utf8ToBytes(text))
  }

  pushInteger(value: bigint): this {
    // Small numbers are opcodes of their own around PUSH0: -1 is 0x0f and 16 is 0x20.
    if (value >= -1n && value <= 16n) {
      this.bytes.push(opCodes.PUSH0 + Number(value))
      return this
    }
    // Looks for the smallest signed size. 200 would read as -56 in one byte, so it takes two and
    // is written 01 c8 00.
    const power = [1, 2, 4, 8, 16, 32].findIndex((size) => BigInt.asIntN(size * 8, value) === value)
    if (power === -1) throw new KelvraLocalError('The number is too large for the network')
    this.bytes.push(opCodes.PUSHINT8 + power, ...writeNumber({ value, size: 2 ** power }))
    return this
  }

  /** A service of the network, by its name. */
  call(service: string): this {
    // The machine knows a service by the first four bytes of the SHA-256 of its name.
    return this.op('SYSCALL', sha256(utf8ToBytes(service)).slice(0, 4))
  }

  toBytes(): Uint8Array {
    return Uint8Array.from(this.bytes)
  }
}
