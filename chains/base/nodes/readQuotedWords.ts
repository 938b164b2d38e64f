import { KelvraInternalError } from '@shared/errors'
import { readNodeWords } from './readNodeWords'

/** As `readNodeWords`, for chains whose clients quote the user's own node in an error of ours. */
export const readQuotedWords = (error: unknown): string | undefined =>
  readNodeWords(error) ?? (error instanceof KelvraInternalError ? error.message.toLowerCase() : undefined)
