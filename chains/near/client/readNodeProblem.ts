import { JsonRPCResponseError } from '@shared/errors'

/** In small letters. Nodes say "Server error" for everything, and what is wrong in the fields beside it. */
export function readNodeProblem(error: unknown): string {
  const details = error instanceof JsonRPCResponseError ? JSON.stringify(error.data) : ''
  return `${error instanceof Error ? error.message : ''} ${details}`.toLowerCase()
}
