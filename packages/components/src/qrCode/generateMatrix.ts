import encodeQR from 'qr'

/** Row after row, with 1 for a dark module. */
export type ModuleMatrix = readonly (readonly number[])[]

const corrections = { L: 'low', M: 'medium' } as const

const withoutBorder = <T>(items: readonly T[]): T[] => items.slice(1, -1)

/** Fails for a text that is too long for any QR code. */
export function generateMatrix(text: string, errorCorrectionLevel: keyof typeof corrections): ModuleMatrix {
  // The library draws no code without a border.
  const code = encodeQR(text, 'raw', { ecc: corrections[errorCorrectionLevel], border: 1 })
  return withoutBorder(code).map((row) => withoutBorder(row).map(Number))
}
