import type { ComponentType } from 'react'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EarnProviderMirror } from './EarnProviderMirror'

/** For pages that show what the account of the wallet's home page earns. */
export const withEarnProviders = <Props extends object>(Component: ComponentType<Props>) =>
  function WithEarnProviders(props: Props) {
    return (
      <HomeAccountSelectorProviderMirror>
        <EarnProviderMirror>
          <Component {...props} />
        </EarnProviderMirror>
      </HomeAccountSelectorProviderMirror>
    )
  }
