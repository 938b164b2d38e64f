import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { logOut } from './logOut'
import { showLoginAlert } from './showLoginAlert'

const { serviceVudad } = backgroundApiProxy

/** It may have been ended while the app was closed. */
async function checkLogin(): Promise<void> {
  if (await serviceVudad.isLoggedIn()) await serviceVudad.apiFetchVudadUserInfo()
}

/** Tells the member when another device has ended their login, or changed the backup password or what that opens. */
export function useLoginAlerts(): void {
  useAppEvent(EAppEventBusNames.VudadLoginInvalidToken, () => {
    defaultLogger.vudad.subscription.kelvraIdLogout({
      reason: 'Logout when VudadDeviceLogoutAlertDialog is shown',
    })
    // The provider would let this device in again.
    void logOut().catch(() => undefined)
    showLoginAlert('loggedOut')
  })
  useAppEvent(EAppEventBusNames.VudadMasterPasswordInvalid, () => showLoginAlert('passwordChanged'))
  useAppEvent(EAppEventBusNames.VudadLockReplaced, () => showLoginAlert('lockReplaced'))
  useEffect(() => void checkLogin().catch(() => undefined), [])
}
