import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { ResponseError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** Gives what the node answers, read as JSON. */
export async function postToNode({ url, body }: { url: string; body: unknown }): Promise<unknown> {
  const reply = await platform.requests.send({
    url,
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
    timeoutMs: getTimeDurationMs({ seconds: 30 }),
  })
  const text = replyText(reply)
  try {
    // Also with a status of failure: the node's own words say more.
    return JSON.parse(text)
  } catch {
    const message = `The node can’t answer now (status ${reply.status}). Try again in a moment.`
    throw new ResponseError(message, text.slice(0, 500))
  }
}
