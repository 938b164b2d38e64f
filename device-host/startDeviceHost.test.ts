import { execFile } from 'node:child_process'
import { createHmac } from 'node:crypto'
import { once } from 'node:events'
import { mkdtemp, mkdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import http from 'node:http'
import https from 'node:https'
import type { AddressInfo } from 'node:net'
import { PassThrough, pipeline, Readable } from 'node:stream'
import { promisify } from 'node:util'
import { createGzip } from 'node:zlib'
import { networkInterfaces, tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  hostChallengeHeader,
  hostKeyPath,
  hostTokenHeader,
  pictureField,
  picturePath,
  simulatedDevicePath,
  testSitePath,
} from '@platform/ports/hostProtocol'
import { createRequestsThroughHost } from '@platform/common/createRequestsThroughHost'
import { createMemoryRequests } from '@platform/memory/requests'
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest'
import { startDeviceHost } from './startDeviceHost'
import type { RunningDeviceHost } from './startDeviceHost'
import { testCertificate } from '../tests/support/testCertificate'

let folder: string
let host: RunningDeviceHost
let other: http.Server
let otherUrl: string
const posted: string[] = []
const drawing = '<svg><path id="a"/></svg>'
let endings = 0

const portOf = (server: http.Server | https.Server) => (server.address() as AddressInfo).port

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'device-host-'))
  await mkdir(join(folder, 'page/assets'), { recursive: true })
  await writeFile(join(folder, 'page/index.html'), '<html><head><title>Page</title></head></html>')
  await writeFile(
    join(folder, 'page/simulated-device.html'),
    '<html><head><title>Device</title></head></html>',
  )
  await writeFile(join(folder, 'page/assets/main-1a2b.js'), 'run()'.repeat(1000))
  await mkdir(join(folder, 'page/test-site'))
  await writeFile(join(folder, 'page/test-site/index.html'), '<html><head><title>Site</title></head></html>')
  await writeFile(join(folder, 'secret.txt'), 'secret')

  other = http.createServer((request, response) => {
    if (request.url === '/moved') {
      response.writeHead(302, { location: '/here' }).end()
    } else if (request.url === '/away') {
      response.writeHead(302, { location: otherUrl.replace('127.0.0.1', 'localhost') }).end()
    } else if (request.url?.startsWith('/picture/')) {
      const types: Record<string, string> = { svg: 'image/svg+xml', mp4: 'video/mp4' }
      const type = types[request.url.split('.')[1]] ?? 'text/plain'
      const sent = { 'content-type': type, 'cache-control': 'max-age=9', 'set-cookie': 'a=b' }
      response.writeHead(200, sent).end(type === 'text/plain' ? JSON.stringify(request.headers) : drawing)
    } else if (request.url === '/broken') {
      response.writeHead(200, { 'content-length': 100 }).write('half')
      setTimeout(() => response.destroy(), 50)
    } else if (request.url === '/endless') {
      const isPacked = request.headers['x-packed'] === 'yes'
      response.writeHead(200, isPacked ? { 'content-encoding': 'gzip' } : {})
      const zeros = new Readable({ read: (size) => void zeros.push(Buffer.alloc(size)) })
      pipeline(zeros, isPacked ? createGzip() : new PassThrough(), response, () => (endings += 1))
    } else if (request.url !== '/never') {
      request.on('data', (chunk) => posted.push(String(chunk)))
      request.on('end', () =>
        response
          .writeHead(418, { 'X-Seen': `${request.method} ${request.headers['x-mine']}` })
          .end(Buffer.from([0, 255])),
      )
    }
  })
  await new Promise<void>((resolve) => other.listen(0, '127.0.0.1', resolve))
  otherUrl = `http://127.0.0.1:${portOf(other)}`

  host = await startDeviceHost({
    port: 0,
    stateDir: join(folder, 'state'),
    pageDir: join(folder, 'page'),
    ca: testCertificate.cert,
  })
})

afterAll(async () => {
  await host.stop()
  other.closeAllConnections()
  other.close()
  await rm(folder, { recursive: true })
})

/** Node's fetch refuses to set some headers that a stranger can. */
const ask = ({
  path,
  method = 'GET',
  headers = {},
  body,
  at = '127.0.0.1',
}: {
  path: string
  at?: string
  method?: string
  headers?: Record<string, string>
  body?: string
}) =>
  new Promise<{ status: number; headers: http.IncomingHttpHeaders; text: string }>((resolve, reject) => {
    const options = {
      agent: false,
      host: at,
      port: host.port,
      path,
      method,
      headers: { host: `localhost:${host.port}`, ...headers },
    }
    http
      .request(options, (response) => {
        let text = ''
        response.on('data', (chunk) => (text += chunk))
        response.on('end', () =>
          resolve({ status: response.statusCode ?? 0, headers: response.headers, text }),
        )
      })
      .on('error', reject)
      .end(body)
  })

describe('the guard', () => {
  const walletCall = '/wallet/v1/network/list'
  const strangers = {
    'a page elsewhere': { origin: 'http://evil.example', 'sec-fetch-site': 'cross-site' },
    'a page at another port': { origin: 'http://localhost:1', 'sec-fetch-site': 'same-site' },
    'an image elsewhere': { 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'no-cors' },
    'a sandboxed frame': { origin: 'null' },
    'a name that points here': { host: 'evil.example' },
  }

  it.each(Object.entries(strangers))('refuses %s, even with the token', async (_name, headers) => {
    for (const call of [
      { path: '/device/request', method: 'POST' },
      { path: walletCall },
      { path: walletCall, method: 'POST' },
      { path: '/' },
      { path: '/assets/main-1a2b.js' },
    ]) {
      const reply = await ask({ ...call, headers: { [hostTokenHeader]: host.token, ...headers } })
      expect({ ...call, status: reply.status }).toEqual({ ...call, status: 403 })
      expect(reply.headers['access-control-allow-origin']).toBeUndefined()
    }
  })

  it.each(['127.0.0.1', '::1'])('does nothing without the token at %s', async (at) => {
    const headers = { origin: host.url, 'sec-fetch-site': 'same-origin' }
    for (const token of ['', 'x', host.token.replace(/.$/, '-')]) {
      for (const call of [{ path: '/device/lookup', method: 'POST' }, { path: walletCall }]) {
        const reply = await ask({ at, ...call, headers: { ...headers, [hostTokenHeader]: token } })
        expect({ ...call, status: reply.status }).toEqual({ ...call, status: 403 })
      }
    }
    const known = await ask({
      at,
      path: '/wallet/v1/unknown',
      headers: { ...headers, [hostTokenHeader]: host.token },
    })
    expect(known.status).toBe(200)
  })

  it('gives the key for a code, once, and keeps it where only its owner reads', async () => {
    const buy = (code: string) => ask({ path: hostKeyPath, method: 'POST', body: code })
    const code = new URL(host.createAddress()).hash.slice(1)
    expect((await buy('')).status).toBe(403)
    expect((await buy(code)).status).toBe(200)
    expect((await buy(code)).status).toBe(403)

    const file = join(folder, 'state/key')
    expect((await stat(file)).mode & 0o777).toBe(0o600)
    const { headers } = await ask({ path: walletCall })
    const challenge = String(headers[hostChallengeHeader])
    const answer = createHmac('sha256', await readFile(file)).update(challenge)
    expect(answer.digest('hex')).toBe(host.token)
  })

  // Only root can act as somebody else.
  it.runIf(process.getuid?.() === 0)('gives another user nothing, even for a code or the token', async () => {
    const code = new URL(host.createAddress()).hash.slice(1)
    const script = `
      const ask = (path, options) => fetch('${host.url}' + path, options)
        .then(async (reply) => console.log(reply.status, await reply.text()))
      await ask('${hostKeyPath}', { method: 'POST', body: '${code}' })
      await ask('${walletCall}', { headers: { '${hostTokenHeader}': '${host.token}' } })`
    const asNobody = { uid: 65_534, gid: 65_534, cwd: '/' }
    const run = ['--input-type=module', '-e', script]
    const { stdout } = await promisify(execFile)(process.execPath, run, asNobody)
    expect(stdout.match(/403 The wallet belongs to another user/g)).toHaveLength(2)
    expect((await ask({ path: hostKeyPath, method: 'POST', body: code })).status).toBe(200)
  })

  it('refuses what is too long or unreadable', async () => {
    const headers = { [hostTokenHeader]: host.token }
    const long = await ask({
      path: '/device/lookup',
      method: 'POST',
      headers: { ...headers, 'content-length': '99999999' },
    })
    expect(long.status).toBe(413)
    const unreadable = await ask({ path: '/device/lookup', method: 'POST', headers, body: 'hello' })
    expect(unreadable.status).toBe(400)
  })
})

describe('the page', () => {
  it("carries a policy and no secret, and answers all of the app's own addresses", async () => {
    // The odd name comes first: what is read under it is kept for the others.
    for (const path of ['/%69ndex.html', '/', '/index.html', '/settings/about?x=1']) {
      const { status, headers, text } = await ask({ path })
      expect(status).toBe(200)
      expect(text).toMatch(/name="device-host" content="\w{64} \w{64}"/)
      expect(text).not.toContain(host.token)
      expect(headers['cache-control']).toBe('no-cache')
      expect(headers['content-security-policy']).toContain("frame-ancestors 'none'")
    }
    expect((await ask({ path: '/missing.js' })).status).toBe(404)
  })

  it('has a window beside it, which the same host serves', async () => {
    const { text, headers } = await ask({ path: simulatedDevicePath })
    expect(text).toMatch(/name="device-host".*<title>Device/s)
    expect(headers['content-security-policy']).toContain("script-src 'self'")
    expect((await ask({ path: '/other.html' })).status).toBe(404)
  })

  it('may be opened by a link from elsewhere, and always lives at one address', async () => {
    const link = {
      'sec-fetch-site': 'cross-site',
      'sec-fetch-mode': 'navigate',
      'sec-fetch-dest': 'document',
    }
    expect((await ask({ path: '/', headers: link })).status).toBe(200)
    expect((await ask({ path: '/', headers: { ...link, 'sec-fetch-dest': 'iframe' } })).status).toBe(403)
    for (const name of ['127.0.0.1', '[::1]']) {
      const moved = await ask({ path: '/a?b=c', headers: { host: `${name}:${host.port}` } })
      expect([moved.status, moved.headers.location]).toEqual([307, `${host.url}/a?b=c`])
    }
  })

  it('has a test site, which is a stranger to the wallet', async () => {
    const at = (name: string) => ({ host: `${name}:${host.port}` })
    const site = await ask({ path: testSitePath, headers: at('127.0.0.1') })
    expect(site.text).toBe('<html><head><title>Site</title></head></html>')
    const isPage = /<title>Page/
    expect((await ask({ path: testSitePath, headers: at('localhost') })).text).toMatch(isPage)
    for (const path of ['../index.html', '..%2findex.html', 'missing.js']) {
      const { text } = await ask({ path: testSitePath + path, headers: at('127.0.0.1') })
      expect(text).not.toMatch(isPage)
    }
  })

  it('sends files to be kept', async () => {
    const reply = await fetch(`${host.url}/assets/main-1a2b.js`)
    expect(reply.headers.get('content-type')).toContain('text/javascript')
    expect(reply.headers.get('cache-control')).toContain('immutable')
    expect(await reply.text()).toHaveLength(5000)
  })

  it.each([
    '/../secret.txt',
    '/%2e%2e/secret.txt',
    '/..%2fsecret.txt',
    '/assets/..%5c..%5c..%5csecret.txt',
    '/%00.txt',
    '/%zz.txt',
  ])('stays in its folder: %s', async (path) => expect((await ask({ path })).status).toBe(404))
})

describe('the relay', () => {
  const requests = () => createMemoryRequests({ host: { origin: host.url, token: host.token } })

  it('passes on a request and its reply, whatever the status, and follows redirects', async () => {
    const reply = await requests().send({
      url: `${otherUrl}/x`,
      method: 'POST',
      headers: { 'X-Mine': 'yes' },
      body: 'hello',
    })
    expect(reply).toMatchObject({ status: 418, url: `${otherUrl}/x`, body: new Uint8Array([0, 255]) })
    expect(reply.headers['x-seen']).toBe('POST yes')
    expect(posted.splice(0)).toEqual(['hello'])
    expect((await requests().send({ url: `${otherUrl}/moved` })).url).toBe(`${otherUrl}/here`)
  })

  it('never takes a part for the whole, and tells failures apart', async () => {
    await expect(requests().send({ url: `${otherUrl}/broken` })).rejects.toMatchObject({ kind: 'network' })
    await expect(requests().send({ url: `${otherUrl}/never`, timeoutMs: 100 })).rejects.toMatchObject({
      kind: 'timeout',
    })
    await expect(requests().send({ url: 'http://127.0.0.1:2/' })).rejects.toMatchObject({
      kind: 'network',
      code: 'ECONNREFUSED',
    })
    await expect(requests().send({ url: 'file:///etc/passwd' })).rejects.toMatchObject({
      message: 'file: is not relayed',
    })
  })

  it.each(['no', 'yes'])('gives up an answer without an end, packed: %s', async (packed) => {
    for (const { send } of [requests(), createMemoryRequests()]) {
      const question = { url: `${otherUrl}/endless`, headers: { 'x-packed': packed }, timeoutMs: 20_000 }
      await expect(send({ ...question, maxBytes: 100_000 })).rejects.toMatchObject({ kind: 'network' })
      await expect(send(question)).rejects.toMatchObject({ kind: 'network' })
      // Nobody goes on fetching what nobody reads.
      await vi.waitFor(() => expect(endings).toBe(2))
      endings = 0
    }
  })

  it('trusts a chosen address only when its certificate carries the right name', async () => {
    const secure = https.createServer(testCertificate, (request, response) =>
      response.end(request.headers.host),
    )
    await new Promise<void>((resolve) => secure.listen(0, '127.0.0.1', resolve))
    const port = portOf(secure)
    const at = { ip: '127.0.0.1' }
    const reply = await requests().send({ url: `https://wallet.example:${port}/`, ...at })
    expect(new TextDecoder().decode(reply.body)).toBe(`wallet.example:${port}`)
    await expect(requests().send({ url: `https://bank.example:${port}/`, ...at })).rejects.toMatchObject({
      kind: 'tls',
    })
    const named = await requests().send({
      url: `https://bank.example:${port}/`,
      ...at,
      serverName: 'wallet.example',
    })
    expect(named.status).toBe(200)

    const unprepared = await startDeviceHost({
      port: 0,
      stateDir: join(folder, 'second'),
      pageDir: folder,
    })
    const suspicious = createMemoryRequests({ host: { origin: unprepared.url, token: unprepared.token } })
    await expect(suspicious.send({ url: `https://wallet.example:${port}/`, ...at })).rejects.toMatchObject({
      kind: 'tls',
    })
    await unprepared.stop()
    secure.closeAllConnections()
    secure.close()
  })

  it('looks names up and opens connections', async () => {
    expect((await requests().lookup({ hostname: 'localhost' })).addresses).toContain('127.0.0.1')
    const { elapsedMs } = await requests().connect({ host: '127.0.0.1', port: host.port })
    expect(elapsedMs).toBeGreaterThan(0)
    await expect(requests().connect({ host: '127.0.0.1', port: 1 })).rejects.toMatchObject({
      code: 'ECONNREFUSED',
    })
    const own = await requests().describeNetwork({})
    const listed = Object.values(networkInterfaces()).flat()
    // A machine without a network has none.
    expect([null, ...listed.map((one) => one?.address)]).toContain(own.ipAddress)
    await expect(requests().ping({ host: '-f' })).rejects.toMatchObject({
      message: 'Not a host name or an address',
    })
  })
})

describe('a picture from elsewhere', () => {
  const pathOf = (path: string) => `${picturePath}?${pictureField}=${encodeURIComponent(otherUrl + path)}`

  it('comes as the server sends it, which learns nothing of who asks', async () => {
    const about = { cookie: 'a=b', referer: host.url, origin: host.url }
    const { status, headers, text } = await ask({
      path: pathOf('/picture/a'),
      headers: { ...about, accept: 'image/*' },
    })
    expect(status).toBe(200)
    expect(headers).toMatchObject({ 'cache-control': 'max-age=9' })
    expect(headers).not.toHaveProperty('set-cookie')
    expect(JSON.parse(text)).toMatchObject({ accept: 'image/*' })
    expect(text).not.toMatch(/"(cookie|referer|origin)"/)
  })

  it('is named a drawing if it is one, for the page’s code alone', async () => {
    const path = pathOf('/picture/a.svg')
    const asked = await ask({ path, headers: { 'sec-fetch-dest': 'empty' } })
    expect(asked).toMatchObject({
      text: drawing,
      headers: { 'content-type': 'image/svg+xml', 'content-security-policy': 'sandbox' },
    })
    // An element would draw it, whatever it is.
    expect((await ask({ path, headers: { 'sec-fetch-dest': 'image' } })).status).toBe(403)
  })

  it.each(['/away', '/picture/a.mp4'])(
    'is nothing where it lies behind a plain request to another machine, or is a film: %s',
    async (path) => expect(await ask({ path: pathOf(path) })).toMatchObject({ status: 204, text: '' }),
  )

  it('has an end', async () => {
    const reply = await fetch(host.url + pathOf('/endless'))
    await expect(reply.arrayBuffer()).rejects.toThrow()
    await vi.waitFor(() => expect(endings).toBe(1))
    endings = 0
  })

  it('is for the wallet’s page alone, under whichever name', async () => {
    const path = pathOf('/picture/a')
    const name = { host: `a.localhost:${host.port}` }
    const callers: [Record<string, string>, number][] = [
      [{ ...name, origin: host.url }, 200],
      [{ ...name, origin: 'http://evil.example' }, 403],
      [{ ...name, 'sec-fetch-site': 'cross-site' }, 403],
      [{ 'sec-fetch-site': 'cross-site' }, 403],
      [{ 'sec-fetch-site': 'none', 'sec-fetch-dest': 'document' }, 403],
    ]
    for (const [headers, status] of callers) {
      expect({ headers, status: (await ask({ path, headers })).status }).toEqual({ headers, status })
    }
  })
})

it('goes on with a page that was open while it began anew', async () => {
  const stateDir = join(folder, 'again')
  const options = { stateDir, pageDir: folder }
  const first = await startDeviceHost({ port: 0, ...options })
  const key = await readFile(join(stateDir, 'key'))
  const answer = (challenge: string) => createHmac('sha256', key).update(challenge).digest('hex')
  const { lookup } = createRequestsThroughHost({
    host: {
      origin: first.url,
      getToken: async ({ challenge }) => (challenge ? answer(challenge) : first.token),
    },
  })
  await first.stop()
  const second = await startDeviceHost({ port: first.port, ...options })
  expect(second.token).not.toBe(first.token)
  expect((await lookup({ hostname: 'localhost' })).addresses).toContain('127.0.0.1')
  await second.stop()
})

it('says who holds a port, at whichever of the two addresses', async () => {
  const stranger = http.createServer().listen({ host: '::1', port: 0 })
  await once(stranger, 'listening')
  for (const port of [host.port, portOf(stranger)]) {
    const second = startDeviceHost({
      port,
      stateDir: join(folder, 'second'),
      pageDir: folder,
    })
    await expect(second).rejects.toThrow(`Port ${port} is taken by process ${process.pid}`)
  }
  stranger.close()
})
