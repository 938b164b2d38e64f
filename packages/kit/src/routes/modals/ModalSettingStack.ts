/*
 * Puts the settings list and its sub page ahead of the rows from BasicModalSettingStack. Only the
 * list has a rewrite, '/', of its own.
 */
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'
import { BasicModalSettingStack } from './BasicModalSettingStack'

export const ModalSettingStack: PageTable<ModalSettingParamList> = [
  { name: EModalSettingRoutes.SettingListModal, component: pages.Setting.SettingTab, rewrite: '/' },
  { name: EModalSettingRoutes.SettingListSubModal, component: pages.Setting.SettingListSubModal },
  ...BasicModalSettingStack,
]
