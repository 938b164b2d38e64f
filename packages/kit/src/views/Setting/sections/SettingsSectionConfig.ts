import type { ComponentType } from 'react'
import type { IconName, TextMatch } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import type { ModalSettingParamList } from '@shared/routes'

export type SettingsRowProps = {
  title: string
  icon: IconName
  /** Where a search has hit the title. */
  titleMatch?: TextMatch
}

/** Draws itself, or leads on when it is pressed. */
export type SettingsRowAction =
  | { Row: ComponentType<SettingsRowProps> }
  | { onPress: (navigation: AppNavigation<ModalSettingParamList>) => unknown }

export type SettingsRow = Pick<SettingsRowProps, 'title' | 'icon'> & SettingsRowAction

/** One area of the settings. */
export type SettingsSectionConfig = {
  /** Names the section's page. */
  name: string
  title: string
  icon: IconName
  rows: readonly SettingsRow[]
  /** Stands in the section's page in place of rows. */
  Body?: ComponentType
}
