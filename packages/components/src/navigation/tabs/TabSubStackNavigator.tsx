import type { ComponentProps } from 'react'
import { makeHeaderScreenOptions } from '../../header/makeHeaderScreenOptions'
import { pageOptionsOf } from '../pageOptionsOf'
import type { ModalFlowNavigatorConfig } from '../routeConfigs'
import { PageStack } from '../stack/PageStack'
import { useTitles } from '../useTitles'

const screenOptions = makeHeaderScreenOptions()

type TabSubStackNavigatorProps = {
  config: readonly ModalFlowNavigatorConfig[]
  /** Stands around each page. */
  screenLayout?: ComponentProps<typeof PageStack.Navigator>['screenLayout']
}

/** The pages of one tab. */
export function TabSubStackNavigator({ config, screenLayout }: TabSubStackNavigatorProps) {
  const toTitle = useTitles()
  return (
    <PageStack.Navigator screenOptions={screenOptions} screenLayout={screenLayout}>
      {config.map((page) => (
        <PageStack.Screen
          key={page.name}
          name={page.name}
          component={page.component}
          options={pageOptionsOf(page, toTitle(page.translationId))}
        />
      ))}
    </PageStack.Navigator>
  )
}
