import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { runSolanaChain } from '../../device-host/chains/sol/runSolanaChain'
import { solChain } from '../../device-host/chains/sol/solChain'
import { listen } from '../../device-host/port/listen'
import { startServices } from '../../device-host/services/startServices'

/**
 * The local Solana chain. `server` answers as the wallet server does, `rpcUrl` as a node of the user's own, and
 * `skipBlocks` lets time go by: after 151 blocks, a blockhash has run out.
 */
export const startSolana = async ({ stateDir: keptDir }: { stateDir?: string } = {}) => {
  const stateDir = keptDir ?? (await mkdtemp(join(tmpdir(), 'solana-')))
  const row = solChain()
  const chain = await runSolanaChain({ network: row.network, stateDir })
  const server = startServices({ chains: [{ ...row, start: async () => chain }], stateDir })

  /** As a real node, which tries payments out on final blocks unless it is told otherwise. */
  const callNode: typeof chain.callNode = async (request) =>
    request.method === 'sendTransaction' && !JSON.stringify(request.params).includes('"confirmed"')
      ? { jsonrpc: '2.0', id: 0, error: { code: -32002, message: 'Blockhash not found' } }
      : chain.callNode(request)
  const node = createServer(async (request, response) => {
    const body: unknown = JSON.parse(Buffer.concat(await request.toArray()).toString())
    const answers = Array.isArray(body)
      ? await Promise.all(body.map(callNode))
      : await callNode({ ...Object(body) })
    response.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(answers))
  })
  const { port, release } = await listen({ server: node, port: 0 })
  return {
    ...chain,
    networkId: row.network.id,
    server,
    rpcUrl: `http://127.0.0.1:${port}`,
    stop: async () => {
      await release()
      await chain.stop()
      if (!keptDir) await rm(stateDir, { recursive: true })
    },
  }
}
