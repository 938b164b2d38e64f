import type { MessageTable } from '../messageTable'

/** Numbers from 800. */
export const moreChainsMessages = {} as const satisfies MessageTable
