import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SubSettingsPage } from '../list/SubSettingsPage'
import { useConfigContext } from '../sections/ConfigContext'

/** The first page of the section that its route is named after. */
export function SectionPage() {
  const { name } = useAppRoute()
  const { settingsConfig } = useConfigContext()
  const title = settingsConfig.find((section) => section.name === name)?.title ?? ''
  return <SubSettingsPage name={name} title={title} settingsConfig={settingsConfig} />
}
