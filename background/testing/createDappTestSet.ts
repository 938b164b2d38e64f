import { createEthereumProvider } from '../../packages/inpage/createEthereumProvider'
import type { EthereumEvent } from '@bridge/ethereumEvents'
import { createSendTestSet } from './createSendTestSet'
import { playSites } from './playSites'

/** A wallet with coins on the real test chain, sites, and a user who answers as the pages will. */
export async function createDappTestSet(chain: Parameters<typeof createSendTestSet>[0]) {
  const app = await createSendTestSet(chain)
  const sites = await playSites(app)

  /** A site with the provider that its page gets. */
  const openSite = (origin: string) => {
    const { openScope, leave } = sites.openSite(origin)
    const ethereum = openScope<EthereumEvent>('ethereum')
    return {
      provider: createEthereumProvider(ethereum),
      ask: (method: string, params?: unknown) => ethereum.ask({ method, params }),
      leave,
    }
  }

  return { ...app, ...sites, openSite }
}
