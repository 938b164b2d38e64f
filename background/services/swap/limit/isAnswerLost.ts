import { readErrorFields } from '@shared/errors/readErrorFields'

/** What was asked for may have been done all the same. */
export const isAnswerLost = (error: unknown): boolean => {
  const codes: unknown[] = ['ERR_NETWORK', 'ECONNABORTED', 'ERR_BAD_RESPONSE']
  return codes.includes(readErrorFields(error).code)
}
