/*
 * Starts real HTTP servers on ports of this machine and checks how a login in an address travels.
 * One server answers, the other redirects to it, and both push what they were asked into `asked`,
 * so its order is the order of the hops.
 */
import http from 'node:http'
import { afterAll, expect, it } from 'vitest'
import { ETranslations } from '@shared/locale/ETranslations'
import { listen } from '../../../device-host/port/listen'
import { requestNode } from './requestNode'

const asked: { path?: string; login?: string }[] = []
const startNode = (elsewhere?: string) =>
  listen({
    port: 0,
    server: http.createServer(({ url: path, headers: { authorization = '' } }, response) => {
      // Drops the six letters of "Basic " before decoding. Without the header the login stays an
      // empty string.
      asked.push({ path, login: authorization && Buffer.from(authorization.slice(6), 'base64').toString() })
      response.writeHead(elsewhere ? 307 : 200, elsewhere ? { location: elsewhere } : {}).end('{}')
    }),
  })
const node = await startNode()
const redirecting = await startNode(`http://127.0.0.1:${node.port}/other`)
afterAll(() => Promise.all([node.release(), redirecting.release()]))

// "key@" has no password, yet the colon that joins both parts stays: "key:".
it.each([
  ['user:secret@', 'user:secret'],
  ['jos%C3%A9:ñ%3A%25@', 'josé:ñ:%'],
  ['key@', 'key:'],
  ['', ''],
])('logs in at a node by what stands in its address, and nowhere else: "%s"', async (part, login) => {
  // The cases share this list, so it is emptied before each.
  asked.length = 0
  const { url } = await requestNode({
    url: `http://${part}127.0.0.1:${redirecting.port}/v1?a=1`,
    method: 'POST',
  })
  expect(asked).toEqual([
    { path: '/v1?a=1', login },
    { path: '/other', login: '' },
  ])
  expect(url).not.toContain('@')
})

it('says that a node wants a login, whatever the node says', async () => {
  const server = http.createServer((_, response) => response.writeHead(401).end('{"error":"Go away"}'))
  const { port, release } = await listen({ port: 0, server })
  const asking = requestNode({ url: `http://127.0.0.1:${port}` })
  await expect(asking).rejects.toMatchObject({ key: ETranslations.custom_rpc_login })
  await release()
})
