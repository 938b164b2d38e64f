import qrcode from 'qrcode-generator'

/** Row after row, with 1 for a dark module. */
export type ModuleMatrix = readonly (readonly number[])[]
type ErrorCorrectionLevel = 'L' | 'M' | 'Q' | 'H'

qrcode.stringToBytes = (text: string) => [...new TextEncoder().encode(text)]

/** Texts of these characters only take less room, which air-gap devices' messages make use of. */
const isCompact = (text: string) => /^[0-9A-Z $%*+\-./:]+$/.test(text)

/** Fails for a text that is too long for any QR code. */
export function generateMatrix(text: string, errorCorrectionLevel: ErrorCorrectionLevel): ModuleMatrix {
  const code = qrcode(0, errorCorrectionLevel)
  code.addData(text, isCompact(text) ? 'Alphanumeric' : 'Byte')
  code.make()
  const places = Array.from({ length: code.getModuleCount() }, (_, at) => at)
  return places.map((row) => places.map((column) => Number(code.isDark(row, column))))
}
