/** Longer than any amount. What is longer still is no number that somebody means. */
const integer = /^-?\d{1,100}$/

/** Only for texts that are valid JSON, where each quote is closed: without that, it would take minutes. */
const textsAndNumbers = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

/** Some libraries have every large number turned into a plain text before this is asked. */
export function writeBigInt(this: Record<string, unknown>, key: string, value: unknown): unknown {
  const original = this[key]
  return typeof original === 'bigint' ? `${original}n` : value
}

export const readBigInt = (_key: string, value: unknown): unknown =>
  typeof value === 'string' && value.endsWith('n') && integer.test(value.slice(0, -1))
    ? BigInt(value.slice(0, -1))
    : value

const isBig = (token: string) => integer.test(token) && !Number.isSafeInteger(Number(token))

/**
 * The client's library for messages, which the build puts in the place of its own (`vite.config.ts`): that one reads long
 * rows of digits in a time that grows with their square, and whoever knows a link could freeze the page. Numbers that a
 * plain one can't hold travel with an "n" at their end, as peers expect it.
 */
export function safeJsonParse(text: string): unknown {
  try {
    const data: unknown = JSON.parse(text)
    if (!/\d{16}|\dn"/.test(text)) return data
    const marked = text.replace(textsAndNumbers, (token) => (isBig(token) ? `"${token}n"` : token))
    return JSON.parse(marked, readBigInt)
  } catch {
    return text
  }
}

export const safeJsonStringify = (value: unknown): string =>
  typeof value === 'string' ? value : JSON.stringify(value, writeBigInt) || ''
