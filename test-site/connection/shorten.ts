/** An address as people compare it. */
export const shorten = (address: string): string => `${address.slice(0, 6)}…${address.slice(-4)}`
