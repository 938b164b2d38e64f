import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'

/** Names of account numbers are shared among the wallets of one seed, also while the cloud sync is off. */
export const canSyncWithoutServer = (dataType: EVudadCloudSyncDataType): boolean =>
  dataType === EVudadCloudSyncDataType.IndexedAccount
