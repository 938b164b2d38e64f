import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll } from 'vitest'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'

type ChainOptions = Omit<Parameters<typeof startAnvil>[0], 'stateDir'>

/** A chain beside the app's own, for all journeys of a file. Start it first: it outlives the app. */
export const runChain = async (options?: ChainOptions) => {
  const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-chain-'))
  const chain = await startAnvil({ ...options, stateDir })
  afterAll(async () => {
    await chain.stop()
    await rm(stateDir, { recursive: true, force: true })
  })
  return chain
}
