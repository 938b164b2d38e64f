/*
 * Takes a device's keys from a scanned code to a finished wallet. The keys are read and the
 * passphrase confirmed before the finalize page opens, and the wallet is made while that page is
 * shown. A failure in the making leads back to the QR code page, while earlier errors go to the
 * caller with no change of page and no log entry.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useScanAirGapUr, type ScannedUr } from '@kit/hooks/scanQrCode/useScanAirGapUr'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { toastExistingWalletSwitch } from '@kit/utils/toastExistingWalletSwitch'
import { addWalletPages } from '@kit/views/AddWallet/pages'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { confirmPassphrase } from './confirmPassphrase'

/** Makes the wallet of a device from the keys that it shows, which are scanned unless they were already. */
export function useCreateQrWallet(): (known?: ScannedUr) => Promise<void> {
  const scan = useScanAirGapUr()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const actions = useAccountSelectorActions()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()

  // isSoftwareWalletOnlyUser comes from the render that made this function, so it describes the
  // user as they were before this wallet was added.
  const logAdded = (status: 'success' | 'failure') =>
    defaultLogger.account.wallet.walletAdded({
      status,
      addMethod: 'ConnectHWWallet',
      details: { hardwareWalletType: 'Standard', communication: 'QRCode' },
      isSoftwareWalletOnlyUser,
    })

  return async (known) => {
    const scanned = known ?? (await scan({ showUlvoTutorial: true }))
    const exported = await backgroundApiProxy.serviceQrWallet.readDeviceKeys(scanned)
    // A declined question ends the work quietly: the promise resolves, and nothing is logged or
    // opened.
    if (!(await confirmPassphrase(exported.qrDevice))) return
    // One that is still loading would miss the end of the work, and wait for ever.
    await addWalletPages[EOnboardingPagesV2.FinalizeWalletSetup].component.preload()
    // Pushed before the wallet is made, so that the page is there to show the steps of the call
    // below.
    navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, { isMadeElsewhere: true })
    try {
      const created = await actions.current.createQrWalletWithFinalizeSteps({
        ...exported,
        isOnboarding: true,
      })
      logAdded('success')
      void toastExistingWalletSwitch(created)
    } catch (error) {
      logAdded('failure')
      // Goes back to the page that is already in the stack rather than opening another on top of
      // the finalize page.
      navigation.navigate(EOnboardingPagesV2.ConnectQRCode, undefined, { pop: true })
      // A dialog says already what comes first.
      const className = EKelvraErrorClassNames.KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet
      // Other errors are thrown on, so that the caller can show them.
      if (!errorHelpers.isErrorByClassName({ error, className })) throw error
    }
  }
}
