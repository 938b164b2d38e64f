import type { EthereumEvent } from '@bridge/ethereumEvents'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { announceProvider } from './announceProvider'
import { connectWallet, createId } from './connectWallet'
import { createEthereumProvider } from './createEthereumProvider'

/** Not in frames within the site, nor in sandboxed pages: nobody could tell whose they are. */
const isOpenedByWallet = window.parent !== window && window.parent === window.top && window.origin !== 'null'

if (isOpenedByWallet) {
  const wallet = connectWallet()
  const ethereum = createEthereumProvider(wallet.openScope<EthereumEvent>(IInjectedProviderNames.ethereum))
  Object.assign(window, { ethereum })
  announceProvider({ provider: ethereum, id: createId() })
  // The wallet learns that this page is there, and tells it accounts and chain.
  const params = [{ time: Date.now() }]
  wallet.tell(IInjectedProviderNames.$private, { method: 'wallet_getConnectWalletInfo', params })
}
