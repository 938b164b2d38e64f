import type { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { NotImplemented } from '@shared/errors'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SearchDevice } from '@shared/types/searchDevice'
import type { DatabaseCloudSync, RecordSyncManager } from '../dbs/local/syncItems/RecordSyncManager'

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
 * What built code calls of services that aren't there yet, and nothing else stands in for them: reads answer the
 * honest neutral value, actions throw `NotImplemented`. Whoever builds a service removes it here.
 */
export const notBuilt = {
  /** The hardware SDK's core. */
  CoreSDKLoader: async () => ({
    getDeviceUUID: (features: DeviceFeatures): string => features.kelvra_serial_no ?? '',
  }),
  deviceHelpers: {
    getRawDeviceId: ({ device, features }: { device: SearchDevice; features: DeviceFeatures }): string =>
      features.device_id ?? device.deviceId ?? '',
    getDeviceVersionStr: async ({ features }: { device: SearchDevice; features: DeviceFeatures }) =>
      features.kelvra_firmware_version ?? '',
  },
  serviceAccount: {
    getWalletDeviceParams: async (_args: {
      walletId: string
      hardwareCallContext: EHardwareCallContext
    }): Promise<DeviceParams | undefined> => undefined,
    generateAllHdAndQrWalletsHashAndXfp: async (_args: { password: string }): Promise<void> => {},
    mergeDuplicateHDWallets: async (_args: { password: string }): Promise<void> => {},
  },
  // A changed password finds nothing to move here, nor in the other services below that it asks.
  serviceAddressBook: {
    verifyHashTimestamp: undefined,
    updateHash: async (_newPassword: string): Promise<void> => {},
    finishUpdateHash: async (): Promise<void> => {},
    rollback: async (_oldPassword: string): Promise<void> => {},
  },
  serviceApproval: {},
  serviceCloudBackup: {},
  serviceCloudBackupV2: {},
  serviceContextMenu: {},
  serviceDApp: {},
  serviceDappSide: {},
  serviceDBBackup: {},
  serviceDemo: {},
  serviceDevSetting: {},
  serviceDiscovery: {},
  serviceE2E: {},
  serviceFirmwareUpdate: {},
  serviceHardware: {},
  serviceHardwareUI: {},
  serviceHyperliquid: {},
  serviceHyperliquidExchange: {},
  serviceHyperliquidSubscription: {},
  serviceHyperliquidWallet: {},
  serviceInternalSignAndVerify: {},
  serviceIpTable: {},
  serviceLightning: {},
  serviceLyskaCardMnemonic: {},
  serviceMarket: {},
  serviceMarketV2: {},
  serviceMarketWS: {},
  serviceMasterPassword: {
    updatePasscodeForMasterPassword: async (_args: { oldPasscode: string; newPasscode: string }) => ({
      rollback: async (): Promise<void> => {},
    }),
  },
  serviceNetworkDoctor: {},
  serviceNFT: {},
  serviceNostr: {},
  serviceNotification: {},
  serviceReferralCode: {},
  serviceScanQRCode: {},
  serviceStaking: {},
  serviceSwap: {},
  serviceTransaction: {},
  serviceUniversalSearch: {},
  serviceV4Migration: {
    isAtMigrationPage: async (): Promise<boolean> => false,
    getMigrationPasswordV5: async (): Promise<string | undefined> => undefined,
    updateV4Password: async (_args: { oldPassword: string; newPassword: string }): Promise<void> => {},
  },
  serviceVudad: {},
  serviceVudadCloudSync: {
    ...cloudSync,
    clearCachedSyncCredential: async (): Promise<void> => {},
    startServerSyncFlowSilently: async (_args: { callerName: string }): Promise<void> => {},
  },
  serviceVudadTransfer: {},
  serviceWalletConnect: {},
  serviceWebviewPerp: {},
}
