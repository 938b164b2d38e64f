import type { EPageType } from '../page/PageTypeContext'
import { ModalFlowNavigator } from './modal/ModalFlowNavigator'
import type { RootModalNavigatorConfig } from './routeConfigs'
import { makeRootModalStackOptions } from './screenOptions'
import { PageStack } from './stack/PageStack'

type RootModalNavigatorProps = {
  config: readonly RootModalNavigatorConfig[]
  pageType?: EPageType
}

const screenOptions = makeRootModalStackOptions()

/** One screen for each modal stack. */
export function RootModalNavigator({ config, pageType }: RootModalNavigatorProps) {
  return (
    <PageStack.Navigator screenOptions={screenOptions}>
      {config.map(({ name, children, onMounted, onUnmounted }) => (
        <PageStack.Screen key={`ROOT-Modal-${name}`} name={name}>
          {() => (
            <ModalFlowNavigator
              config={children}
              name={name}
              pageType={pageType}
              onMounted={onMounted}
              onUnmounted={onUnmounted}
            />
          )}
        </PageStack.Screen>
      ))}
    </PageStack.Navigator>
  )
}
