/*
 * Sorts what broke a secure connection into a type, by the error's code first and by its message
 * after that.
 */
import type { TlsErrorType, TlsResult } from '@shared/types/networkDoctor'
import { readFailure } from './readFailure'

const byCode: Partial<Record<string, TlsErrorType>> = {
  ECONNABORTED: 'TIMEOUT',
  ERR_NETWORK: 'NETWORK_ERROR',
}

const byMessage: [pattern: RegExp, errorType: TlsErrorType][] = [
  [/certificate|SSL/, 'CERTIFICATE_ERROR'],
  [/ETIMEDOUT/, 'CONNECTION_TIMEOUT'],
  [/ECONNREFUSED/, 'CONNECTION_REFUSED'],
  [/ECONNRESET/, 'CONNECTION_RESET'],
]

/** What kept a secure connection from being used. */
export function readTlsFailure(
  reason: unknown,
): Omit<Extract<TlsResult, { success: false }>, 'url' | 'tlsHandshakeTime'> {
  const { error, code: errorCode } = readFailure(reason)
  // A known code wins: ECONNABORTED gives TIMEOUT even if the message speaks of SSL. Among the
  // patterns the first match counts, and upper and lower case differ. The rest is UNKNOWN.
  const errorType =
    byCode[errorCode ?? ''] ?? byMessage.find(([pattern]) => pattern.test(error))?.[1] ?? 'UNKNOWN'
  return {
    success: false,
    error,
    errorCode,
    errorType,
    isCertificateError: errorType === 'CERTIFICATE_ERROR',
  }
}
