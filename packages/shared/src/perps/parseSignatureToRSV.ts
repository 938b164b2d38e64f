/** A signature in the parts in which the exchange takes it. */
export function parseSignatureToRSV(signature: string): { r: string; s: string; v: number } {
  const hex = signature.replace(/^0x/i, '')
  if (!/^[\da-f]{130}$/i.test(hex)) throw new Error('A signature has 65 bytes')
  const v = Number.parseInt(hex.slice(128), 16)
  return { r: `0x${hex.slice(0, 64)}`, s: `0x${hex.slice(64, 128)}`, v: v < 27 ? v + 27 : v }
}
