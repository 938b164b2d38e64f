/*
 * Writes one log entry for a reply, provided that network logging is on for its address.
 */
import { defaultLogger } from '@shared/logger/defaultLogger'
import { isEnableLogNetwork } from '@shared/logger/isEnableLogNetwork'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { AxiosResponse } from 'axios'

export function logReply({
  response,
  envelope,
  requestId,
  isOwn,
}: {
  response: AxiosResponse
  envelope: Partial<ServerApiEnvelope>
  requestId: string
  isOwn: boolean
}): void {
  const { config, status } = response
  if (!isEnableLogNetwork(config.url)) return
  const { code, message = '' } = envelope
  // For a foreign reply the spread of false adds nothing, so its message stays out of the log. Our
  // own get an empty message on code 0.
  defaultLogger.app.network.end({
    requestType: 'axios',
    method: config.method,
    path: config.url,
    statusCode: status,
    requestId,
    responseCode: code,
    ...(isOwn && { responseErrorMessage: code === 0 ? '' : message }),
  })
}
