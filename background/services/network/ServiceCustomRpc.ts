import type { CustomRpcEndpointStatus } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { isAnsweredByPage } from '@shared/endpoints/endpoints'
import { UnknownBalanceError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs, setTimeoutPromised, wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { CustomRpcInfo } from '../../dbs/simple/entities/SimpleDbEntityCustomRpc'
import { buildCustomNetwork } from './customNetworks/buildCustomNetwork'
import type { CustomNetworkInput } from './customNetworks/buildCustomNetwork'
import { builtInRpcs } from './customNetworks/builtInRpcs'
import { listCustomRpcNetworks } from './customNetworks/listCustomRpcNetworks'
import { nameKnownNetwork } from './customNetworks/nameKnownNetwork'
import { getChainIdOfNode, probeNode } from './customNetworks/probeNode'
import { renewServerNetworks } from './customNetworks/renewServerNetworks'
import { saveNativeToken } from './customNetworks/saveNativeToken'
import type { NativeToken } from './customNetworks/saveNativeToken'
import { searchChainList } from './customNetworks/searchChainList'
import { buildSyncItems, writeWithCloudSync } from '../cloudSync/writeWithCloudSync'

type ChangeOptions = {
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
  skipEventEmit?: boolean
}

const serverListMaxAge = getTimeDurationMs({ hour: 1 })

/** Networks beside the preset ones, and the user's own nodes. */
export class ServiceCustomRpc extends ServiceBase {
  /** The device host stands in for the wallet server, and says which preset networks there are. */
  isLocalStart = isAnsweredByPage
  private readonly semaphore = new Semaphore()
  private runningFetch: Promise<ServerNetwork[]> | undefined

  buildCustomRpcSyncItems({
    customRpcItems,
    isDeleted,
  }: {
    customRpcItems: CustomRpcInfo[]
    isDeleted: boolean
  }): Promise<DBCloudSyncItem[]> {
    return buildSyncItems({ ...this.customRpcSync, dbRecords: customRpcItems, isDeleted })
  }

  buildCustomNetworkSyncItems({
    customNetworks,
    isDeleted,
  }: {
    customNetworks: ServerNetwork[]
    isDeleted: boolean
  }): Promise<DBCloudSyncItem[]> {
    return buildSyncItems({ ...this.customNetworkSync, dbRecords: customNetworks, isDeleted })
  }

  @backgroundMethod()
  async addCustomRpc({
    customRpc,
    skipSaveLocalSyncItem,
  }: ChangeOptions & { customRpc: CustomRpcInfo }): Promise<void> {
    await writeWithCloudSync({
      ...this.customRpcSync,
      dbRecords: [customRpc],
      isDeleted: false,
      skipSaveLocalSyncItem,
      write: () => this.backgroundApi.simpleDb.customRpc.addCustomRpc({ rpcInfo: customRpc }),
    })
    this.useNewNode()
  }

  @backgroundMethod()
  async deleteCustomRpc({
    customRpc,
    skipSaveLocalSyncItem,
  }: ChangeOptions & { customRpc: CustomRpcInfo }): Promise<void> {
    const { networkId } = customRpc
    await writeWithCloudSync({
      ...this.customRpcSync,
      dbRecords: [customRpc],
      isDeleted: true,
      skipSaveLocalSyncItem,
      write: () => this.backgroundApi.simpleDb.customRpc.deleteCustomRpc(networkId),
    })
    this.backgroundApi.serviceNetwork.clearAllNetworksCache()
    await this.takeSitesAway({ networkId })
  }

  @backgroundMethod()
  async updateCustomRpcEnabledStatus({
    networkId,
    enabled,
    skipSaveLocalSyncItem,
  }: ChangeOptions & { networkId: string; enabled: boolean }): Promise<void> {
    // One that comes with the app can't be turned off: other devices would do it all the same.
    const customRpc = await this.backgroundApi.simpleDb.customRpc.getCustomRpcForNetwork(networkId)
    if (!customRpc) return
    await writeWithCloudSync({
      ...this.customRpcSync,
      dbRecords: [{ ...customRpc, enabled }],
      isDeleted: false,
      skipSaveLocalSyncItem,
      write: () => this.backgroundApi.simpleDb.customRpc.updateCustomRpcEnabledStatus({ networkId, enabled }),
    })
    this.useNewNode()
  }

  /** The user's own, by the name of their network. */
  @backgroundMethod()
  async getAllCustomRpc(): Promise<(CustomRpcInfo & { network: ServerNetwork })[]> {
    const { simpleDb, serviceNetwork } = this.backgroundApi
    const found = await Promise.all(
      (await simpleDb.customRpc.getAllCustomRpc()).map(async (customRpc) => {
        const network = await serviceNetwork.getNetworkSafe({ networkId: customRpc.networkId })
        return network ? [{ ...customRpc, network }] : []
      }),
    )
    return found.flat().toSorted((a, b) => a.network.name.localeCompare(b.network.name))
  }

  /** The user's own. While it is turned off, the one that comes with the app takes its place, where there is one. */
  @backgroundMethod()
  async getCustomRpcForNetwork(networkId: string): Promise<CustomRpcInfo | undefined> {
    const stored = await this.backgroundApi.simpleDb.customRpc.getCustomRpcForNetwork(networkId)
    const rpc = builtInRpcs.get(networkId)
    if (stored?.enabled || !rpc) return stored
    return { networkId, rpc, enabled: true, isCustomNetwork: false }
  }

  /**
   * Whether anybody may be asked about a network: the wallet server, or a node of the user's. Once the user has deleted
   * it, nobody may.
   */
  async checkIsAnswered({ networkId }: { networkId: string }): Promise<boolean> {
    if ((await this.getCustomRpcForNetwork(networkId))?.enabled) return true
    return !(await this.backgroundApi.serviceNetwork.isCustomNetwork({ networkId }))
  }

  /** Whether coins can come in but not go out: only a node of the user's answers for the network, and it tells no balance. */
  @backgroundMethod()
  async checkIsReceiveOnly({ networkId }: { networkId: string }): Promise<boolean> {
    if (!(await this.backgroundApi.serviceNetwork.isCustomNetwork({ networkId }))) return false
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.getRpcClient().then(
      () => false,
      (error: unknown) => error instanceof UnknownBalanceError,
    )
  }

  /** Whether a payment waits that only the user's node knows of: without the node, nobody sends or follows it. */
  @backgroundMethod()
  async checkHasWaitingPayment({ networkId }: { networkId: string }): Promise<boolean> {
    const { serviceJournal, serviceNetwork, simpleDb } = this.backgroundApi
    const findWaiting = async () =>
      (await simpleDb.localHistory.getLocalPendingHistoryByNetwork({ networkId })).pendingTxs
    const waiting = await findWaiting()
    if (waiting.length === 0 || !(await serviceNetwork.isCustomNetwork({ networkId }))) return false
    const accounts = waiting.map(({ decodedTx: { owner: accountAddress, xpub } }) => ({
      networkId,
      accountAddress,
      xpub,
    }))
    // What has just gone through is noted only some seconds later, or never without the node. A silent one holds nobody up.
    const look = serviceJournal.look({ accounts, toldTxs: [] })
    await Promise.race([look, wait(getTimeDurationMs({ seconds: 1 }))])
    return (await findWaiting()).length > 0
  }

  /** For which the user can give a node. */
  @backgroundMethod()
  getCustomRpcNetworks(): Promise<ServerNetwork[]> {
    return listCustomRpcNetworks(this.backgroundApi)
  }

  /** Rejects when the node doesn't answer, or belongs to another network. */
  @backgroundMethod()
  async getCustomRpcStatus({
    networkId,
    rpcUrl,
  }: {
    networkId: string
    rpcUrl: string
  }): Promise<CustomRpcEndpointStatus> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.getCustomRpcEndpointStatus({ rpcUrl, validateChainId: true })
  }

  /** Which EVM network a node belongs to, by its own words. */
  @backgroundMethod()
  getChainIdOfNode({ rpcUrl }: { rpcUrl: string }): Promise<number> {
    return getChainIdOfNode({ rpcUrl })
  }

  @backgroundMethod()
  getAllCustomNetworks(): Promise<ServerNetwork[]> {
    return this.backgroundApi.simpleDb.customNetwork.getAllCustomNetworks()
  }

  @backgroundMethod()
  async upsertCustomNetworkInfo({
    networkInfo,
    rpcUrl,
    ...options
  }: ChangeOptions & { networkInfo: ServerNetwork; rpcUrl: string }): Promise<void> {
    const customRpc = { networkId: networkInfo.id, rpc: rpcUrl, enabled: true, isCustomNetwork: true }
    await this.addCustomRpc({ ...options, customRpc })
    await this.saveCustomNetwork({ ...options, networkInfo })
  }

  /** Without its node. */
  async saveCustomNetwork({
    networkInfo,
    ...options
  }: ChangeOptions & { networkInfo: ServerNetwork }): Promise<void> {
    const { simpleDb, serviceNetwork } = this.backgroundApi
    const { id: networkId, symbol } = networkInfo
    await writeWithCloudSync({
      ...this.customNetworkSync,
      dbRecords: [networkInfo],
      isDeleted: false,
      skipSaveLocalSyncItem: options.skipSaveLocalSyncItem,
      write: async () => {
        await saveNativeToken({ simpleDb, networkId, symbol, decimals: 18 })
        await simpleDb.customNetwork.upsertCustomNetwork({ networkInfo })
      },
    })
    serviceNetwork.clearAllNetworksCache()
    this.announceNetworkChange({ ...options, delayMs: 500 })
  }

  /** Stores nothing unless the node answers and is of that chain. */
  @backgroundMethod()
  async upsertCustomNetwork({ rpcUrl, ...input }: CustomNetworkInput): Promise<void> {
    const { isEIP1559FeeEnabled } = await probeNode({ rpcUrl, chainId: input.chainId })
    const networkInfo = buildCustomNetwork({ ...nameKnownNetwork(input), isEIP1559FeeEnabled })
    await this.upsertCustomNetworkInfo({ networkInfo, rpcUrl })
  }

  @backgroundMethod()
  async updateCustomNetworkExplorerUrl({
    networkId,
    explorerURL,
  }: {
    networkId: string
    explorerURL: string
  }): Promise<ServerNetwork> {
    const stored = await this.backgroundApi.simpleDb.customNetwork.getCustomNetwork({ networkId })
    if (!stored) throw new Error(`Custom network ${networkId} not found`)
    const rpcUrl = (await this.getCustomRpcForNetwork(networkId))?.rpc
    if (!rpcUrl) throw new Error(`RPC URL not found for network ${networkId}`)
    const networkInfo = { ...stored, explorerURL, updatedAt: Date.now() }
    await this.upsertCustomNetworkInfo({ networkInfo, rpcUrl })
    return networkInfo
  }

  @backgroundMethod()
  async deleteCustomNetwork({
    networkId,
    replaceByServerNetwork,
    ...options
  }: ChangeOptions & {
    networkId: string
    /** The user's node stays as it is. */
    replaceByServerNetwork?: boolean
  }): Promise<void> {
    const { simpleDb, serviceNetwork } = this.backgroundApi
    const customRpc = await this.getCustomRpcForNetwork(networkId)
    if (customRpc && !replaceByServerNetwork) await this.deleteCustomRpc({ ...options, customRpc })
    const customNetwork = await simpleDb.customNetwork.getCustomNetwork({ networkId })
    // In a local start, a preset network can go with the user's node alone.
    if (!customNetwork && !this.isLocalStart) return
    await writeWithCloudSync({
      ...this.customNetworkSync,
      dbRecords: customNetwork ? [customNetwork] : [],
      isDeleted: true,
      skipSaveLocalSyncItem: options.skipSaveLocalSyncItem,
      write: async () => {
        await simpleDb.customNetwork.deleteCustomNetwork({ networkId })
        // The next network of this id may be another chain: by these decimals its tokens would be counted wrongly.
        await simpleDb.localTokens.removeRows([networkId])
      },
    })
    serviceNetwork.clearAllNetworksCache()
    await this.takeSitesAway({ networkId })
    this.announceNetworkChange({ ...options, delayMs: 300 })
  }

  /** What is stored, at once. An old list is renewed behind the caller's back. */
  @backgroundMethod()
  async getServerNetworks(): Promise<ServerNetwork[]> {
    const { wallet } = defaultLogger.account
    try {
      return await this.semaphore.runExclusive(async () => {
        const { networks, lastFetchTime } =
          await this.backgroundApi.simpleDb.serverNetwork.getAllServerNetworks()
        if (!checkIsRecent(lastFetchTime, serverListMaxAge)) {
          this.fetchNetworkFromServer().catch((error: unknown) => wallet.getServerNetworksError(error))
        }
        wallet.getServerNetworks(networks)
        return networks
      })
    } catch (error) {
      wallet.getServerNetworksError(error)
      return []
    }
  }

  /** Callers that come meanwhile share the fetch that is on its way. */
  @backgroundMethod()
  fetchNetworkFromServer(): Promise<ServerNetwork[]> {
    this.runningFetch ??= renewServerNetworks(this.backgroundApi).finally(() => {
      this.runningFetch = undefined
    })
    return this.runningFetch
  }

  @backgroundMethod()
  async searchCustomNetworkByChainList({
    chainId,
  }: {
    chainId: number | string
  }): Promise<ServerNetwork | null> {
    const search = { chainId: Number(chainId), backgroundApi: this.backgroundApi }
    return (await searchChainList(search).catch(() => undefined)) ?? null
  }

  /** Never fails: the caller looks the token up next, and says what is missing. */
  @backgroundMethod()
  async ensurePresetCustomNetworkNativeToken(token: NativeToken): Promise<void> {
    const { simpleDb } = this.backgroundApi
    await runAndLogFailure('A native token could not be stored', async () => {
      const query = { networkId: token.networkId, tokenIdOnNetworkList: [''] }
      const known = await simpleDb.localTokens.getTokens(query)
      if (known.length === 0) await saveNativeToken({ ...token, simpleDb })
    })
  }

  /** Payments that rested without a node go on. Otherwise they would go out only when somebody opens their history. */
  private useNewNode(): void {
    this.backgroundApi.serviceNetwork.clearAllNetworksCache()
    this.backgroundApi.serviceJournal.follow()
  }

  /** From a deleted network: what the user signs there would go nowhere. */
  private takeSitesAway({ networkId }: { networkId: string }): Promise<void> {
    return runAndLogFailure('Sites could not leave a deleted network', () =>
      this.backgroundApi.serviceDApp.leaveNetwork({ networkId }),
    )
  }

  /** Selectors load their networks again. The delay lets the caller finish first. */
  private announceNetworkChange({ skipEventEmit, delayMs }: ChangeOptions & { delayMs: number }): void {
    void setTimeoutPromised(() => {
      this.backgroundApi.serviceNetwork.clearNetworkVaultSettingsCache()
      if (!skipEventEmit) appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)
    }, delayMs)
  }

  private get customRpcSync() {
    const { backgroundApi } = this
    return { backgroundApi, manager: backgroundApi.serviceVudadCloudSync.syncManagers.customRpc }
  }

  private get customNetworkSync() {
    const { backgroundApi } = this
    return { backgroundApi, manager: backgroundApi.serviceVudadCloudSync.syncManagers.customNetwork }
  }
}
