/*
 * Gives a journey the same set of site actions by three libraries. Events are recorded from
 * loading on, while the libraries wait for `openLibraries`, as only the journey knows the chains.
 * Ethers and viem are handed the injected provider; wagmi gets just the chains and looks for the
 * wallet itself.
 */
import { createEthersSite } from './ethersSite'
import type {} from './SiteLibrary'
import { createViemSite } from './viemSite'
import { createWagmiSite } from './wagmiSite'

window.heardEvents = []
for (const name of ['accountsChanged', 'chainChanged'] as const) {
  window.ethereum?.on(name, (value) => window.heardEvents.push([name, value]))
}

window.openLibraries = (chains) => {
  const { ethereum } = window
  if (!ethereum) throw new Error('There is no wallet')
  window.libraries = {
    ethers: createEthersSite(ethereum),
    viem: createViemSite(ethereum),
    wagmi: createWagmiSite(chains),
  }
}
