import { toPlainBridgeError } from '@bridge/bridgeErrors'

/** The user said no. */
export const isRefusal = (error: unknown): boolean => toPlainBridgeError(error).code === 4001
