/*
 * Gives the search tab a stack of its own, with the search page first, under the tab's route name,
 * and the basic settings pages after it.
 */
import { memo } from 'react'
import { TabSubStackNavigator } from '@components/index'
import { BasicModalSettingStack } from '@kit/routes/modals/BasicModalSettingStack'
import { SearchViewPage } from './SearchViewPage'

export const SubSearchSettings = memo(function SubSearchSettings({ route }: { route: { name: string } }) {
  return (
    <TabSubStackNavigator
      config={[{ name: route.name, component: SearchViewPage }, ...BasicModalSettingStack]}
    />
  )
})
