import { NavigationContainer } from '@kit/routes/NavigationContainer'
import { FullWindowOverlayContainer } from './Container/FullWindowOverlayContainer'
import { GlobalJotaiReady } from './GlobalJotaiReady'
import { ThemeProvider } from './ThemeProvider'

/** The whole app on the screen. */
export const KitProvider = () => (
  <GlobalJotaiReady>
    <ThemeProvider>
      <NavigationContainer>
        <FullWindowOverlayContainer />
      </NavigationContainer>
    </ThemeProvider>
  </GlobalJotaiReady>
)
