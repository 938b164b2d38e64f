import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ERootRoutes } from '@shared/routes'

/** The browser's way forward brings pages back whose passwords are gone. Nothing can be done there. */
export function useCloseWithoutRun(): void {
  const navigation = useAppNavigation()
  useEffect(() => {
    const check = async () => {
      if (await backgroundApiProxy.serviceV4Migration.isMigrationPrepared()) return
      navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
    }
    void check()
  }, [navigation])
}
