import './start/startBackground'
import { localDb } from '@background/dbs/local/localDb'
import { GlobalJotaiReady } from '@kit/provider/GlobalJotaiReady'
import { StartFailure } from '@kit/provider/StartFailure'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useEffect } from 'react'

/** The device host serves only browsers that were let in, and nothing works without it. */
export function NewBrowser() {
  useEffect(() => {
    // The printed address may open in another tab, which then needs them.
    void localDb.ready.then((wallets) => wallets.close()).catch(() => undefined)
    // Opened in this one, it differs from the page's own by its end only, for which browsers load nothing.
    const restart = () => platform.appRestart.restart()
    window.addEventListener('hashchange', restart)
    return () => window.removeEventListener('hashchange', restart)
  }, [])
  return (
    <GlobalJotaiReady>
      <ThemeProvider>
        <StartFailure
          icon="LinkOutline"
          title={ETranslations.wallet_new_browser_title}
          description={ETranslations.wallet_new_browser_desc}
          button={ETranslations.global_retry}
          onPress={platform.appRestart.restart}
        />
      </ThemeProvider>
    </GlobalJotaiReady>
  )
}
