import { JsonRPCResponseError, KelvraServerApiError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** The wallet server, or a proxy before it, is at its limit or has no answer: the node may have got everything. */
const silentCodes: unknown[] = [429, 502, 503, 504]

/** Chains look for what they know in it, which takes long in a long text. */
const longest = 5000

/**
 * What a node itself said in a failure, in small letters. The wallet server passes its words on, and may have a
 * translation beside them.
 */
export const readNodeWords = (error: unknown): string | undefined =>
  findWords(error)?.slice(0, longest).toLowerCase()

function findWords(error: unknown): string | undefined {
  if (error instanceof JsonRPCResponseError) return error.message
  if (!(error instanceof KelvraServerApiError) || silentCodes.includes(error.code)) return undefined
  const original = isPlainObject(error.data) ? error.data.message : undefined
  return typeof original === 'string' ? original : error.message
}
