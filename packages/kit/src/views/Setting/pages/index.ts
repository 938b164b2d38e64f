/*
 * Ties settings routes to loaders for their screens, with dynamic imports keeping the screens'
 * code out of this module. One table holds the screens that rows open, and the second adds the
 * settings list and its sub-page to them. Developer routes go through a helper that picks their
 * page by name. `satisfies` checks both tables against the route parameters and still keeps their
 * own inferred types.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import type { DeveloperPage } from './developerPages'

/**
 * `DeveloperPage` is a type-only import, which leaves nothing behind at run time, so
 * developerPages is loaded by the `import()` in this loader and not before.
 */
const developerPage = (name: DeveloperPage) =>
  page(async () => (await import('./developerPages')).getDeveloperPage(name))

/** What a row of the settings opens. On wide windows it lies over the row's section, beside the bar. */
export const settingRowPages = {
  [EModalSettingRoutes.SettingCurrencyModal]: page(() => import('./SettingCurrencyModal')),
  [EModalSettingRoutes.SettingClearAppCache]: page(() => import('./SettingClearAppCache')),
  [EModalSettingRoutes.SettingAccountDerivationModal]: page(() => import('./SettingAccountDerivationModal')),
  [EModalSettingRoutes.SettingAppAutoLockModal]: page(() => import('./SettingAppAutoLockModal')),
  [EModalSettingRoutes.SettingProtectModal]: page(() => import('./SettingProtectModal')),
  [EModalSettingRoutes.SettingSignatureRecordModal]: page(() => import('./SignatureRecord')),
  [EModalSettingRoutes.SettingSpendUTXOModal]: page(() => import('./SpendUTXO')),
  [EModalSettingRoutes.SettingCustomRPC]: page(() => import('./CustomRPC')),
  [EModalSettingRoutes.SettingCustomNetwork]: page(() => import('./SettingCustomNetwork')),
  [EModalSettingRoutes.SettingExportCustomNetworkConfig]: page(
    () => import('./ExportCustomNetworkConfigPage'),
  ),
  [EModalSettingRoutes.SettingAlignPrimaryAccount]: page(() => import('./AlignPrimaryAccount')),
  [EModalSettingRoutes.SettingPerpUserConfig]: page(() => import('./SettingPerpUserConfig')),
  [EModalSettingRoutes.SettingNotifications]: page(() => import('./SettingNotifications')),
  [EModalSettingRoutes.SettingManageAccountActivity]: page(() => import('./ManageAccountActivity')),
  [EModalSettingRoutes.SettingDevFirmwareUpdateModal]: developerPage('firmwareUpdate'),
  [EModalSettingRoutes.SettingDevV4MigrationModal]: developerPage('v4Migration'),
  [EModalSettingRoutes.SettingDevAppUpdateModal]: developerPage('appUpdate'),
  [EModalSettingRoutes.SettingDevPerpGalleryModal]: developerPage('perpGallery'),
  [EModalSettingRoutes.SettingDevCryptoGalleryModal]: developerPage('cryptoGallery'),
  [EModalSettingRoutes.SettingDevCloudBackupGalleryModal]: developerPage('cloudBackupGallery'),
} satisfies PageTable<ModalSettingParamList>

/**
 * A page added to `settingRowPages` turns up here through the spread. The spread comes last, so
 * its entry would win if a route stood in both.
 */
export const settingPages = {
  [EModalSettingRoutes.SettingListModal]: page(() => import('./SettingTab'), { rewrite: '/' }),
  [EModalSettingRoutes.SettingListSubModal]: page(() => import('./SettingListSubModal')),
  ...settingRowPages,
} satisfies PageTable<ModalSettingParamList>
