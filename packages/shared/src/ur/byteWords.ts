import { concatBytes } from '@noble/hashes/utils.js'
import { crc32 } from '../helpers/crc32'

/** By BCR-2020-012: of the word for each byte from 0 on, the first and the last letter. */
const letters =
  'aeadaoaxaaahamatayasbkbdbnbtbabsbebybgbwbbbzcmchcscfcycwcecackct' +
  'cxclcpcndkdadsdidedtdrdndwdpdmdldyeheyeoeeecenemetesftfrfnfsfmfh' +
  'fzfpfwfxfyfefgflfdgagegrgsgtglgwgdgygmgughgohfhghdhkhthphhhlhyhe' +
  'hnhsidiaieihiyioisinimjejzjnjtjljojsjpjkjykpkoktkskkknkgkekikblb' +
  'lalylflslrlplnltloldlelulklgmnmymhmemomumwmdmtmsmknlnyndnsntnnne' +
  'nboyoeotoxonolospdptpkpypspmplpepfpaprqdqzrerprlrorhrdrkrfryrnrs' +
  'rtsesasrssskswstspsosgsbsfsntotktitttdtetytltbtstptatnuyuoutueur' +
  'vtvyvovlvevwvavdvswlwdwmwpwewywswtwnwzwfwkykynylyaytzszoztzczezm'

const toLetters = (byte: number): string => letters.slice(2 * byte, 2 * byte + 2)
const bytesOf = new Map(Array.from({ length: 256 }, (_, byte) => [toLetters(byte), byte]))

const checksumOf = (bytes: Uint8Array): Uint8Array => {
  const sum = new Uint8Array(4)
  new DataView(sum.buffer).setUint32(0, crc32(bytes))
  return sum
}

/** Two letters for each byte, and a checksum behind them. */
export const writeByteWords = (bytes: Uint8Array): string =>
  Array.from(concatBytes(bytes, checksumOf(bytes)), toLetters).join('')

/** Nothing for a text that was misread. */
export function readByteWords(text: string): Uint8Array | undefined {
  const values = (text.match(/../g) ?? []).map((pair) => bytesOf.get(pair) ?? -1)
  if (text.length % 2 === 1 || values.length < 5 || values.includes(-1)) return undefined
  const bytes = Uint8Array.from(values.slice(0, -4))
  const isWhole = checksumOf(bytes).every((byte, at) => byte === values[bytes.length + at])
  return isWhole ? bytes : undefined
}
