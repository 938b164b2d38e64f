import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultNetworkInfo, VaultSettings } from '@shared/types/vaultSettings'
import { getVaultSettings } from '../registry'
import type { VaultBackground, VaultOptions } from './types'

/** What vaults and their keyrings both know: whom they work for, and the facts of the network. */
export class VaultContext {
  readonly backgroundApi: VaultBackground
  readonly networkId: string
  /** Empty on vaults of a chain or a wallet only. */
  readonly accountId: string
  readonly walletId: string

  constructor({ backgroundApi, networkId, accountId, walletId }: VaultOptions) {
    this.backgroundApi = backgroundApi
    this.networkId = networkId
    this.accountId = accountId
    this.walletId = walletId ?? accountHelpers.getWalletIdFromAccountId({ accountId })
  }

  /** What every question to a node begins with. */
  protected get network() {
    const { backgroundApi, networkId } = this
    return { backgroundApi, networkId }
  }

  getNetwork(): Promise<ServerNetwork> {
    return this.backgroundApi.serviceNetwork.getNetwork({ networkId: this.networkId })
  }

  getVaultSettings(): Promise<VaultSettings> {
    return getVaultSettings({ networkId: this.networkId })
  }

  async getNetworkInfo(): Promise<VaultNetworkInfo> {
    const { networkInfo } = await this.getVaultSettings()
    return networkInfo[this.networkId] ?? networkInfo.default
  }

  async getNetworkChainId(): Promise<string> {
    return networkHelpers.getNetworkChainId({ networkId: this.networkId })
  }

  async getNetworkImpl(): Promise<string> {
    return networkHelpers.getNetworkImpl({ networkId: this.networkId })
  }
}
