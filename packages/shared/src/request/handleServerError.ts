import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { createServerError } from './createServerError'

/** For answers read with `autoHandleError: false`: throws what the request layer would have thrown. */
export function handleServerError({
  requestId,
  ...envelope
}: ServerApiEnvelope & { requestId: string | undefined }): void {
  if (envelope.code !== 0) throw createServerError({ envelope, requestId })
}
