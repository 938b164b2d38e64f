/** What a failed probe notes down. */
export function readFailure(error: unknown): { error: string; code: string | undefined } {
  // Whatever isn't an `Error`, or has an empty message, becomes "Unknown error".
  const message = (error instanceof Error && error.message) || 'Unknown error'
  const code = error instanceof Error && 'code' in error && error.code !== undefined ? error.code : undefined
  // Numbers become texts: 1 gives "1".
  return { error: message, code: code === undefined ? undefined : String(code) }
}
