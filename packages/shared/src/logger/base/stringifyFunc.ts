import { toPlainErrorObject } from '@shared/errors/errorHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'

const maxLength = 3000

function toLoggable(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(toLoggable)
  if (!(value instanceof Error)) return value
  const { stack: _, ...error } = toPlainErrorObject(value)
  return error
}

/** Whoever has one of them finds the account on its chain. */
const leadsToAccount =
  /^((account|agent|from|receiver|to|user)?address(es|detail)?|agent|destination|encodedtx|pub|tx(ids?|hash)|xpub\w*)$/i

export const hideAccount = (name: string, value: unknown): unknown =>
  value && leadsToAccount.test(name) ? '(hidden)' : value

function stringify(values: unknown[]): string {
  try {
    return stableStringify(values.map(toLoggable), hideAccount)
  } catch (error) {
    // A value that contains itself, for one. Nobody who logs should have to think of that.
    return stableStringify(['values without a text', toLoggable(error)])
  }
}

const tracesInTexts: [RegExp, string][] = [
  // What stays is the id of the device's standard wallet.
  [/\b((?:hw|qr)(?:-[\da-f]+){5})-\w+/g, '$1'],
  [/\b((?:imported|watching|external)--\w+)--[^"\\\s]+/g, '$1'],
  // The id of a payment leads to its account. So does that of its notification, which holds it.
  [/\b(?:0x)?[\da-f]{64,}\b/gi, '(hidden)'],
  // Servers are told in a request's address whom it is about, and errors quote that.
  [/(https?:\/\/[^"\\\s?]+)\?[^"\\\s]*/g, '$1'],
]

/** The log outlives a removed wallet: nobody may find in it which addresses there were, or that one was hidden. */
const hideTraces = (text: string): string =>
  tracesInTexts.reduce((rest, [pattern, replacement]) => rest.replace(pattern, replacement), text)

/** The word at the cut goes, too: no pattern knows the half of an id. */
function cut(text: string): string {
  const start = text.slice(0, maxLength)
  return start.slice(0, Math.max(...[' ', '"', '\\'].map((end) => start.lastIndexOf(end))) + 1)
}

/** The recorded values as one text of a bounded length. What a site sends may be long, and patterns take their time. */
export function stringifyFunc(...values: unknown[]): string {
  const text = stringify(values)
  return text.length > maxLength ? `${hideTraces(cut(text))}...(auto-truncated)` : hideTraces(text)
}
