import { readErrorFields } from '@shared/errors/readErrorFields'

/** What was asked for may have been done all the same. */
export const isAnswerLost = (error: unknown): boolean => {
  // 200: a proxy's page has come in its place.
  const codes: unknown[] = ['ERR_NETWORK', 'ECONNABORTED', 'ERR_BAD_RESPONSE', 200]
  return codes.includes(readErrorFields(error).code)
}
