import { useMedia } from '../style/useMedia'
import type { PageOptions } from './PageOptions'
import type { RootStackNavigatorConfig } from './routeConfigs'
import {
  clearStackNavigatorOptions,
  makeFullScreenOptions,
  makeModalScreenOptions,
  makeOnboardingScreenOptions,
} from './screenOptions'
import { PageStack } from './stack/PageStack'

type RootStackNavigatorProps = {
  config: readonly RootStackNavigatorConfig[]
  screenOptions?: PageOptions
}

type OptionsRequest = { type: RootStackNavigatorConfig['type']; isVerticalLayout: boolean }

function makeTypeOptions({ type, isVerticalLayout }: OptionsRequest): PageOptions | undefined {
  switch (type) {
    case 'modal':
      return makeModalScreenOptions({ isVerticalLayout })
    case 'fullScreen':
    case 'iOSFullScreen':
      return makeFullScreenOptions()
    case 'onboarding':
      return makeOnboardingScreenOptions()
    default:
      return undefined
  }
}

/** The outermost stack: the tabs, and the areas that open over them. */
export function RootStackNavigator({ config, screenOptions }: RootStackNavigatorProps) {
  const { md: isVerticalLayout } = useMedia()
  const areas = config.filter(({ disable }) => !disable)
  const first = areas.find(({ initialRoute }) => initialRoute) ?? areas[0]
  return (
    <PageStack.Navigator
      initialRouteName={first.name}
      screenOptions={{ ...clearStackNavigatorOptions({ bgColor: '$bg' }), ...screenOptions }}
    >
      {areas.map(({ name, component, type, options }) => (
        <PageStack.Screen
          key={name}
          name={name}
          component={component}
          options={{ ...options, ...makeTypeOptions({ type, isVerticalLayout }) }}
        />
      ))}
    </PageStack.Navigator>
  )
}
