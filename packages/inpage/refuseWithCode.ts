import { BridgeError, toPlainBridgeError } from '@bridge/bridgeErrors'

/** Sites' libraries go by numbers. Whatever has none is a failure of the wallet itself. */
export const refuseWithCode = (error: unknown): never => {
  const { code, message, data } = toPlainBridgeError(error)
  if (typeof code === 'number') throw error
  throw new BridgeError({ code: -32603, message: String(message), data })
}
