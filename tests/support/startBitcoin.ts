import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { runBitcoinChain } from '../../device-host/chains/tbtc/runBitcoinChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { listen } from '../../device-host/port/listen'
import { startServices } from '../../device-host/services/startServices'

/**
 * The local Bitcoin chain, where blocks come when the test wants one. `server` answers as the wallet server does,
 * `indexerUrl` as an indexer of the user's own, and `call` reaches the node.
 */
export const startBitcoin = async ({
  stateDir: keptDir,
  blockTime = 3600,
}: { stateDir?: string; blockTime?: number } = {}) => {
  const stateDir = keptDir ?? (await mkdtemp(join(tmpdir(), 'bitcoin-')))
  const row = tbtcChain()
  const chain = await runBitcoinChain({ network: row.network, stateDir, blockTime })
  const server = startServices({ chains: [{ ...row, start: async () => chain }], stateDir })

  const indexer = createServer(async (request, response) => {
    const body = Buffer.concat(await request.toArray()).toString() || undefined
    const { result, error } = await chain.callNode({ url: request.url, body })
    response.writeHead(error ? 400 : 200, { 'content-type': 'application/json' })
    response.end(JSON.stringify(error ? { error: error.message } : result))
  })
  const { port, release } = await listen({ server: indexer, port: 0 })
  return {
    ...chain,
    networkId: row.network.id,
    server,
    indexerUrl: `http://127.0.0.1:${port}`,
    stop: async () => {
      await release()
      await chain.stop()
      if (!keptDir) await rm(stateDir, { recursive: true })
    },
  }
}
