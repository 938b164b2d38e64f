import { mkdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { startChain } from './chain/startChain'
import { createRequestListener } from './createRequestListener'
import { listen } from './port/listen'
import { readToken } from './readToken'
import { createWalletServer } from './walletServer/createWalletServer'

export type RunningDeviceHost = { url: string; port: number; token: string; stop: () => Promise<void> }

/** Serves the page and does what a page can't. Without a node to answer from, it starts the local test chain. */
export const startDeviceHost = async ({
  port,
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
  const token = await readToken({ stateDir })
  const server = createServer()
  // Before the chain: its state belongs to whoever holds the port.
  const boundPort = await listen({ server, port })
  const url = `http://localhost:${boundPort}`
  const chain = nodeUrl ? undefined : startChain({ stateDir, blockTime })
  const walletServer = Promise.resolve(chain).then((running) =>
    createWalletServer({ nodeUrl: running?.url ?? nodeUrl }),
  )
  server.on('request', createRequestListener({ origin: url, token, pageDir, walletServer, ca }))

  const stop = async () => {
    server.close()
    server.closeAllConnections()
    await (await chain)?.stop()
  }
  // The page is served meanwhile.
  await walletServer.catch(async (error: unknown) => {
    await stop().catch(() => undefined)
    throw error
  })
  return { url, port: boundPort, token, stop }
}
