import type { AptosEvent } from '@bridge/aptosMessages'
import type { BtcEvent } from '@bridge/btcMessages'
import type { CosmosEvent } from '@bridge/cosmosMessages'
import type { EthereumEvent } from '@bridge/ethereumEvents'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { SuiEvent } from '@bridge/suiMessages'
import type { TonEvent } from '@bridge/tonMessages'
import type { WeblnEvent } from '@bridge/weblnMessages'
import { announceProvider } from './announceProvider'
import { createAptosProvider, createMartianProvider } from './aptos/createAptosProvider'
import { createAptosWallet } from './aptos/createAptosWallet'
import { createBitcoinProvider } from './btc/createBitcoinProvider'
import { createId, type SiteWallet } from './connectWallet'
import { createCosmosProvider } from './cosmos/createCosmosProvider'
import { createEthereumProvider } from './createEthereumProvider'
import { loadLibrary } from './libraries/loadLibrary'
import { offerAs } from './offerAs'
import { registerWallet } from './registerWallet'
import { createSuiWallet } from './sui/createSuiWallet'
import { createTonConnect } from './ton/createTonConnect'
import { createWeblnProvider } from './webln/createWeblnProvider'

const offerEthereum = (wallet: SiteWallet) => {
  const ethereum = createEthereumProvider(wallet.openScope<EthereumEvent>(IInjectedProviderNames.ethereum))
  Object.assign(window, { ethereum })
  announceProvider({ provider: ethereum, id: createId() })
}

const offerSui = (wallet: SiteWallet) =>
  registerWallet(createSuiWallet(wallet.openScope<SuiEvent>(IInjectedProviderNames.sui)))

const offerAptos = (wallet: SiteWallet) => {
  const load = () => loadLibrary('aptos')
  const aptos = wallet.openScope<AptosEvent>(IInjectedProviderNames.aptos)
  registerWallet(createAptosWallet({ ...aptos, load }))
  offerAs({
    aptos: createAptosProvider({ ...aptos, load }),
    martian: createMartianProvider(wallet.openScope(IInjectedProviderNames.martian)),
  })
}

const offerBitcoin = (wallet: SiteWallet) =>
  offerAs({ btc: createBitcoinProvider(wallet.openScope<BtcEvent>(IInjectedProviderNames.btc)) })

const offerTon = (wallet: SiteWallet) =>
  offerAs({ tonconnect: createTonConnect(wallet.openScope<TonEvent>(IInjectedProviderNames.ton)) })

const offerCosmos = (wallet: SiteWallet) => {
  const cosmos = createCosmosProvider(wallet.openScope<CosmosEvent>(IInjectedProviderNames.cosmos))
  offerAs({ cosmos })
  // Many sites look for the signers alone.
  const { getOfflineSigner, getOfflineSignerAuto, getOfflineSignerOnlyAmino } = cosmos
  Object.assign(window, { getOfflineSigner, getOfflineSignerAuto, getOfflineSignerOnlyAmino })
}

const offerWebln = (wallet: SiteWallet) =>
  Object.assign(window, {
    webln: createWeblnProvider(wallet.openScope<WeblnEvent>(IInjectedProviderNames.webln)),
  })

/** What a site finds of the wallet: a row for each chain. */
export const offers: readonly ((wallet: SiteWallet) => void)[] = [
  offerEthereum,
  offerBitcoin,
  offerWebln,
  offerSui,
  offerAptos,
  offerTon,
  offerCosmos,
]
