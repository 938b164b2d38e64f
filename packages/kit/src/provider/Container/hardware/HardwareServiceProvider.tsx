import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'

function HardwareService() {
  const walletId = useActiveAccount({ num: 0 }).activeAccount.wallet?.id
  const isStarted = useRef(false)
  useEffect(() => {
    if (isStarted.current || !accountHelpers.isHwWallet({ walletId })) return
    isStarted.current = true
    // The next hardware wallet tries again.
    backgroundApiProxy.serviceHardware.init().catch(() => {
      isStarted.current = false
    })
  }, [walletId])
  return null
}

/** Prepares the way to hardware devices as soon as the home screen shows a wallet of one. */
export const HardwareServiceProvider = () => (
  <HomeAccountSelectorProviderMirror>
    <HardwareService />
  </HomeAccountSelectorProviderMirror>
)
