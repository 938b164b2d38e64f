/*
 * Types the pages on which accounts are picked, created in batches and exported. The account
 * selector is opened for one slot of a scene, and its flags narrow or widen what it offers. The
 * other pages get ids or database records from their opener.
 */
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'

export enum EAccountManagerStacksRoutes {
  AccountSelectorStack = 'AccountSelectorStack',
  ExportPrivateKeysPage = 'ExportPrivateKeysPage',
  BatchCreateAccountForm = 'BatchCreateAccountForm',
  BatchCreateAccountPreview = 'BatchCreateAccountPreview',
  HardwareHomeScreenModal = 'HardwareHomeScreenModal',
  PageResolveSameWallets = 'PageResolveSameWallets',
}

export type AccountSelectorParams = {
  /** The slot of the scene. */
  num: number
  sceneName: EAccountSelectorSceneName
  sceneUrl?: string
  activeWallet?: DBWallet
  /** Works in terms of the slot's network, or of the one that `linkNetworkId` names. */
  linkNetwork?: boolean
  /**
   * Has a meaning only along with `linkNetwork`; without an id, the slot's own network counts.
   */
  linkNetworkId?: string
  linkNetworkDeriveType?: string
  editable?: boolean
  keepAllOtherAccounts?: boolean
  allowSelectEmptyAccount?: boolean
}

export type AccountManagerStacksParamList = {
  [EAccountManagerStacksRoutes.AccountSelectorStack]: AccountSelectorParams
  /**
   * Neither record is required by the type, so the page has to check which one it was given.
   */
  [EAccountManagerStacksRoutes.ExportPrivateKeysPage]: {
    indexedAccount?: DBIndexedAccount
    account?: DBAccount
    accountName: string
    title: string
    /**
     * One page serves both kinds; `title` comes separately, so the opener must keep the two in
     * step.
     */
    exportType: 'privateKey' | 'publicKey'
  }
  [EAccountManagerStacksRoutes.BatchCreateAccountForm]: { walletId: string; networkId: string }
  [EAccountManagerStacksRoutes.BatchCreateAccountPreview]: {
    walletId: string
    networkId: string
    /**
     * Text, as is `count`: convert before calculating, since '1' + 1 gives '11' and not 2.
     */
    from?: string
    count?: string
  }
  [EAccountManagerStacksRoutes.HardwareHomeScreenModal]: { walletId: string }
  /** Wallets of one phrase or device that stand in the list more than once. */
  [EAccountManagerStacksRoutes.PageResolveSameWallets]: { walletIds: string[] }
}
