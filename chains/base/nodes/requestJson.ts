import { replyText } from '@platform/ports/replyText'
import type { RequestOptions } from '@platform/ports/requests'
import { createStatusError } from './createStatusError'
import { requestNode } from './requestNode'

/** Gives what a node answers, read as JSON. */
export async function requestJson(request: RequestOptions): Promise<unknown> {
  const reply = await requestNode(request)
  const text = replyText(reply)
  try {
    // Also with a status of failure: the node's own words say more.
    return JSON.parse(text)
  } catch {
    throw createStatusError(reply, text)
  }
}
