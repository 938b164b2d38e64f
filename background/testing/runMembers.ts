import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { vi } from 'vitest'
import { platform } from '@platform/index'
import { createMemoryRequests } from '@platform/memory/requests'
import { appSocketPath } from '@platform/ports/hostProtocol'
import { io } from 'socket.io-client'
import type { LocalChain } from '../../device-host/chains/LocalChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'

/** The local start's membership server and login provider behind the app's requests. */
export async function runMembers({ chains }: { chains?: LocalChain[] } = {}) {
  const stateDir = await mkdtemp(join(tmpdir(), 'members-'))
  const start = () => startDeviceHost({ port: 0, stateDir, pageDir: stateDir, chains })
  let host = await start()
  const offline = { isOffline: false }
  vi.spyOn(platform.requests, 'send').mockImplementation((request) => {
    if (offline.isOffline) return Promise.reject(new Error('offline'))
    const { url: origin, token } = host
    const url = request.url.replace(/^https:\/\/[^/]+/, '')
    return createMemoryRequests({ host: { origin, token } }).send({ ...request, url })
  })
  return {
    /** As that installation's page does. */
    openSocket: (instanceId: string) =>
      io(host.url, {
        path: appSocketPath,
        transports: ['websocket'],
        extraHeaders: { origin: host.url },
        auth: { token: host.token, instanceId },
      }),
    setOffline: (isOffline: boolean) => {
      offline.isOffline = isOffline
    },
    restart: async () => {
      await host.stop()
      host = await start()
    },
    stop: async () => {
      await host.stop()
      await rm(stateDir, { recursive: true })
    },
  }
}
