import { createServer } from 'node:http'
import type { IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'

/** `silent` takes requests and never answers; `deaf` passes them on and loses the answers; `gone` hangs up at once. */
export type NodeMood = 'well' | 'refusing' | 'silent' | 'deaf' | 'gone'

const read = async (request: IncomingMessage): Promise<Buffer> => Buffer.concat(await request.toArray())

/** Stands before a chain's node and can be as bad as the nodes out there. */
export const startMoodyNode = async ({ nodeUrl }: { nodeUrl: string }) => {
  let now: { mood: NodeMood; onlyFor: string } = { mood: 'well', onlyFor: '' }
  const server = createServer(async (request, response) => {
    const body = await read(request)
    const mood = body.includes(now.onlyFor) ? now.mood : 'well'
    if (mood === 'silent') return
    if (mood === 'gone') return response.destroy()
    if (mood === 'refusing') return response.writeHead(503).end('Too many requests')
    const answer = await fetch(nodeUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: new Uint8Array(body),
    })
    const text = await answer.text()
    if (mood === 'deaf') return response.destroy()
    return response.writeHead(answer.status, { 'content-type': 'application/json' }).end(text)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo
  return {
    url: `http://127.0.0.1:${port}`,
    setMood: (mood: NodeMood, { onlyFor = '' } = {}) => {
      now = { mood, onlyFor }
      // Whoever still waits for a silent node is let go.
      if (mood === 'well') server.closeAllConnections()
    },
    stop: async () => {
      server.close()
      server.closeAllConnections()
    },
  }
}
