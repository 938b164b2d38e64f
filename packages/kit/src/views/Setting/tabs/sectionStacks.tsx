import { memo } from 'react'
import { TabSubStackNavigator, type PageComponent } from '@components/index'
import { BasicModalSettingStack } from '@kit/routes/modals/BasicModalSettingStack'
import { SearchViewPage } from './SearchViewPage'
import { SectionPage } from './SectionPage'

/** What a row opens lies over its section, beside the bar. */
const createSectionStack = (firstPage: PageComponent) =>
  memo(({ route }: { route: { name: string } }) => (
    <TabSubStackNavigator config={[{ name: route.name, component: firstPage }, ...BasicModalSettingStack]} />
  ))

export const SubSettings = createSectionStack(SectionPage)
export const SubSearchSettings = createSectionStack(SearchViewPage)
