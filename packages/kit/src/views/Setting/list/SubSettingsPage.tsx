import { Page } from '@components/index'
import type { SettingsSectionConfig } from '../sections/SettingsSectionConfig'
import { SettingsRowView } from './SettingsRowView'

type SubSettingsPageProps = {
  name?: string
  /** Until the section is known, which tells its own in the language of now. */
  title: string
  settingsConfig: readonly SettingsSectionConfig[]
}

/** The rows of one section. */
export function SubSettingsPage({ name, title, settingsConfig }: SubSettingsPageProps) {
  const section = settingsConfig.find((candidate) => candidate.name === name)
  return (
    <Page scrollEnabled>
      <Page.Header title={section?.title ?? title} />
      <Page.Body py="$2">
        {section?.Body && <section.Body />}
        {section?.rows.map((row) => (
          // Titles change with the language, and the row that was pressed has to keep the focus.
          <SettingsRowView key={row.icon} row={row} />
        ))}
      </Page.Body>
    </Page>
  )
}
