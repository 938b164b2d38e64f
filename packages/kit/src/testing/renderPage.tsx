/*
 * Renders screens for tests inside the translations and navigation they need, either from a whole
 * route config or from a single component that becomes the initial route.
 */
import { render } from '@testing-library/react'
import type { ComponentProps, ComponentType } from 'react'
import { RawIntlProvider } from 'react-intl'
import { NavigationContainer, RootStackNavigator } from '@components/index'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appLocale } from '@shared/locale/appLocale'
import { ERootRoutes } from '@shared/routes'

/**
 * The root providers stand beside the navigation, not around it, so pages get no React context
 * from them.
 */
export const renderPages = (config: ComponentProps<typeof RootStackNavigator>['config']) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <JotaiContextRootProviders />
      <NavigationContainer>
        <RootStackNavigator config={config} />
      </NavigationContainer>
    </RawIntlProvider>,
  )

/** A page as the app's only one. */
export const renderPage = (component: ComponentType) =>
  renderPages([{ name: ERootRoutes.Main, component, initialRoute: true }])
