import { page, type PageTable } from '@kit/routes/pageTable'
import { framedPage } from '@kit/views/AddWallet/framedPage'
import {
  ECloudBackupRoutes,
  EOnboardingPages,
  EOnboardingPagesV2,
  type CloudBackupParamList,
  type OnboardingPagesParamList,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'

/** Backups under a password of their own. */
export const backupPages = {
  [EOnboardingPagesV2.ICloudBackup]: framedPage(() => import('./ICloudBackup')),
  [EOnboardingPagesV2.ICloudBackupDetails]: framedPage(() => import('./ICloudBackupDetails')),
} satisfies PageTable<OnboardingPagesV2ParamList>

/** Those that the app makes by itself, under the app password. */
export const cloudBackupPages = {
  [ECloudBackupRoutes.CloudBackupHome]: page(() => import('./CloudBackupHome')),
  [ECloudBackupRoutes.CloudBackupList]: page(() => import('./CloudBackupList')),
  [ECloudBackupRoutes.CloudBackupDetail]: page(() => import('./CloudBackupDetail')),
} satisfies PageTable<CloudBackupParamList>

export const importBackupPages = {
  [EOnboardingPages.ImportCloudBackup]: page(() => import('./ImportCloudBackup')),
} satisfies PageTable<OnboardingPagesParamList>
