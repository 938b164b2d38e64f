import { startTransition, useEffect, useState, type ReactNode } from 'react'
import { View } from 'react-native'
import { globalJotaiStorageReadyHandler } from '@background/states/globalJotaiStorageReadyHandler'
import { ThemeProvider } from './ThemeProvider'
import { WalletDataFailure } from './WalletDataFailure'

/** Waits for the stored values of the global atoms. Without them the app offers a new start, and no empty wallet. */
export function GlobalJotaiReady({ children }: { children: ReactNode }) {
  const [isReady, setIsReady] = useState(globalJotaiStorageReadyHandler.getIsReady)
  useEffect(() => {
    void globalJotaiStorageReadyHandler.ready.then((ready) => startTransition(() => setIsReady(ready)))
  }, [])
  if (isReady) return children
  if (isReady === undefined) return <View testID="GlobalJotaiReady-not-ready-placeholder" />
  return (
    <ThemeProvider>
      <WalletDataFailure />
    </ThemeProvider>
  )
}
