import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

const { serviceV4Migration } = backgroundApiProxy

/** For the first page: a lock forgets the old password, too, so the user begins here again. */
export function useEndRunOnLock(
  params: OnboardingPagesParamList[EOnboardingPages.V4MigrationGetStarted],
): void {
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [isLocked] = useAppIsLockedAtom()
  const isFocused = useIsFocused()
  const isLeft = isLocked && !isFocused
  useEffect(() => {
    if (!isLeft) return
    const end = async () => {
      // The last page has nothing to hide, and the user may not have read it yet.
      if (!(await serviceV4Migration.isMigrationPrepared())) return
      await serviceV4Migration.closeMigration()
      navigation.navigate(EOnboardingPages.V4MigrationGetStarted, params, { pop: true })
    }
    void end()
  }, [isLeft, navigation, params])
}
