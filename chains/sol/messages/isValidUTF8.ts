/** Whether bytes are a text. The two last numbers of the first plane are no characters. */
export function isValidUTF8(bytes: Uint8Array): boolean {
  try {
    return !/[\uFFFE\uFFFF]/.test(new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes))
  } catch {
    return false
  }
}
