/*
 * Serves the list of networks, and the vault settings of their chains, to the other background
 * services. One memoized load feeds the queries by filter, id and impl, which narrow the same list
 * and keep its order. A second memoized step pairs each network of that list with its settings, so
 * it depends on the first and has to be cleared with it. Lookups of a single network go through
 * `findNetwork`, which can reach beyond the list.
 */
import { getVaultSettings } from '@chains/registry'
import { KelvraLocalError } from '@shared/errors'
import { createPerf } from '@shared/helpers/createPerf'
import { EPerformanceTimerLogNames } from '@shared/helpers/EPerformanceTimerLogNames'
import { memoize } from '@shared/helpers/memoize'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { builtInRpcs } from './customNetworks/builtInRpcs'
import { filterNetworks } from './networkList/filterNetworks'
import type { NetworkFilter } from './networkList/filterNetworks'
import { findNetwork } from './networkList/findNetwork'
import type { NetworkQuery } from './networkList/findNetwork'
import { getImplContainsMultipleNetworks } from './networkList/getImplContainsMultipleNetworks'
import { loadNetworkList } from './networkList/loadNetworkList'

export type OfNetwork = { networkId: string }
export type Networks = { networks: ServerNetwork[] }
export type NetworkWithSettings = { network: ServerNetwork; vaultSetting: VaultSettings }

/** The networks that the wallet offers. Those that it only knows are found by `getNetwork` alone. */
export class ServiceNetworkListBase extends ServiceBase {
  /**
   * The arrow function reads backgroundApi when the list is first asked for, not while the service
   * is being constructed.
   */
  private readonly getNetworkList = memoize(() => loadNetworkList(this.backgroundApi))

  /**
   * Holds networks taken from `getNetworkList`. If only that cache were cleared, the pairs here
   * would still show the old list.
   */
  protected readonly _getNetworkVaultSettings = memoize(async (): Promise<NetworkWithSettings[]> => {
    const { networks } = await this.getNetworkList()
    // The pairs keep the order of the list. If the settings of one network fail to load, the whole
    // call fails.
    return Promise.all(
      networks.map(async (network) => ({
        network,
        vaultSetting: await getVaultSettings({ networkId: network.id }),
      })),
    )
  })

  @backgroundMethod()
  async getAllNetworks({
    clearCache,
    ...filter
  }: NetworkFilter & { clearCache?: boolean } = {}): Promise<Networks> {
    const perf = createPerf({ name: EPerformanceTimerLogNames.serviceNetwork__getAllNetworksWithCache })
    // This has to come before the read, or the caller who asked for fresh data would still get the
    // old list.
    if (clearCache) this.clearAllNetworksCache()
    perf.markStart('getAllNetworksWithCache')
    const { networks } = await this.getNetworkList()
    perf.markEnd('getAllNetworksWithCache')
    perf.done()
    // Filtering happens after the cache, so calls with different filters share one loaded list.
    // That is why clearCache is split off from the filter above.
    return { networks: filterNetworks({ networks, filter }) }
  }

  @backgroundMethod()
  async getAllNetworkIds(): Promise<{ networkIds: string[] }> {
    const { networks } = await this.getNetworkList()
    return { networkIds: networks.map(({ id }) => id) }
  }

  @backgroundMethod()
  async getNetwork(query: NetworkQuery): Promise<ServerNetwork> {
    const network = await this.getNetworkSafe(query)
    if (network) return network
    // A query may give only one of the two, and the empty defaults keep the word "undefined" out
    // of the message.
    const { networkId = '', code = '' } = query
    throw new KelvraLocalError(`getNetwork ERROR: Network not found: ${networkId} ${code}`)
  }

  @backgroundMethod()
  getNetworkSafe(query: NetworkQuery): Promise<ServerNetwork | undefined> {
    // Gets the function and not its result, so the list is loaded only if the search calls for it.
    return findNetwork({ query, getNetworkList: this.getNetworkList })
  }

  @backgroundMethod()
  async containsNetwork({ networkId }: OfNetwork): Promise<boolean> {
    // Asks the offered list alone, so this can be false for a network that `getNetwork` still
    // finds.
    return (await this.getNetworksByIds({ networkIds: [networkId] })).networks.length > 0
  }

  /** In the order of the network list. */
  @backgroundMethod()
  async getNetworksByIds({ networkIds }: { networkIds: string[] }): Promise<Networks> {
    const { networks } = await this.getNetworkList()
    // Ids that aren't in the list are dropped without an error, and a repeated id gives its
    // network once: asking for a, x, a returns just a if x is unknown.
    const wanted = new Set(networkIds)
    return { networks: networks.filter(({ id }) => wanted.has(id)) }
  }

  @backgroundMethod()
  async getNetworksByImpls({ impls }: { impls: string[] }): Promise<Networks> {
    const { networks } = await this.getNetworkList()
    return { networks: networks.filter(({ impl }) => impls.includes(impl)) }
  }

  @backgroundMethod()
  async getNetworkIdsByImpls(query: { impls: string[] }): Promise<{ networkIds: string[] }> {
    const { networks } = await this.getNetworksByImpls(query)
    return { networkIds: networks.map(({ id }) => id) }
  }

  @backgroundMethod()
  async getImplContainsMultipleNetworks(): Promise<Record<string, ServerNetwork[]>> {
    // The bare name is the imported function, not this method, so nothing calls itself here.
    return getImplContainsMultipleNetworks()
  }

  /**
   * Whether a node answers for the network in place of the wallet server. So it is with one that the wallet doesn't know:
   * the user may have deleted it, and the server would learn of it now.
   */
  @backgroundMethod()
  async isCustomNetwork({ networkId }: OfNetwork): Promise<boolean> {
    const network = await this.getNetworkSafe({ networkId })
    // Only an explicit false in backendIndex counts. A network that lacks the field is left to the
    // server, unless one of the other conditions holds.
    return (
      !network ||
      Boolean(network.isCustomNetwork) ||
      network.backendIndex === false ||
      builtInRpcs.has(networkId)
    )
  }

  @backgroundMethod()
  getVaultSettings({ networkId }: OfNetwork): Promise<VaultSettings> {
    return getVaultSettings({ networkId })
  }

  @backgroundMethod()
  async updateRecentNetwork({ networkId }: OfNetwork): Promise<void> {
    await this.backgroundApi.simpleDb.recentNetworks.updateRecentNetwork({ networkId })
  }

  /** After each change of the networks that the wallet knows. */
  @backgroundMethod()
  clearAllNetworksCache(): void {
    // Both go together, because the settings cache was built from the networks of the first.
    this.getNetworkList.clear()
    this._getNetworkVaultSettings.clear()
  }

  @backgroundMethod()
  clearNetworkVaultSettingsCache(): void {
    // The list itself stays, so the next call pairs the same networks with settings that are asked
    // for again.
    this._getNetworkVaultSettings.clear()
  }
}
