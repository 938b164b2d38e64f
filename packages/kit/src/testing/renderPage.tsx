import { render } from '@testing-library/react'
import type { ComponentType } from 'react'
import { RawIntlProvider } from 'react-intl'
import { NavigationContainer, RootStackNavigator } from '@components/index'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appLocale } from '@shared/locale/appLocale'
import { ERootRoutes } from '@shared/routes'

/** A page as the app's only one. */
export const renderPage = (component: ComponentType) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <JotaiContextRootProviders />
      <NavigationContainer>
        <RootStackNavigator config={[{ name: ERootRoutes.Main, component, initialRoute: true }]} />
      </NavigationContainer>
    </RawIntlProvider>,
  )
