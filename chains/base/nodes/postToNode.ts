import { requestJson } from './requestJson'

/** Gives what the node answers, read as JSON. */
export const postToNode = ({ url, body }: { url: string; body: unknown }): Promise<unknown> =>
  requestJson({
    url,
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })
