import { useCloudBackupStatusAtom } from '@background/states/atoms'
import { isIconName } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalRoutes, EOnboardingPages } from '@shared/routes'

/** The ways to keep a wallet's recovery phrase safe. */
export function useBackUpWallet({ walletId }: { walletId: string }) {
  const navigation = useAppNavigation()
  const [{ supportCloudBackup, cloudBackupProviderName: title, cloudBackupProviderIcon: icon }] =
    useCloudBackupStatusAtom()
  return {
    supportCloudBackup,
    cloudBackupFeatureInfo: isIconName(icon) ? { title, icon } : undefined,
    handleBackUpByPhrase: (): void =>
      navigation.pushModal(EModalRoutes.ManualBackupModal, {
        screen: EOnboardingPages.BeforeShowRecoveryPhrase,
        params: { walletId, isBackup: true },
      }),
    /** Of all wallets, as a backup holds them together. */
    handleBackUpByCloud: async (): Promise<void> => {
      const { makeCloudBackup } = await import('@kit/views/CloudBackup/backups/makeCloudBackup')
      await makeCloudBackup()
    },
  }
}
