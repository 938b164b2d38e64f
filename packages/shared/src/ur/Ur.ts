import { bytesHelpers } from '../helpers/bytesHelpers'
import { writeByteWords } from './byteWords'

/** A uniform resource (BCR-2020-005), as QR codes carry it from device to device: what it is, and its payload. */
export type Ur = { type: string; cbor: Uint8Array }

/** The whole message in one text. Codes of capitals have fewer and larger dots. */
export const writeUr = ({ type, cbor }: Ur): string => `ur:${type}/${writeByteWords(cbor)}`.toUpperCase()

/** For where only plain values pass. */
export const urToJson = ({ ur: { type, cbor } }: { ur: Ur }): { type: string; cbor: string } => ({
  type,
  cbor: bytesHelpers.bytesToHex(cbor),
})
