import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalRoutes, EOnboardingPages } from '@shared/routes'

/** The ways to keep a wallet's recovery phrase safe. */
export function useBackUpWallet({ walletId }: { walletId: string }) {
  const navigation = useAppNavigation()
  return {
    handleBackUpByPhrase: (): void =>
      navigation.pushModal(EModalRoutes.ManualBackupModal, {
        screen: EOnboardingPages.BeforeShowRecoveryPhrase,
        params: { walletId, isBackup: true },
      }),
  }
}
