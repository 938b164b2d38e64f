import { randomUUID } from 'node:crypto'
import { mkdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { createAccess } from './access/createAccess'
import { readKey } from './access/readKey'
import type { LocalChain } from './chains/LocalChain'
import { createRequestListener } from './createRequestListener'
import { listen } from './port/listen'
import { startServices } from './services/startServices'
import { openAppSocket } from './sockets/openAppSocket'
import { ensureSpace } from './store/ensureSpace'

export type RunningDeviceHost = {
  url: string
  port: number
  /** What this start's calls have to carry. */
  token: string
  /** An address that lets one browser in, for good. Others get the page, and nothing behind it. */
  createAddress: (options?: { path?: string; onUsed?: () => void }) => string
  stop: () => Promise<void>
}

/** Serves the page and stands in for what lies behind it, which begins with its first call. */
export const startDeviceHost = async ({
  port: wantedPort,
  stateDir,
  pageDir,
  chains = [],
  ca,
}: {
  /** 0 lets the system choose. */
  port: number
  stateDir: string
  pageDir: string
  chains?: readonly LocalChain[]
  /** Trusted in place of the system's authorities where the address of a server is chosen. */
  ca?: string
}): Promise<RunningDeviceHost> => {
  await mkdir(stateDir, { recursive: true, mode: 0o700 })
  await ensureSpace({ folder: stateDir })
  const access = createAccess({ key: await readKey({ stateDir }) })
  const server = createServer()
  // Before the services: what they keep belongs to whoever holds the port.
  const { port, release } = await listen({ server, port: wantedPort })
  const url = `http://localhost:${port}`
  const services = startServices({ chains, stateDir, ca })
  server.on('request', createRequestListener({ origin: url, access, pageDir, services }))
  const appSocket = openAppSocket({ server, origin: url, access, services })
  return {
    url,
    port,
    token: access.token,
    // Never asked for before: what another program left in the browser's cache can't answer it, and read the code.
    createAddress: ({ path = '/', onUsed } = {}) =>
      `${url}${path}?${randomUUID()}#${access.createCode({ onUsed })}`,
    stop: async () => {
      // The port isn't free before the last socket is gone.
      await appSocket.stop()
      await release()
      await services.stop()
    },
  }
}
