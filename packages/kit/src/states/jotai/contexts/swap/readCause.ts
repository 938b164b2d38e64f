/** Errors of the swap service tell why a request was given up, also once they have crossed to the screens. */
export const readCause = (error: unknown): unknown => (error instanceof Error ? error.cause : undefined)
