import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import type { RequestOptions } from '@platform/ports/requests'
import { ResponseError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** Gives what a node answers, read as JSON. */
export async function requestJson(request: RequestOptions): Promise<unknown> {
  const reply = await platform.requests.send({ timeoutMs: getTimeDurationMs({ seconds: 30 }), ...request })
  const text = replyText(reply)
  try {
    // Also with a status of failure: the node's own words say more.
    return JSON.parse(text)
  } catch {
    const message = `The node can’t answer now (status ${reply.status}). Try again in a moment.`
    throw new ResponseError(message, text.slice(0, 500))
  }
}
