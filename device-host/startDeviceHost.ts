import { mkdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { createAccess } from './access/createAccess'
import { readKey } from './access/readKey'
import { startChain } from './chain/startChain'
import { createRequestListener } from './createRequestListener'
import { listen } from './port/listen'
import { createWalletServer } from './walletServer/createWalletServer'

export type RunningDeviceHost = {
  url: string
  port: number
  /** What this start's calls have to carry. */
  token: string
  /** An address that lets one browser in, for good. Others get the page, and nothing behind it. */
  createAddress: (options?: { path?: string; onUsed?: () => void }) => string
  /** The page is served before. Fails when what stands behind it can't start. */
  ready: Promise<void>
  stop: () => Promise<void>
}

/** Serves the page and does what a page can't. Without a node to answer from, it starts the local test chain. */
export const startDeviceHost = async ({
  port: wantedPort,
  stateDir,
  pageDir,
  nodeUrl,
  blockTime,
  ca,
}: {
  /** 0 lets the system choose. */
  port: number
  stateDir: string
  pageDir: string
  nodeUrl?: string
  /** Seconds between the test chain's blocks; without it each transaction gets its own at once. */
  blockTime?: number
  /** Trusted in place of the system's authorities where the address of a server is chosen. */
  ca?: string
}): Promise<RunningDeviceHost> => {
  await mkdir(stateDir, { recursive: true, mode: 0o700 })
  const access = createAccess({ key: await readKey({ stateDir }) })
  const server = createServer()
  // Before the chain: its state belongs to whoever holds the port.
  const { port, release } = await listen({ server, port: wantedPort })
  const url = `http://localhost:${port}`
  const chain = nodeUrl ? undefined : startChain({ stateDir, blockTime })
  const walletServer = Promise.resolve(chain).then((running) =>
    createWalletServer({ nodeUrl: running?.url ?? nodeUrl }),
  )
  server.on('request', createRequestListener({ origin: url, access, pageDir, walletServer, ca }))

  const stop = async () => {
    await release()
    await (await chain)?.stop()
  }
  const ready = walletServer.then(
    () => undefined,
    async (error: unknown) => {
      await stop().catch(() => undefined)
      throw error
    },
  )
  return {
    url,
    port,
    token: access.token,
    createAddress: ({ path = '/', onUsed } = {}) => `${url}${path}#${access.createCode({ onUsed })}`,
    ready,
    stop,
  }
}
