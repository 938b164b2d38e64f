import { KeyboardProvider } from '@components/index'
import { addWalletPages } from '@kit/views/AddWallet/pages'
import { EOnboardingPagesV2 } from '@shared/routes'
import { Container } from './Container/Container'
import { GlobalJotaiReady } from './GlobalJotaiReady'
import { SplashProvider } from './SplashProvider'
import { ThemeProvider } from './ThemeProvider'
import { WalletDataReady } from './WalletDataReady'

// Only what may lie over home comes with the rest. Home itself is drawn after it.
// If this fails, the page loads its code again and says so.
addWalletPages[EOnboardingPagesV2.GetStarted].component.preload().catch(() => undefined)

/** The whole app on the screen. Each step of the start waits for the one before, and none can leave it blank. */
export const KitProvider = () => (
  <GlobalJotaiReady>
    <ThemeProvider>
      <WalletDataReady>
        <SplashProvider>
          <KeyboardProvider>
            <Container />
          </KeyboardProvider>
        </SplashProvider>
      </WalletDataReady>
    </ThemeProvider>
  </GlobalJotaiReady>
)
