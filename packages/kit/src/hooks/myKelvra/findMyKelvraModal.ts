import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EModalDeviceManagementRoutes, EModalRoutes, EOnboardingPages } from '@shared/routes'

/** The list of the user's devices, or the guide to a first one. Nothing when it can't be told which. */
export async function findMyKelvraModal() {
  try {
    const wallets = await backgroundApiProxy.serviceAccount.getAllHwQrWalletWithDevice({
      filterHiddenWallet: true,
    })
    return Object.keys(wallets).length > 0
      ? ({
          modalRoute: EModalRoutes.DeviceManagementModal,
          screen: EModalDeviceManagementRoutes.DeviceListModal,
        } as const)
      : ({
          modalRoute: EModalRoutes.OnboardingModal,
          screen: EOnboardingPages.DeviceManagementGuide,
        } as const)
  } catch {
    return undefined
  }
}
