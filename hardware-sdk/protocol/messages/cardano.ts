import type { MessageTable } from '../messageTable'

/** Numbers from 700. */
export const cardanoMessages = {} as const satisfies MessageTable
