import { toPlainBridgeError } from '@bridge/bridgeErrors'

const userRejectedRequest = 4001

/** A refusal as libraries of the wallet standard know it: by name and number, without its class. */
export const toStandardError = (error: unknown): unknown => {
  const { code, message } = toPlainBridgeError(error)
  if (code !== userRejectedRequest) return error
  const refusal = new Error(String(message), { cause: error })
  return Object.assign(refusal, { name: 'WalletStandardError', code, context: { __code: 4_001_000 } })
}
