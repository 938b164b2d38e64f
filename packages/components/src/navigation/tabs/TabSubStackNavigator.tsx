import { makeHeaderScreenOptions } from '../../header/makeHeaderScreenOptions'
import { pageOptionsOf } from '../pageOptionsOf'
import type { ModalFlowNavigatorConfig } from '../routeConfigs'
import { PageStack } from '../stack/PageStack'
import { useTitles } from '../useTitles'

const screenOptions = makeHeaderScreenOptions()

/** The pages of one tab. */
export function TabSubStackNavigator({ config }: { config: readonly ModalFlowNavigatorConfig[] }) {
  const toTitle = useTitles()
  return (
    <PageStack.Navigator screenOptions={screenOptions}>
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
