import { createServer } from 'node:http'
import type { IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'

/** `silent` takes requests and never answers; `deaf` passes them on and loses the answers; `gone` hangs up at once. */
export type NodeMood = 'well' | 'refusing' | 'silent' | 'deaf' | 'gone'

const read = async (request: IncomingMessage): Promise<Buffer> => Buffer.concat(await request.toArray())

/** Stands before a chain's node and can be as bad as the nodes out there. */
export const startMoodyNode = async ({ nodeUrl }: { nodeUrl: string }) => {
  let mood: NodeMood = 'well'
  const server = createServer(async (request, response) => {
    const body = await read(request)
    if (mood === 'silent') return
    if (mood === 'gone') return response.destroy()
    if (mood === 'refusing') return response.writeHead(503).end('Too many requests')
    const answer = await fetch(nodeUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body,
    })
    const text = await answer.text()
    if (mood === 'deaf') return response.destroy()
    return response.writeHead(answer.status, { 'content-type': 'application/json' }).end(text)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo
  return {
    url: `http://127.0.0.1:${port}`,
    setMood: (next: NodeMood) => {
      mood = next
      // Whoever still waits on a silent node waits no longer than on one that left.
      if (next !== 'silent') server.closeAllConnections()
    },
    stop: async () => {
      server.close()
      server.closeAllConnections()
    },
  }
}
