/** Whether a node says that it hasn't got a transaction. Also the wallet server passes those words on. */
export const checkIsMissing = (error: unknown): boolean =>
  error instanceof Error &&
  /could not find the referenced transaction|transaction \S+ not found/i.test(error.message)
