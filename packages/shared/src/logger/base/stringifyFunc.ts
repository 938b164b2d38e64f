import { toPlainErrorObject } from '@shared/errors/errorHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'

const maxLength = 3000

function toLoggable(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(toLoggable)
  if (!(value instanceof Error)) return value
  const { stack: _, ...error } = toPlainErrorObject(value)
  return error
}

function stringify(values: unknown[]): string {
  try {
    return stableStringify(values.map(toLoggable))
  } catch (error) {
    // A value that contains itself, for one. Nobody who logs should have to think of that.
    return stableStringify(['values without a text', toLoggable(error)])
  }
}

/** The recorded values as one text of a bounded length. */
export function stringifyFunc(...values: unknown[]): string {
  const text = stringify(values)
  return text.length > maxLength ? `${text.slice(0, maxLength)}...(auto-truncated)` : text
}
