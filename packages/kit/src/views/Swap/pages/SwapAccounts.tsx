import type { ReactNode } from 'react'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'

const slots = [0, 1]
const config = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

/** For the pages of the swap form: slot 0 pays, slot 1 receives. */
export const SwapAccounts = ({ children }: { children: ReactNode }) => (
  <AccountSelectorProviderMirror config={config} enabledNum={slots}>
    {children}
  </AccountSelectorProviderMirror>
)
