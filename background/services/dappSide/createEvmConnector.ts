/*
 * Connects the app to a wallet in the same page and gives it the form of an ExternalConnector. The
 * wallet is looked up by its global name or by what it announces, then wrapped in wagmi's injected
 * connector, whose emitter passes changes on to the caller. Connecting and reading accounts go
 * through wagmi, while the chain id, the change of network and other requests go straight to the
 * wallet.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { ConnectorEventMap } from '@wagmi/core'
import type { EIP1193Provider } from 'viem'
import { buildEvmConnectedAddressMap } from './buildEvmConnectedAddressMap'
import type { ExternalConnector } from './ExternalConnector'
import { getPeerName, NetworkNotShared, PeerDisconnected } from './peerErrors'

type PageWallet = EIP1193Provider & {
  request: (request: { method: string; params?: unknown[] }) => Promise<unknown>
}

/**
 * A global of the page can be anything, so its form is checked before use; `request` is the one
 * method that this code calls directly.
 */
const isPageWallet = (value: unknown): value is PageWallet =>
  typeof value === 'object' && value !== null && typeof Reflect.get(value, 'request') === 'function'

/** Those of other programs of the browser announce themselves, or put themselves up under a name. */
async function findPageWallet({
  evmInjected,
  evmEIP6963,
}: ExternalWalletConnectionInfo): Promise<PageWallet | undefined> {
  if (evmInjected) {
    // A global name goes before an announcement: if nothing usable stands under it, the announced
    // wallets aren't searched.
    const found: unknown = Reflect.get(globalThis, evmInjected.global)
    return isPageWallet(found) ? found : undefined
  }
  if (!evmEIP6963) throw new KelvraLocalError('connector is not defined')
  const { createStore } = await import('mipd')
  // Making the store asks wallets to announce themselves, and those that answer at once are in it
  // by the next line. Destroying it afterwards removes its listener.
  const announced = createStore()
  const found = announced.findProvider({ rdns: evmEIP6963.info.rdns })?.provider
  announced.destroy()
  return isPageWallet(found) ? found : undefined
}

/** To a wallet in this page. */
export async function createEvmConnector({
  backgroundApi,
  connectionInfo,
  onChange,
  onDisconnect,
}: {
  backgroundApi: BackgroundApi
  connectionInfo: ExternalWalletConnectionInfo
  onChange: (change: ConnectorEventMap['change']) => void
  onDisconnect: () => void
}): Promise<ExternalConnector> {
  const wallet = await findPageWallet(connectionInfo)
  if (!wallet) throw new PeerDisconnected({ connectionInfo })
  const [{ injected }, { createEmitter }] = await Promise.all([
    import('@wagmi/core'),
    import('@wagmi/core/internal'),
  ])
  const name = getPeerName(connectionInfo)
  const emitter = createEmitter<ConnectorEventMap>(name)
  // The target returns the wallet found above, so wagmi doesn't look for one itself. The single
  // chain only fills wagmi's form; it has no RPC address, as requests go to the wallet.
  const connector = injected({ target: { id: name, name, provider: () => wallet } })({
    emitter,
    providers: [],
    chains: [
      {
        id: 1,
        name: '',
        nativeCurrency: { name: '', symbol: '', decimals: 18 },
        rpcUrls: { default: { http: [] } },
      },
    ],
  })
  // Attached before the first connect, so that a change during it reaches the caller.
  emitter.on('change', onChange)
  emitter.on('disconnect', onDisconnect)

  // Unsupported networks concern only the act of connecting, so they are kept apart from
  // accountInfo, which readShared returns alone.
  const describe = async (shared: { accounts: readonly string[]; chainId: number }) => {
    const { notSupportedNetworkIds, ...found } = await buildEvmConnectedAddressMap({
      ...shared,
      backgroundApi,
    })
    return { connectionInfo, notSupportedNetworkIds, accountInfo: { ...found, name } }
  }
  // The wallet answers in hex, which Number reads as well: 0x38 gives 56.
  const readChainId = async () => Number(await wallet.request({ method: 'eth_chainId' }))
  // Reconnecting takes up the accounts already shared without asking the user. The connect method
  // below leaves the flag out, so there the wallet may ask.
  await connector.connect({ isReconnecting: true })

  return {
    connectionInfo,
    connect: async () => describe(await connector.connect()),
    readShared: async () => {
      const [accounts, chainId] = await Promise.all([connector.getAccounts(), readChainId()])
      return (await describe({ accounts, chainId })).accountInfo
    },
    getAddresses: async () => {
      const addresses = await connector.getAccounts()
      // An empty list means that the wallet shares nothing with this page any more, which counts
      // as disconnected.
      if (addresses.length === 0) throw new PeerDisconnected({ connectionInfo })
      return [...addresses]
    },
    enterNetwork: async ({ networkId }) => {
      const chainId = Number(networkHelpers.getNetworkChainId({ networkId }))
      if ((await readChainId()) === chainId) return
      // The method takes the id in hex: 137 becomes 0x89.
      const params = [{ chainId: `0x${chainId.toString(16)}` }]
      await wallet.request({ method: 'wallet_switchEthereumChain', params }).catch((error: unknown) => error)
      // Whatever it answered: on another network, it would pay with other coins.
      if ((await readChainId()) === chainId) return
      const network = await backgroundApi.serviceNetwork.getNetwork({ networkId })
      throw new NetworkNotShared(network)
    },
    request: ({ method, params }) => wallet.request({ method, params }),
    disconnect: async () => {
      // Taken off first, so that an ending which this app asked for isn't reported back to it as a
      // change or a loss.
      emitter.off('change', onChange)
      emitter.off('disconnect', onDisconnect)
      await connector.disconnect()
    },
  }
}
