/*
 * Gives a section's tab its own stack. SectionPage is registered under the tab's route name,
 * because it finds its section by that name.
 */
import { memo } from 'react'
import { TabSubStackNavigator } from '@components/index'
import { BasicModalSettingStack } from '@kit/routes/modals/BasicModalSettingStack'
import { SectionPage } from './SectionPage'

/** A section with the pages behind its rows. */
export const SubSettings = memo(function SubSettings({ route }: { route: { name: string } }) {
  return (
    <TabSubStackNavigator
      config={[{ name: route.name, component: SectionPage }, ...BasicModalSettingStack]}
    />
  )
})
