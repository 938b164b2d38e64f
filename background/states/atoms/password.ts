/*
 * Keeps what the app knows about its password and its lock. What must outlast a restart is in
 * `passwordPersistAtom`; whether the app is open now is in memory alone. `appIsLockedAtom` is
 * computed from both, so the app is locked or opened by writing those two and never the result.
 * The password itself isn't held here.
 */
import type { BiometricKind } from '@platform/ports/biometrics'
import { EPasswordMode } from '@shared/enums/password'
import type { EPasswordPromptType } from '@shared/enums/password'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'
import { globalAtomComputedR } from '../globalAtomComputed'

/** Whether the user has opened the app since it started or last locked. */
export const { target: passwordAtom, use: usePasswordAtom } = globalAtom({
  name: EAtomNames.passwordAtom,
  initialValue: { unLock: false, manualLocking: false },
})

type PasswordPersist = {
  isPasswordSet: boolean
  passwordMode: EPasswordMode
  /** Minutes without activity. */
  appLockDuration: number
  /** Too many wrong entries erase the app's data. */
  enablePasswordErrorProtection: boolean
  /**
   * Stored with the rest, so a restart doesn't set the count back to 0.
   */
  passwordErrorAttempts: number
  /** Milliseconds; until then nothing can be entered. */
  passwordErrorProtectionTime: number
  webAuthCredentialId: string
}

export const initialPasswordState: PasswordPersist = {
  isPasswordSet: false,
  passwordMode: EPasswordMode.PASSCODE,
  appLockDuration: 5,
  enablePasswordErrorProtection: false,
  passwordErrorAttempts: 0,
  passwordErrorProtectionTime: 0,
  webAuthCredentialId: '',
}

export const { target: passwordPersistAtom, use: usePasswordPersistAtom } = globalAtom<PasswordPersist>({
  name: EAtomNames.passwordPersistAtom,
  initialValue: initialPasswordState,
  persist: true,
})

/**
 * For reading only; the mode is changed through `passwordPersistAtom`.
 */
export const { target: passwordModeAtom, use: usePasswordModeAtom } = globalAtomComputedR({
  read: (get) => get(passwordPersistAtom.atom()).passwordMode,
})

export const { target: appIsLockedAtom, use: useAppIsLockedAtom } = globalAtomComputedR({
  // Without a password the app is never locked, although `unLock` starts as false. With one it is
  // locked after every start, because `unLock` isn't stored and is false again.
  read: (get) => get(passwordPersistAtom.atom()).isPasswordSet && !get(passwordAtom.atom()).unLock,
})

export type PasswordPromptTriggerData = {
  /** The promise that the answer settles. */
  idNumber: number
  type: EPasswordPromptType
  dialogProps?: { title?: string; description?: string }
}

/** The password dialog is open while there is data. */
export const { target: passwordPromptPromiseTriggerAtom, use: usePasswordPromptPromiseTriggerAtom } =
  globalAtom<{ passwordPromptPromiseTriggerData: PasswordPromptTriggerData | undefined }>({
    name: EAtomNames.passwordPromptPromiseTriggerAtom,
    initialValue: { passwordPromptPromiseTriggerData: undefined },
  })

/**
 * Reads as unsupported until someone has written what the device offers, so false may also mean
 * that it isn't known yet.
 */
export const { target: passwordBiologyAuthInfoAtom, use: usePasswordBiologyAuthInfoAtom } = globalAtom<{
  isSupport: boolean
  authType: BiometricKind[]
}>({
  name: EAtomNames.passwordBiologyAuthInfoAtom,
  initialValue: { isSupport: false, authType: [] },
})
