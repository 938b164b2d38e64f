import type { ReactNode } from 'react'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { AccountSelectorProviderMirror } from './AccountSelectorProviderMirror'

/** Gives its children the account of the home page, in slot 0. */
export const HomeAccountSelectorProviderMirror = ({ children }: { children: ReactNode }) => (
  <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
    {children}
  </AccountSelectorProviderMirror>
)
