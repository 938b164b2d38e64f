import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom, useV4migrationAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useWhenLeft } from '@kit/hooks/useWhenLeft'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

const { serviceV4Migration } = backgroundApiProxy

/**
 * For the first page: a lock forgets the old password, too, so the user begins here again. An app may lock late or
 * never, but whoever finds it must not go on with the password that the owner has entered. What is being moved goes on.
 */
export function useEndRunOnLock(
  params: OnboardingPagesParamList[EOnboardingPages.V4MigrationGetStarted],
): void {
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [isLocked] = useAppIsLockedAtom()
  const [{ isProcessing }] = useV4migrationAtom()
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
  useWhenLeft(() => {
    if (!isProcessing) void end()
  })
}
