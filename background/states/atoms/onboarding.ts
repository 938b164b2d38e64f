import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: onboardingConnectWalletLoadingAtom, use: useOnboardingConnectWalletLoadingAtom } =
  globalAtom({ name: EAtomNames.onboardingConnectWalletLoadingAtom, initialValue: false })
