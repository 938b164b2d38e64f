import type { EthereumEvent } from '@bridge/ethereumEvents'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { announceProvider } from './announceProvider'
import { createId, type SiteWallet } from './connectWallet'
import { createEthereumProvider } from './createEthereumProvider'

const offerEthereum = (wallet: SiteWallet) => {
  const ethereum = createEthereumProvider(wallet.openScope<EthereumEvent>(IInjectedProviderNames.ethereum))
  Object.assign(window, { ethereum })
  announceProvider({ provider: ethereum, id: createId() })
}

/** What a site finds of the wallet: a row for each chain. */
export const offers: readonly ((wallet: SiteWallet) => void)[] = [offerEthereum]
