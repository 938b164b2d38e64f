import { useCallback } from 'react'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'

/** Locks the app now. Who has no password yet sets one first, and stays in when they don't. */
export function useOnLock(): () => Promise<void> {
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  return useCallback(async () => {
    const { servicePassword } = backgroundApiProxy
    if (!isPasswordSet) await servicePassword.promptPasswordVerify()
    await servicePassword.lockApp()
    defaultLogger.setting.page.lockNow()
  }, [isPasswordSet])
}
