import { readFields } from '@shared/helpers/readFields'

/** In small letters: the node's words, and the code that it may have put beside them. */
export function readNodeProblem(error: unknown): string {
  if (!(error instanceof Error)) return ''
  const data = readFields('data' in error && error.data)
  return [error.message, data.message, data.error_code].filter(Boolean).join(' ').toLowerCase()
}
