import { useDeferredValue, type ReactNode } from 'react'
import { WindowLayer } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { PasswordVerifyContainer } from '@kit/components/Password/PasswordVerifyContainer'
import { AppStateLock } from '@kit/views/Lock/AppStateLock'
import { AppStateUpdater } from './AppStateUpdater'
import { PasswordPromptContainer } from './PasswordPromptContainer'
import { useRecordActivity } from './useRecordActivity'

const unLockApp = () => backgroundApiProxy.servicePassword.unLockApp()

const passwordVerifyContainer = <PasswordVerifyContainer onVerifyRes={unLockApp} />

/**
 * Holds all of the app. While that is locked, everything goes on beneath the lock page, but nothing of it can be seen
 * or reached.
 */
export function AppStateLockContainer({ children }: { children: ReactNode }) {
  const [isLocked] = useAppIsLockedAtom()
  // An app that starts locked shows the lock page first. Whoever is past it sooner sees it until the rest is there.
  const isDrawn = useDeferredValue(true, false) || !isLocked
  useRecordActivity()
  return (
    <>
      {isDrawn && children}
      <AppStateUpdater />
      <PasswordPromptContainer />
      <WindowLayer name="lock">
        {isLocked && <AppStateLock passwordVerifyContainer={passwordVerifyContainer} />}
      </WindowLayer>
    </>
  )
}
