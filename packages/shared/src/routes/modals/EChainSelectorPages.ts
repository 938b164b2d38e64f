/*
 * Types the pages that choose a network, add or edit a custom one, and manage the set for all
 * networks. Results go back to the opener through callbacks in the route parameters, apart from
 * the account selector's page, which is told a slot and a scene instead.
 */
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export enum EChainSelectorPages {
  AccountChainSelector = 'AccountChainSelector',
  ChainSelector = 'ChainSelector',
  AddCustomNetwork = 'AddCustomNetwork',
  AllNetworksManager = 'AllNetworksManager',
}

/**
 * The whole object may be left out, so the page must do without any of its fields, `onSelect`
 * included.
 */
export type ChainSelectorParams =
  | {
      title?: string
      /** Offered in this order; all networks when none are named. */
      networkIds?: string[]
      /** Shown as the chosen one. */
      defaultNetworkId?: string
      /** Shown as unavailable. */
      disableNetworkIds?: string[]
      grouped?: boolean
      excludeAllNetworkItem?: boolean
      onSelect?: (network: ServerNetwork) => void
    }
  | undefined

/**
 * Shared by both states below, so the opener gets the network in the same way after adding and
 * after editing.
 */
type OnNetworkSaved = { onSuccess?: (network: ServerNetwork) => void }

/**
 * `state` tells the two shapes apart: once it is checked to be 'edit', TypeScript knows that the
 * network's id and present values are there.
 */
export type AddCustomNetworkParams =
  | ({ state: 'add' } & OnNetworkSaved)
  | ({
      state: 'edit'
      networkId: string
      networkName: string
      rpcUrl: string
      chainId: string
      symbol: string
      blockExplorerUrl?: string
      onDeleteSuccess?: () => void
    } & OnNetworkSaved)

export type ChainSelectorParamList = {
  /** Changes the network of one slot of the account selector. */
  [EChainSelectorPages.AccountChainSelector]: {
    num: number
    sceneName: EAccountSelectorSceneName
    sceneUrl?: string
    networkIds?: string[]
    defaultNetworkId?: string
    editable?: boolean
    recordNetworkHistoryEnabled?: boolean
  }
  [EChainSelectorPages.ChainSelector]: ChainSelectorParams
  [EChainSelectorPages.AddCustomNetwork]: AddCustomNetworkParams
  [EChainSelectorPages.AllNetworksManager]: {
    walletId: string
    indexedAccountId?: string
    accountId?: string
    onNetworksChanged?: () => void | Promise<void>
  }
}
