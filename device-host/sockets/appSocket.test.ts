import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { connect as connectTo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { appSocketPath, walletConnectRelayPath } from '@platform/ports/hostProtocol'
import { ETransferSocketEvents } from '@shared/endpoints/transferRooms'
import { wait } from '@shared/helpers/timingHelpers'
import { io } from 'socket.io-client'
import type { ManagerOptions, SocketOptions } from 'socket.io-client'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startDeviceHost } from '../startDeviceHost'
import type { RunningDeviceHost } from '../startDeviceHost'

let folder: string
let host: RunningDeviceHost
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'socket-'))
  host = await startDeviceHost({ port: 0, stateDir: folder, pageDir: folder })
})
afterAll(async () => {
  await host.stop()
  await rm(folder, { recursive: true })
})

const connect = (options: Partial<ManagerOptions & SocketOptions>) =>
  new Promise<string>((resolve) => {
    const transports = ['websocket']
    const socket = io(host.url, { path: appSocketPath, transports, reconnection: false, ...options })
    const end = (result: string) => {
      socket.close()
      resolve(result)
    }
    socket.on('connect', () => end('connected'))
    socket.on('connect_error', (error) => end(error.message))
  })

it('lets in the page that knows the token, and nobody else', async () => {
  const auth = { token: host.token, instanceId: 'a' }
  const from = (origin: string) => ({ extraHeaders: { origin } })
  const own = from(host.url)
  const refused = 'websocket error'
  expect(await connect({ ...own, auth })).toBe('connected')
  expect(await connect({ ...own, auth: { ...auth, token: 'wrong' } })).toBe('Not let in')
  expect(await connect({ ...own })).toBe('Not let in')
  expect(await connect({ auth })).toBe(refused)
  expect(await connect({ ...from('http://evil.example'), auth })).toBe(refused)
  expect(await connect({ ...own, auth, path: '/elsewhere' })).toBe(refused)
})

it('carries what thousands of accounts take up from one page to another', async () => {
  const open = () =>
    io(host.url, {
      path: appSocketPath,
      transports: ['websocket'],
      extraHeaders: { origin: host.url },
      auth: { token: host.token },
      forceNew: true,
    })
  const pages = [open(), open()]
  const ask = (page: (typeof pages)[number], method: string, params = {}) =>
    new Promise<{ data: { roomId: string } }>((resolve) => {
      page.once(ETransferSocketEvents.response, resolve)
      page.emit(ETransferSocketEvents.request, { id: 1, data: { module: 'roomManager', method, params } })
    })
  const device = {
    appPlatformName: '',
    appVersion: '',
    appBuildNumber: '',
    appPlatform: '',
    appDeviceName: '',
  }
  const { roomId } = (await ask(pages[0], 'createRoom')).data
  for (const page of pages) await ask(page, 'joinRoom', { roomId, ...device })

  const message = { roomId, payload: 'a'.repeat(5_000_000) }
  const arrived = new Promise((resolve) => pages[1].on(ETransferSocketEvents.peer, resolve))
  pages[0].emit(ETransferSocketEvents.peer, message)
  expect(await arrived).toEqual(message)
  for (const page of pages) page.close()
})

it.each([
  ['page', `${appSocketPath}/?EIO=4&transport=websocket`],
  ['site', walletConnectRelayPath],
])('ends with a %s that is just getting in, or hears of nothing', async (_name, path) => {
  for (const wayInMs of [0, 1, 5, 10, undefined]) {
    const ending = await startDeviceHost({ port: 0, stateDir: folder, pageDir: folder })
    const socket = connectTo({ port: ending.port, host: '127.0.0.1' }).on('error', () => undefined)
    socket.write(
      [
        `GET ${path} HTTP/1.1`,
        `host: localhost:${ending.port}`,
        `origin: ${ending.url}`,
        'connection: upgrade',
        'upgrade: websocket',
        'sec-websocket-version: 13',
        'sec-websocket-key: dGhlIHNhbXBsZSBub25jZQ==',
        '\r\n',
      ].join('\r\n'),
    )
    await (wayInMs === undefined ? once(socket, 'data') : wait(wayInMs))
    await ending.stop()
  }
})
