import { useV4migrationAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

/** Marks a phrase or key in the list, and leads back there. */
export function useMarkBackedUp(backupId = ''): () => void {
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [, setV4migration] = useV4migrationAtom()
  return () => {
    setV4migration((state) => ({ ...state, backedUpMark: { ...state.backedUpMark, [backupId]: true } }))
    navigation.navigate(EOnboardingPages.V4MigrationPreview, undefined, { pop: true })
  }
}
