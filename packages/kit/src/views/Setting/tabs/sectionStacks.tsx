/*
 * Builds the stacks inside the settings tabs, each with its own first page followed by the shared
 * row pages.
 */
import { memo } from 'react'
import { TabSubStackNavigator, type PageComponent } from '@components/index'
import { listPages } from '@kit/routes/pageTable'
import { settingRowPages } from '../pages'
import { SearchViewPage } from './SearchViewPage'
import { SectionPage } from './SectionPage'

/**
 * Listed once when the module loads, so both stacks use the same entries.
 */
const rowPages = listPages(settingRowPages)

/** What a row opens lies over its section, beside the bar. */
const createSectionStack = (firstPage: PageComponent) =>
  memo(({ route }: { route: { name: string } }) => (
    <TabSubStackNavigator config={[{ name: route.name, component: firstPage }, ...rowPages]} />
  ))

/**
 * Created at module level, since a component made during a render would be a new type each time
 * and lose its state.
 */
export const SubSettings = createSectionStack(SectionPage)
export const SubSearchSettings = createSectionStack(SearchViewPage)
