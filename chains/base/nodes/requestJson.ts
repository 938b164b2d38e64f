import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import type { RequestOptions } from '@platform/ports/requests'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createStatusError } from './createStatusError'

/** Gives what a node answers, read as JSON. */
export async function requestJson(request: RequestOptions): Promise<unknown> {
  const reply = await platform.requests.send({ timeoutMs: getTimeDurationMs({ seconds: 30 }), ...request })
  const text = replyText(reply)
  try {
    // Also with a status of failure: the node's own words say more.
    return JSON.parse(text)
  } catch {
    throw createStatusError(reply, text)
  }
}
