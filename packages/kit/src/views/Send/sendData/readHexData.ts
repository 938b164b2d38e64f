import { hexHelpers } from '@shared/helpers/hexHelpers'

const isWholeBytes = (text: string) => hexHelpers.isHexString(text) && text.length % 2 === 0

/** What goes out for the typed text. A contract reads nothing but hex data; others get a text as its bytes. */
export function readHexData({ text: typed, isContract }: { text: string; isContract?: boolean }): {
  hexData?: string
  isValid: boolean
} {
  const text = typed.trim()
  if (!text) return { isValid: true }
  if (isWholeBytes(text)) return { hexData: text, isValid: true }
  if (isContract || hexHelpers.isHexString(text)) return { isValid: false }
  return { hexData: hexHelpers.addHexPrefix(hexHelpers.utf8StringToHexString(text)), isValid: true }
}
