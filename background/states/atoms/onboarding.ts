import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: onboardingConnectWalletLoadingAtom, use: useOnboardingConnectWalletLoadingAtom } =
  globalAtom({ name: EAtomNames.onboardingConnectWalletLoadingAtom, initialValue: false })

/** The wallets that have just come back with their first account only, until their user has seen to the others. */
export const { target: restoredWalletsAtom, use: useRestoredWalletsAtom } = globalAtom<{ ids: string[] }>({
  name: EAtomNames.restoredWalletsAtom,
  initialValue: { ids: [] },
})
