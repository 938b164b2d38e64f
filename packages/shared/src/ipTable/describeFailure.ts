/**
 * Turns anything thrown into log text, falling back when no message exists.
 */
export const describeFailure = (error: unknown): string =>
  (error instanceof Error && error.message) || 'Unknown error'
