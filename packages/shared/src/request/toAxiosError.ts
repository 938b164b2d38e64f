import { RequestError } from '@platform/ports/requests'
import { AxiosError, CanceledError } from 'axios'
import type { InternalAxiosRequestConfig } from 'axios'

/** A request without a reply, told in the client library's codes. The platform's own failure is the cause. */
export function toAxiosError({
  error,
  config,
}: {
  error: unknown
  config: InternalAxiosRequestConfig
}): AxiosError {
  if (!(error instanceof RequestError)) {
    const cause = error instanceof Error ? error : new Error(String(error))
    return AxiosError.from(cause, AxiosError.ERR_BAD_OPTION, config)
  }
  if (error.kind === 'aborted') return new CanceledError(undefined, config)
  if (error.kind === 'timeout') return AxiosError.from(error, AxiosError.ECONNABORTED, config)
  // A certificate that can't be trusted keeps its own code: the network itself works.
  const code = error.kind === 'tls' ? error.code : undefined
  return AxiosError.from(error, code ?? AxiosError.ERR_NETWORK, config)
}
