import type { createScriptedChain } from '../../tests/support/createScriptedChain'
import { startTestChain } from './startTestChain'

/** One of which nothing runs here. */
export const startScriptedTestChain = (chain: ReturnType<typeof createScriptedChain>) => {
  const start = async () => {
    const server = await chain.startServer()
    return { ...chain, server, stop: () => server.stop() }
  }
  return startTestChain(start())
}
