/*
 * Builds the wallet's provider for each chain and puts it where sites look: on window, in the
 * shared object of offerAs, or among wallets found by the wallet standard. Each function opens a
 * scope under a provider name, gives it to a factory and publishes the result; main.ts runs them
 * in the order of the list at the end. Aptos, Tron and Alephium also get a load function, so
 * offering them doesn't fetch their libraries yet.
 */
import type { AlephiumEvent } from '@bridge/alephiumMessages'
import type { AptosEvent } from '@bridge/aptosMessages'
import type { BtcEvent } from '@bridge/btcMessages'
import type { ConfluxEvent } from '@bridge/confluxMessages'
import type { CosmosEvent } from '@bridge/cosmosMessages'
import type { EthereumEvent } from '@bridge/ethereumEvents'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { NeoEvent } from '@bridge/neoMessages'
import type { NostrEvent } from '@bridge/nostrMessages'
import type { SuiEvent } from '@bridge/suiMessages'
import type { TonEvent } from '@bridge/tonMessages'
import type { TronEvent } from '@bridge/tronMessages'
import type { WeblnEvent } from '@bridge/weblnMessages'
import { createAlephiumWallet } from './alephium/createAlephiumWallet'
import { announceProvider } from './announceProvider'
import { createAptosProvider, createMartianProvider } from './aptos/createAptosProvider'
import { createAptosWallet } from './aptos/createAptosWallet'
import { createBitcoinProvider } from './btc/createBitcoinProvider'
import { createConfluxProvider } from './conflux/createConfluxProvider'
import { createId, type SiteWallet } from './connectWallet'
import { createCosmosProvider } from './cosmos/createCosmosProvider'
import { createEthereumProvider } from './createEthereumProvider'
import { loadLibrary } from './libraries/loadLibrary'
import { createNeoProvider } from './neo/createNeoProvider'
import { createNostrProvider } from './nostr/createNostrProvider'
import { offerAs } from './offerAs'
import { registerWallet } from './registerWallet'
import { createSuiWallet } from './sui/createSuiWallet'
import { createTonConnect } from './ton/createTonConnect'
import { createTronLink } from './tron/createTronLink'
import { createWeblnProvider } from './webln/createWeblnProvider'

/**
 * The same object is set as window.ethereum and announced, so a site that finds it both ways has
 * one provider with one set of listeners.
 */
const offerEthereum = (wallet: SiteWallet) => {
  const ethereum = createEthereumProvider(wallet.openScope<EthereumEvent>(IInjectedProviderNames.ethereum))
  Object.assign(window, { ethereum })
  announceProvider({ provider: ethereum, id: createId() })
}

/**
 * Nothing is put on window here: sites find this wallet through the events of registerWallet.
 */
const offerSui = (wallet: SiteWallet) =>
  registerWallet(createSuiWallet(wallet.openScope<SuiEvent>(IInjectedProviderNames.sui)))

const offerAptos = (wallet: SiteWallet) => {
  // Both the wallet and the provider below may call this, and loadLibrary still sends one request.
  const load = () => loadLibrary('aptos')
  // The wallet of the standard and the aptos provider share this scope, while martian opens one
  // under its own name.
  const aptos = wallet.openScope<AptosEvent>(IInjectedProviderNames.aptos)
  registerWallet(createAptosWallet({ ...aptos, load }))
  // offerAs adds to one object, so these stand beside btc, tonconnect and cosmos instead of
  // replacing them.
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
  // Sites call these as functions of window, so they must work without `this` being the cosmos
  // provider.
  Object.assign(window, { getOfflineSigner, getOfflineSignerAuto, getOfflineSignerOnlyAmino })
}

const offerWebln = (wallet: SiteWallet) =>
  Object.assign(window, {
    webln: createWeblnProvider(wallet.openScope<WeblnEvent>(IInjectedProviderNames.webln)),
  })

const offerConflux = (wallet: SiteWallet) =>
  Object.assign(window, {
    conflux: createConfluxProvider(wallet.openScope<ConfluxEvent>(IInjectedProviderNames.conflux)),
  })

const offerTron = (wallet: SiteWallet) => {
  const scope = wallet.openScope<TronEvent>(IInjectedProviderNames.tron)
  // On phones, today's usual adapter for sites hears of no change.
  const isPhone = /Android|iPhone|iPad/.test(navigator.userAgent)
  // Undefined elsewhere, and createTronLink then skips the reload. On a phone the page loads anew
  // only when a known account gives way to another or to none; going from no account to a first
  // one doesn't do it.
  const reload = isPhone ? () => window.location.reload() : undefined
  const load = () => loadLibrary('tron')
  const { findTronWeb, tronLink, tron } = createTronLink({ ...scope, load, reload })
  Object.assign(window, { tronLink, tron })
  // The property has to stay configurable, or the setter below could not redefine it: redefining a
  // fixed property throws.
  const define = (property: PropertyDescriptor) =>
    Object.defineProperty(window, 'tronWeb', { configurable: true, ...property })
  // Reading window.tronWeb is what starts the load. The first read gives undefined, and later ones
  // give the library once it is ready. When a site assigns its own, the setter replaces this pair
  // by a plain writable value, so reads no longer reach findTronWeb and further assignments are
  // ordinary writes.
  define({
    get: findTronWeb,
    // Some sites bring the library along.
    set: (value: unknown) => define({ value, writable: true, enumerable: true }),
  })
}

const offerAlephium = (wallet: SiteWallet) => {
  const scope = wallet.openScope<AlephiumEvent>(IInjectedProviderNames.alephium)
  // The library is asked for only when the wallet calls load, not while the page is being set up.
  const alephium = createAlephiumWallet({ ...scope, load: () => loadLibrary('alephium') })
  Object.assign(window, { alephiumProviders: { alephium } })
}

/**
 * Sites write `new NEOLineN3.Init()`. Since Init returns an object, `new` yields that one shared
 * provider every time.
 */
const offerNeo = (wallet: SiteWallet) =>
  Object.assign(window, {
    NEOLineN3: createNeoProvider(wallet.openScope<NeoEvent>(IInjectedProviderNames.neo)),
  })

const offerNostr = (wallet: SiteWallet) =>
  Object.assign(window, {
    nostr: createNostrProvider(wallet.openScope<NostrEvent>(IInjectedProviderNames.nostr)),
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
  offerConflux,
  offerTron,
  offerAlephium,
  offerNeo,
  offerNostr,
]
