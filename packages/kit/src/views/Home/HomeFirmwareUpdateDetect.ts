import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** Notices when the device of the shown wallet waits for an update. */
export function HomeFirmwareUpdateDetect() {
  const { wallet, device } = useActiveAccount({ num: 0 }).activeAccount
  const isFocused = useRouteIsFocused()
  const connectId = accountHelpers.isHwWallet({ walletId: wallet?.id }) ? device?.connectId : undefined
  useEffect(() => {
    if (!connectId || !isFocused) return
    // Nobody has asked for it.
    backgroundApiProxy.serviceFirmwareUpdate
      .detectActiveAccountFirmwareUpdates({ connectId })
      .catch(() => undefined)
  }, [connectId, isFocused])
  return null
}
