/*
 * Builds the error for a failing envelope: the translated message wins over the plain one, and a
 * fixed English text stands in when both are empty.
 */
import { KelvraServerApiError } from '@shared/errors'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

/** From a failing envelope; a broken reply may lack some of it. */
export function createServerError({
  envelope,
  requestId,
}: {
  envelope: Partial<ServerApiEnvelope> & { requestUrl?: string }
  requestId: string | undefined
}): KelvraServerApiError {
  const { code, message, translatedMessage, disableAutoToast } = envelope
  // `autoToast` depends on the envelope's own `message`, so the fixed text alone leaves it false.
  return new KelvraServerApiError({
    autoToast: Boolean(message) && !disableAutoToast,
    disableFallbackMessage: true,
    message: translatedMessage || message || 'KelvraServer Unknown Error',
    code,
    data: envelope,
    requestId,
  })
}
