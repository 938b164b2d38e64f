/*
 * Lists the settings pages that ModalSettingStack spreads in after its own two rows.
 */
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

/**
 * Route and component names differ in places: SettingSpendUTXOModal opens SpendUTXO, and
 * SettingCustomRPC opens CustomRPC. A row added here also reaches ModalSettingStack, so a route
 * listed in both would stand twice in the combined array.
 */
export const BasicModalSettingStack: PageTable<ModalSettingParamList> = [
  { name: EModalSettingRoutes.SettingCurrencyModal, component: pages.Setting.SettingCurrencyModal },
  { name: EModalSettingRoutes.SettingClearAppCache, component: pages.Setting.SettingClearAppCache },
  { name: EModalSettingRoutes.SettingAppAutoLockModal, component: pages.Setting.SettingAppAutoLockModal },
  { name: EModalSettingRoutes.SettingProtectModal, component: pages.Setting.SettingProtectModal },
  { name: EModalSettingRoutes.SettingSpendUTXOModal, component: pages.Setting.SpendUTXO },
  { name: EModalSettingRoutes.SettingCustomRPC, component: pages.Setting.CustomRPC },
  { name: EModalSettingRoutes.SettingCustomNetwork, component: pages.Setting.SettingCustomNetwork },
]
