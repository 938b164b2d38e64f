import { createServer } from 'node:http'
import { listen } from '../../../device-host/port/listen'

/** A deaf node does what it is asked and loses the answers. */
export type NodeMood = 'well' | 'refusing' | 'deaf' | 'gone'

/** Stands before a chain's node and can be as bad as the nodes out there. */
export const startMoodyNode = async ({ nodeUrl }: { nodeUrl: string }) => {
  let mood: NodeMood = 'well'
  const server = createServer(async (request, response) => {
    const answeredIn = mood
    const body = Buffer.concat(await request.toArray())
    if (answeredIn === 'gone') return response.destroy()
    if (answeredIn === 'refusing') return response.writeHead(503).end('Too many requests')
    const headers = { 'content-type': 'application/json' }
    const answer = await fetch(nodeUrl, { method: 'POST', headers, body })
    const text = await answer.text()
    return answeredIn === 'deaf' ? response.destroy() : response.writeHead(answer.status, headers).end(text)
  })
  const { port, release } = await listen({ server, port: 0 })
  return {
    url: `http://127.0.0.1:${port}`,
    setMood: (next: NodeMood) => {
      mood = next
    },
    stop: release,
  }
}
