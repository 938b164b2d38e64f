import { NotImplemented } from '@shared/errors'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { VudadServerUserInfo } from '@shared/types/member'
import type {
  CloudSyncCredential,
  DatabaseCloudSync,
  RecordSyncManager,
} from '../dbs/local/syncItems/RecordSyncManager'

/** Nothing is synced: there are no items, and records are created without any. */
const noSyncManager: RecordSyncManager<unknown> = {
  getSyncCredential: async () => undefined,
  buildSyncItemByDBQuery: async () => undefined,
  buildSyncTargetByDBQuery: async () => undefined,
  buildSyncKeyAndPayload: async () => ({}),
  buildExistingSyncItemsInfo: async () => ({
    existingSyncItemsInfo: {},
    existingSyncItems: [],
    newSyncItems: [],
  }),
  txWithSyncFlowOfDBRecordCreating: ({ tx, runDbTxFn }) => runDbTxFn({ tx }),
}

const cloudSync: DatabaseCloudSync = {
  syncManagers: { wallet: noSyncManager, account: noSyncManager, indexedAccount: noSyncManager },
  apiUploadItems: async () => {
    throw new NotImplemented()
  },
}

/**
 * What built code calls of what isn't there yet, and nothing else stands in for it: reads answer the honest neutral
 * value, actions throw `NotImplemented`. Whoever builds it removes it here.
 */
export const notBuilt = {
  /** Where the accounts of the previous version belong. */
  v4CoinTypeToNetworkId: {} as Record<string, string | undefined>,
}

/** The services among it, which others reach as if they were built. */
export const notBuiltServices = {
  serviceCloudBackup: {
    requestAutoBackup: async (): Promise<void> => {},
  },
  serviceDBBackup: {
    backupDatabaseDaily: async (): Promise<void> => {},
    removeBackupHDWallet: async (_args: { walletId: string }): Promise<void> => {},
    removeBackupImportedAccount: async (_args: { accountId: string }): Promise<void> => {},
  },
  // A changed password finds nothing to move here, nor in the service of the previous version.
  serviceMasterPassword: {
    clearLocalMasterPassword: async (): Promise<void> => {},
    updatePasscodeForMasterPassword: async (_args: { oldPasscode: string; newPasscode: string }) => ({
      rollback: async (): Promise<void> => {},
    }),
  },
  // No wallet is bound to who invited its owner, and the user invites nobody.
  serviceReferralCode: {
    updateMyReferralCode: async (_code: string): Promise<void> => {},
    getMyReferralCode: async (): Promise<string | undefined> => undefined,
    getSummaryInfo: async (): Promise<{ inviteCode?: string }> => ({}),
    checkAndUpdateReferralCode: async (_args: {
      accountId: string
    }): Promise<{ address: string; networkId: string } | undefined> => undefined,
    checkWalletIsBoundReferralCode: async (_args: { address: string; networkId: string }): Promise<boolean> =>
      false,
    bindPerpsWallet: async (_args: {
      action: Record<string, unknown>
      nonce: number
      signature: unknown
      referenceAddress: string
      signerAddress: string
    }): Promise<void> => {
      throw new NotImplemented()
    },
  },
  serviceV4Migration: {
    isAtMigrationPage: async (): Promise<boolean> => false,
    getMigrationPasswordV5: async (): Promise<string | undefined> => undefined,
    updateV4Password: async (_args: { oldPassword: string; newPassword: string }): Promise<void> => {},
  },
  serviceVudadCloudSync: {
    ...cloudSync,
    syncManagers: {
      ...cloudSync.syncManagers,
      addressBook: noSyncManager,
      browserBookmark: noSyncManager,
      customRpc: noSyncManager,
      customNetwork: noSyncManager,
      marketWatchList: noSyncManager,
    },
    timeNow: async (): Promise<number> => Date.now(),
    getSyncCredentialSafe: async (): Promise<CloudSyncCredential | undefined> => undefined,
    clearCachedSyncCredential: async (): Promise<void> => {},
    getAllLocalSyncItems: async (): Promise<{ items: DBCloudSyncItem[] }> => ({ items: [] }),
    initLocalSyncItemsDBForLegacyIndexedAccount: async (): Promise<void> => {},
    _syncToSceneWithLocalSyncItems: async (_args: {
      items: DBCloudSyncItem[]
      syncCredential: CloudSyncCredential | undefined
      forceSync: boolean
    }): Promise<void> => {},
    showAlertDialogIfServerPasswordNotSet: async (_args: {
      serverUserInfo: VudadServerUserInfo
    }): Promise<void> => {},
    showAlertDialogIfServerPasswordChanged: async (_args: {
      serverUserInfo: VudadServerUserInfo
    }): Promise<void> => {},
    startServerSyncFlowSilently: async (_args: { callerName: string }): Promise<void> => {},
  },
}
