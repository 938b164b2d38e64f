/*
 * Writes and recognises the bytes that a Solana account signs for a text, in a legacy form with a
 * 20-byte header and a standard form that also names an application domain and the signers. The
 * static methods build hex from a text; an instance holds version, format and bytes and serializes
 * them in the legacy form. Both ways share the signing domain, the length limits by format and the
 * guess of a format from the bytes. Detection reads the same layouts back.
 */
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isValidUTF8 } from './isValidUTF8'

// By Solana's proposal "Off-Chain Message Signing".

export enum EOffChainMessageType {
  INVALID = 'INVALID',
  STANDARD = 'STANDARD',
  LEGACY = 'LEGACY',
}

type StandardHeader = {
  version: number
  applicationDomain: Uint8Array
  format: number
  signersCount: number
  signerPublicKeys: Uint8Array[]
  messageLength: number
}
type LegacyHeader = { version: number; format: number; length: number }
type Detected =
  | { type: EOffChainMessageType.INVALID; header?: undefined }
  | { type: EOffChainMessageType.STANDARD; header: StandardHeader }
  | { type: EOffChainMessageType.LEGACY; header: LegacyHeader }

type OffchainMessageFields = { version?: number; messageFormat?: number; message?: Uint8Array | string }
type Terms = {
  message: string
  applicationDomain?: string | Uint8Array
  signerPublicKeys?: Uint8Array[]
  format?: number
  isLegacy?: boolean
}

const { bytesToHex, utf8ToBytes } = bytesHelpers

/** No transaction begins like this, so that a signed text is never one. */
const signingDomain = Uint8Array.of(0xff, ...utf8ToBytes('solana offchain'))
const keyLength = 32
const legacyHeaderLength = 20
/**
 * 16 bytes of signing domain, then 1 for the version, 32 for the application domain, 1 for the
 * format, 1 for the count of signers, 32 for each signer and 2 for the length: 53 without signers,
 * 85 with one.
 */
const getStandardHeaderLength = (signersCount: number) => 53 + keyLength * signersCount

const [asciiFormat, shortFormat, longFormat] = [0, 1, 2]
/** Of header and message together. What is longer than a transaction, devices don't show. */
const maxLengths = [1232, 1232, 65_535]
/**
 * 1232 - 85 = 1147 bytes, what fits behind a standard header with one signer.
 */
const maxShortMessage = 1232 - getStandardHeaderLength(1)

/**
 * Printable characters only, so a line break already makes a short text format 1. Empty bytes
 * pass.
 */
const isAscii = (bytes: Uint8Array) => bytes.every((byte) => byte >= 0x20 && byte <= 0x7e)
/**
 * Low byte first: 300 becomes 44, 1. Two bytes hold up to 65,535, and the limits stay within that,
 * as they count the header too.
 */
const writeLength = (length: number) => [length & 0xff, length >> 8]
const readLength = (bytes: Uint8Array, at: number) => (bytes[at] ?? 0) + (bytes[at + 1] ?? 0) * 256

function checkLength({ length, format }: { length: number; format: number }): void {
  const max = maxLengths[format]
  if (max === undefined) throw new KelvraLocalError(`Unknown message format: ${format}`)
  if (length > max) throw new KelvraLocalError(`The message is too long: ${length} bytes, at most ${max}`)
}

/** Texts that Solana accounts sign, in the form that can't be mistaken for a transaction. */
export class OffchainMessage {
  readonly version: number = 0
  readonly messageFormat: number | undefined
  readonly message: Uint8Array | undefined

  constructor({ version, messageFormat, message }: OffchainMessageFields = {}) {
    if (version) this.version = version
    if (message !== undefined) {
      this.message = typeof message === 'string' ? utf8ToBytes(message) : Uint8Array.from(message)
    }
    // A format of 0 counts as not given and is guessed from the bytes. With a version other than 0
    // nothing is guessed, and serialize then throws.
    if (messageFormat) this.messageFormat = messageFormat
    else if (this.version === 0 && this.message) {
      this.messageFormat = OffchainMessage.guessMessageFormat(this.message)
    }
  }

  /** In the older form. */
  serialize(): Uint8Array {
    const { version, messageFormat: format, message } = this
    if (!message) throw new KelvraLocalError('message is null')
    if (format === undefined) throw new KelvraLocalError('messageFormat is null')
    const length = legacyHeaderLength + message.length
    // An unknown format has a limit of 0 here, which no length meets, since the header alone is
    // 20.
    const isValid =
      version === 0 &&
      message.length > 0 &&
      length <= (maxLengths[format] ?? 0) &&
      (format === asciiFormat ? isAscii(message) : isValidUTF8(message))
    if (!isValid) throw new KelvraLocalError(`Invalid OffchainMessage: ${JSON.stringify(this)}`)
    return Uint8Array.of(...signingDomain, version, format, ...writeLength(message.length), ...message)
  }

  /** 32 bytes. A text is cut or filled up. */
  static processApplicationDomain(domain?: string | Uint8Array): Uint8Array {
    if (domain instanceof Uint8Array) {
      if (domain.length === keyLength) return domain
      throw new KelvraLocalError('Application domain must be 32 bytes')
    }
    const bytes = new Uint8Array(keyLength)
    // 'abc' gives 616263 and 29 zeros. The cut is by bytes, so it may fall within a character.
    bytes.set(utf8ToBytes(domain ?? '').subarray(0, keyLength))
    return bytes
  }

  /** As hex. */
  static createOffChainMessage({
    message: text,
    applicationDomain,
    signerPublicKeys = [],
    format = asciiFormat,
    isLegacy = false,
  }: Terms): string {
    if (!text) throw new KelvraLocalError('Message cannot be empty')
    const message = utf8ToBytes(text)
    if (format === asciiFormat && !isAscii(message)) {
      throw new KelvraLocalError('The message has other characters than its format')
    }
    const start = [...signingDomain, 0]
    const end = [...writeLength(message.length), ...message]
    // Application domain and signers have no place in the older form and are ignored.
    if (isLegacy) {
      checkLength({ length: legacyHeaderLength + message.length, format })
      return bytesToHex(Uint8Array.of(...start, format, ...end))
    }
    // The count is written as one byte, hence 255, and detection finds the keys in steps of 32.
    if (signerPublicKeys.length > 255 || signerPublicKeys.some(({ length }) => length !== keyLength)) {
      throw new KelvraLocalError('Signers are public keys of 32 bytes, at most 255')
    }
    const domain = OffchainMessage.processApplicationDomain(applicationDomain)
    checkLength({ length: getStandardHeaderLength(signerPublicKeys.length) + message.length, format })
    const signers = signerPublicKeys.flatMap((key) => [...key])
    return bytesToHex(Uint8Array.of(...start, ...domain, format, signerPublicKeys.length, ...signers, ...end))
  }

  static createStandardSolanaOffChainMessage(terms: Omit<Terms, 'isLegacy'>): string {
    return OffchainMessage.createOffChainMessage(terms)
  }

  static createLegacySolanaOffchainMessage(message: string): string {
    // Unlike the standard form, where the format defaults to 0 and the caller has to pass another
    // one for 'é'.
    const format = OffchainMessage.guessMessageFormat(utf8ToBytes(message))
    return OffchainMessage.createOffChainMessage({ message, format, isLegacy: true })
  }

  static guessMessageFormat(message: Uint8Array): number {
    if (message.length > maxShortMessage) return longFormat
    return isAscii(message) ? asciiFormat : shortFormat
  }

  static detectOffChainMessageType(bytes: Uint8Array): Detected {
    const invalid = { type: EOffChainMessageType.INVALID } as const
    if (!signingDomain.every((byte, index) => bytes[index] === byte)) return invalid
    // Byte 17 is the format in the older form but the start of the application domain in the
    // standard one, whose format is at 49.
    const [version = -1, format = -1] = bytes.subarray(16, 18)
    // Bytes that end before this place count as having no signers, which asks for 53 bytes and so
    // fails the test below.
    const signersCount = bytes[50] ?? 0
    const headerLength = getStandardHeaderLength(signersCount)
    if (bytes.length >= headerLength) {
      const signerPublicKeys = Array.from({ length: signersCount }, (_, index) =>
        bytes.slice(51 + keyLength * index, 51 + keyLength * (index + 1)),
      )
      const header = {
        version,
        applicationDomain: bytes.slice(17, 49),
        format: bytes[49] ?? 0,
        signersCount,
        signerPublicKeys,
        messageLength: readLength(bytes, headerLength - 2),
      }
      return { type: EOffChainMessageType.STANDARD, header }
    }
    const length = readLength(bytes, 18)
    // An unknown format gets -1, so that even a length of 0 is too long.
    const isLegacy =
      bytes.length >= legacyHeaderLength && version === 0 && length <= (maxLengths[format] ?? -1)
    return isLegacy ? { type: EOffChainMessageType.LEGACY, header: { version, format, length } } : invalid
  }
}
