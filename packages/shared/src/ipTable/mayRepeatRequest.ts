import { RequestError } from '@platform/ports/requests'
import type { AxiosError } from 'axios'

/** The connection never stood, or the certificate was refused before anything was sent. */
const neverSent =
  /^(ECONNREFUSED|EHOSTUNREACH|ENETUNREACH|EADDRNOTAVAIL|ERR_TLS_CERT_|CERT_|SELF_SIGNED_|DEPTH_ZERO_|UNABLE_TO_)/

/** What the platform says of a request without a reply. */
export function findRequestError(error: unknown): RequestError | undefined {
  if (error instanceof RequestError) return error
  return error instanceof Error && error.cause !== undefined ? findRequestError(error.cause) : undefined
}

/** Whether a request surely never reached anybody. */
export function checkNeverArrived(error: unknown): boolean {
  const { kind, code = '' } = findRequestError(error) ?? {}
  return kind === 'unsupported' || neverSent.test(code)
}

/**
 * Whether a request that got no reply may go out once more on another way. What only reads may; anything else might
 * pay twice, so only when it surely never arrived.
 */
export function mayRepeatRequest({ config, cause }: AxiosError): boolean {
  if (['get', 'head'].includes(config?.method?.toLowerCase() ?? '')) return true
  return checkNeverArrived(cause)
}
