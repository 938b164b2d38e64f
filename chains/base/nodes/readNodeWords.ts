import { JsonRPCResponseError, KelvraServerApiError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/**
 * What a node itself said in a failure, in small letters. The wallet server passes its words on, and may have a
 * translation beside them.
 */
export function readNodeWords(error: unknown): string | undefined {
  if (error instanceof JsonRPCResponseError) return error.message.toLowerCase()
  if (!(error instanceof KelvraServerApiError)) return undefined
  const original = isPlainObject(error.data) ? error.data.message : undefined
  return (typeof original === 'string' ? original : error.message).toLowerCase()
}
