const isLetters = (text: string) => /^[\da-f]{2}$/i.test(text)

/** As browsers read it: whatever isn't written as "%" and two digits stays. */
const decodePercent = (text: string): Uint8Array<ArrayBuffer> => {
  const bytes = new TextEncoder().encode(text)
  let length = 0
  for (let at = 0; at < bytes.length; at += 1) {
    const digits = bytes[at] === 0x25 ? String.fromCharCode(...bytes.subarray(at + 1, at + 3)) : ''
    bytes[length] = isLetters(digits) ? Number.parseInt(digits, 16) : bytes[at]
    if (isLetters(digits)) at += 2
    length += 1
  }
  return bytes.slice(0, length)
}

/** The text of a drawing, in the alphabet that its first bytes name. */
export const readText = (bytes: Uint8Array): string => {
  const start = `${bytes[0]} ${bytes[1]}`
  const alphabet = { '255 254': 'utf-16le', '254 255': 'utf-16be' }[start]
  return new TextDecoder(alphabet).decode(bytes)
}

export const decodeName = (name: string): string =>
  name.includes('%') ? new TextDecoder().decode(decodePercent(name)) : name

/** What a `data:` address holds, and whatever follows it. */
export const readAddress = (address: string): string => {
  const comma = address.indexOf(',')
  const bytes = decodePercent(address.slice(comma + 1))
  if (!/;\s*base64\s*$/i.test(address.slice(0, comma))) return readText(bytes)
  const [written = ''] = /^[a-z\d+/\s]*/i.exec(new TextDecoder('latin1').decode(bytes)) ?? []
  const letters = written.replaceAll(/\s/g, '')
  const whole = letters.length % 4 === 1 ? letters.slice(0, -1) : letters
  return readText(Uint8Array.from(atob(whole), (letter) => letter.charCodeAt(0)))
}
