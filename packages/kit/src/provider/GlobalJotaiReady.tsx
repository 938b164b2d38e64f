import { startTransition, useEffect, useState, type ReactNode } from 'react'
import { View } from 'react-native'
import { globalJotaiStorageReadyHandler } from '@background/states/globalJotaiStorageReadyHandler'

/** Waits for the stored values of the global atoms. Without them the app offers a new start, and no empty wallet. */
export function GlobalJotaiReady({ children }: { children: ReactNode }) {
  const [isReady, setIsReady] = useState<boolean>()
  useEffect(() => {
    void globalJotaiStorageReadyHandler.ready.then((ready) => startTransition(() => setIsReady(ready)))
  }, [])
  if (isReady === false) throw new Error('The stored state could not be read')
  return isReady ? children : <View testID="GlobalJotaiReady-not-ready-placeholder" />
}
