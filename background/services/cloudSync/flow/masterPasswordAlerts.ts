/*
 * Turns the sync of this device off when its stored master password no longer fits. Three checks
 * lead to one ending: the server's pwdHash differs from the stored masterPasswordUUID, a part of
 * the stored password is missing, or a caller hands in the matching error. They read
 * vudadMasterPasswordPersistAtom, while the ending works on the enabled flag in
 * vudadCloudSyncPersistAtom and does the rest just when that flag was set.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  vudadCloudSyncPersistAtom,
  vudadCloudSyncStatusAtom,
  vudadMasterPasswordPersistAtom,
} from '@background/states/atoms'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { VudadServerUserInfo } from '@shared/types/member'

type Background = { backgroundApi: BackgroundApi }

/** Ends the sync of this device until the member enters the current master password. Told once. */
export async function showMasterPasswordInvalidAlertDialog({
  backgroundApi: { serviceMasterPassword, serviceVudad },
}: Background): Promise<void> {
  if (!(await serviceVudad.isLoggedIn())) return
  let wasEnabled = false
  // The old value is taken in the same update that clears the flag, so a later call finds false
  // and ends below, with no second event.
  await vudadCloudSyncPersistAtom.set((sync) => {
    wasEnabled = sync.isCloudSyncEnabled
    return { ...sync, isCloudSyncEnabled: false }
  })
  if (!wasEnabled) return
  appEventBus.emit(EAppEventBusNames.VudadMasterPasswordInvalid, undefined)
  await vudadCloudSyncStatusAtom.set({ isSyncing: false })
  // The flag is already off by now, hence skipDisableCloudSync.
  await serviceMasterPassword.clearLocalMasterPassword({ skipDisableCloudSync: true })
}

/** The member may have set another one on another device, or reset it. */
export async function showAlertDialogIfServerPasswordChanged({
  backgroundApi,
  takeTurn,
  serverUserInfo,
}: Background & {
  takeTurn: (run: () => Promise<void>) => Promise<void>
  serverUserInfo: Pick<VudadServerUserInfo, 'pwdHash'>
}): Promise<void> {
  if (!(await isOutdated(serverUserInfo))) return
  // That may be older than what this device is just setting.
  await takeTurn(async () => {
    // Asks anew once it has its turn. If the caller's answer said 'a' and this device has since
    // set 'b', a fresh 'b' matches and the sync stays on.
    const current = await backgroundApi.serviceVudad.callAsMember('fetchVudadUserInfo', {})
    if (await isOutdated(current)) await showMasterPasswordInvalidAlertDialog({ backgroundApi })
  })
}

export async function showAlertDialogIfLocalPasswordNotSet({ backgroundApi }: Background): Promise<void> {
  if (!(await isLocalPasswordSet())) await showMasterPasswordInvalidAlertDialog({ backgroundApi })
}

export async function showAlertDialogIfLocalPasswordInvalid({
  backgroundApi,
  error,
}: Background & { error: unknown }): Promise<void> {
  const className = EKelvraErrorClassNames.KelvraErrorVudadMasterPasswordInvalid
  if (!errorHelpers.isErrorByClassName({ error, className })) return
  const { masterPasswordUUID, encryptedSecurityPasswordR1 } = await vudadMasterPasswordPersistAtom.get()
  // One of the two is enough here, so a half-stored password is cleared as well. With neither, the
  // error changes nothing.
  if (masterPasswordUUID || encryptedSecurityPasswordR1) {
    await showMasterPasswordInvalidAlertDialog({ backgroundApi })
  }
}

async function isOutdated({ pwdHash }: Pick<VudadServerUserInfo, 'pwdHash'>): Promise<boolean> {
  const { masterPasswordUUID } = await vudadMasterPasswordPersistAtom.get()
  // With no stored UUID there is nothing to compare, and the answer is false. A stored 'a' is
  // outdated by a server's 'b'.
  return Boolean(masterPasswordUUID) && masterPasswordUUID !== pwdHash
}

async function isLocalPasswordSet(): Promise<boolean> {
  const { masterPasswordUUID, encryptedSecurityPasswordR1 } = await vudadMasterPasswordPersistAtom.get()
  return Boolean(masterPasswordUUID && encryptedSecurityPasswordR1)
}
