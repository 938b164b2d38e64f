/*
 * Puts a chain's `callNode` behind a local HTTP server on a free port, one JSON call for each
 * request.
 */
import { createServer } from 'node:http'
import { listen } from '../../../device-host/port/listen'
import type { startTon } from './startTon'

/** The chain's node, where a user could have one. */
export const serveTonNode = async ({ callNode }: Pick<Awaited<ReturnType<typeof startTon>>, 'callNode'>) => {
  const server = createServer(async (request, response) => {
    const call = JSON.parse(Buffer.concat(await request.toArray()).toString())
    // A failed call is an answer as well, with status 200, so the request doesn't hang.
    const answer = await callNode(call).catch((error: Error) => ({ ok: false, error: error.message }))
    response.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(answer))
  })
  const { port, release } = await listen({ server, port: 0 })
  return { rpcUrl: `http://127.0.0.1:${port}`, stop: release }
}
