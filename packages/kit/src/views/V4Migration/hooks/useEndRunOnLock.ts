import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  useAppIsLockedAtom,
  usePasswordPersistAtom,
  useSettingsLastActivityAtom,
} from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

const { serviceV4Migration } = backgroundApiProxy

/**
 * For the first page: a lock forgets the old password, too, so the user begins here again. An app without a passcode
 * never locks, but whoever finds it after as long a time must not go on with the password that the owner has entered.
 */
export function useEndRunOnLock(
  params: OnboardingPagesParamList[EOnboardingPages.V4MigrationGetStarted],
): void {
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [isLocked] = useAppIsLockedAtom()
  const [{ isPasswordSet, appLockDuration }] = usePasswordPersistAtom()
  const [{ time }] = useSettingsLastActivityAtom()
  const isFocused = useIsFocused()

  const end = async () => {
    // The last page has nothing to hide, and the user may not have read it yet.
    if (isFocused || !(await serviceV4Migration.isMigrationPrepared())) return
    navigation.navigate(EOnboardingPages.V4MigrationGetStarted, params, { pop: true })
    await serviceV4Migration.closeMigration()
  }
  const endOnLock = useEffectEvent(end)
  useEffect(() => {
    if (isLocked) void endOnLock()
  }, [isLocked])
  useHandleAppStateActive(() => {
    const isLate = Date.now() - time >= getTimeDurationMs({ minute: appLockDuration })
    if (!isPasswordSet && isLate) void end()
  })
}
