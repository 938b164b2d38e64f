/*
 * Spies on the platform's `send` so that https requests reach a server object in the same process,
 * without a network. Each request becomes a call name and an `answer` function for the returned
 * mock, which by default just runs it. A test can give that mock another behaviour to delay, fail
 * or lose a reply, before or after the server has acted.
 */
import { vi } from 'vitest'
import { platform } from '@platform/index'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import type { startServices } from '../../device-host/services/startServices'

type Server = Pick<ReturnType<typeof startServices>, 'answerCall'>

/** `call` is the last part of its path. */
type CarriedRequest = { call: string; answer: () => Promise<Reply> }

const askServer = async ({
  server,
  request: { url, method = 'GET', body },
}: {
  server: Server
  request: RequestOptions
}): Promise<Reply> => {
  const { pathname: path, searchParams } = new URL(url)
  const query = Object.fromEntries(searchParams)
  const parsed: unknown = typeof body === 'string' ? JSON.parse(body) : undefined
  const answer = await server.answerCall({ method, path, query, body: parsed })
  return {
    url,
    status: 200,
    headers: { 'content-type': 'application/json' },
    body: new TextEncoder().encode(JSON.stringify(answer)),
  }
}

/** Brings the app's requests to a wallet server of the test's. What it gives decides what becomes of each. */
export function carryServerRequests(server: Server) {
  // Read before the spy goes in; read later, it would be the spy calling itself.
  const sendDirectly = platform.requests.send
  const carry = vi.fn<(request: CarriedRequest) => Promise<Reply>>(({ answer }) => answer())
  vi.spyOn(platform.requests, 'send').mockImplementation((request) => {
    if (!request.url.startsWith('https://')) return sendDirectly(request)
    const call = new URL(request.url).pathname.split('/').at(-1) ?? ''
    return carry({ call, answer: () => askServer({ server, request }) })
  })
  return carry
}
