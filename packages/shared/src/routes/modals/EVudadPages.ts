import type { SecretHandle } from '../pageSecrets'
import type { EVudadFeatures } from './EVudadFeatures'

/** The pages of the membership. */
export enum EVudadPages {
  VudadDashboard = 'VudadDashboard',
  VudadDeviceLimit = 'VudadDeviceLimit',
  VudadCloudSync = 'VudadCloudSync',
  VudadCloudSyncDebug = 'VudadCloudSyncDebug',
  VudadCloudSyncInfo = 'VudadCloudSyncInfo',
  VudadFeatures = 'VudadFeatures',
  VudadDeleteAccount = 'VudadDeleteAccount',
  VudadTransfer = 'VudadTransfer',
  VudadTransferPreview = 'VudadTransferPreview',
  KelvraId = 'KelvraId',
}

export type VudadParamList = {
  [EVudadPages.VudadDashboard]: undefined
  [EVudadPages.VudadDeviceLimit]: undefined
  [EVudadPages.VudadCloudSync]: undefined
  [EVudadPages.VudadCloudSyncDebug]: undefined
  [EVudadPages.VudadCloudSyncInfo]: undefined
  [EVudadPages.VudadFeatures]: { feature?: EVudadFeatures } | undefined
  [EVudadPages.VudadDeleteAccount]: undefined
  /** The pairing code of a scanned link, and the server it names. */
  [EVudadPages.VudadTransfer]: { codeHandle: SecretHandle; server?: string } | undefined
  /** The received wallets as JSON text. */
  [EVudadPages.VudadTransferPreview]: { transferDataHandle: SecretHandle }
  [EVudadPages.KelvraId]: undefined
}
