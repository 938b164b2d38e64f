import { defaultLogger } from '@shared/logger/defaultLogger'

/** Reads a field that holds the JSON text of a value. An empty or broken one has no value. */
export function parseStoredJson<Value>(text: string | undefined): Value | undefined {
  if (!text) return undefined
  try {
    const value: Value = JSON.parse(text)
    return value
  } catch {
    defaultLogger.app.error.log('A field of the local database is broken')
    return undefined
  }
}
