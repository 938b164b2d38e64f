import { toPlainBridgeError } from '@bridge/bridgeErrors'
import type { EngineTypes } from '@walletconnect/types'

export type SessionError = EngineTypes.RejectParams['reason']

/** The codes of the protocol. */
export const sessionErrors = {
  userRejected: { code: 5000, message: 'User rejected.' },
  unsupportedChains: { code: 5100, message: 'Unsupported chains.' },
  userDisconnected: { code: 6000, message: 'User disconnected.' },
} satisfies Record<string, SessionError>

/** Providers fail with the codes that sites know from the browser. */
export function toSessionError(error: unknown): SessionError {
  const { code, message } = toPlainBridgeError(error)
  return {
    code: typeof code === 'number' ? code : -32603,
    message: typeof message === 'string' && message ? message : 'The wallet could not answer',
  }
}
