import { readFields } from '@shared/helpers/readFields'

/** In small letters: the node's words, and the code that it may have put beside them. */
export function readNodeProblem(error: unknown): string {
  if (!(error instanceof Error)) return ''
  const data = 'data' in error && readFields(error.data)
  return [error.message, data.message, data.error_code].filter(Boolean).join(' ').toLowerCase()
}
