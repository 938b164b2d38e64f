import { useSettingsPersistAtom } from '@background/states/atoms'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { defaultLogger } from '@shared/logger/defaultLogger'

/** Records that somebody set out to get a wallet with a phrase of its own, or to back one up. */
export function useLogCreation() {
  const [{ isBiologyAuthSwitchOn }] = useSettingsPersistAtom()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  return ({ unbackedUp }: { unbackedUp: boolean }) =>
    defaultLogger.account.wallet.addWalletStarted({
      addMethod: 'CreateWallet',
      details: { isBiometricSet: isBiologyAuthSwitchOn, unbackedUp },
      isSoftwareWalletOnlyUser,
    })
}
