import type { VudadServerUserInfo } from '@shared/types/member'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export type VudadLoginState = {
  /** The server told who the member is. Logged in is who is so on the server, too. */
  isLoggedIn: boolean
  /** The server accepted the login. */
  isLoggedInOnServer: boolean
  isEnableVudad?: boolean
  isVudadDeviceLimitExceeded?: boolean
  /** At the outside login provider. */
  providerUserId?: string
  email?: string
  displayEmail?: string
}

export const vudadLoggedOut: VudadLoginState = { isLoggedIn: false, isLoggedInOnServer: false }

export const { target: vudadPersistAtom, use: useVudadPersistAtom } = globalAtom({
  name: EAtomNames.vudadPersistAtom,
  initialValue: vudadLoggedOut,
  persist: true,
})

export const { target: vudadServerMasterPasswordStatusAtom, use: useVudadServerMasterPasswordStatusAtom } =
  globalAtom({
    name: EAtomNames.vudadServerMasterPasswordStatusAtom,
    initialValue: { isServerMasterPasswordSet: false },
  })

export type VudadLoginDialogs = {
  promptVudadLoginPasswordDialog?: {
    promiseId: number
    email: string
    isRegister?: boolean
    isVerifyMasterPassword?: boolean
    isChangeMasterPassword?: boolean
    serverUserInfo?: VudadServerUserInfo
  }
  promptForgetMasterPasswordDialog?: { promiseId: number }
}

/** What the member is asked just now. */
export const { target: vudadLoginDialogAtom, use: useVudadLoginDialogAtom } = globalAtom<VudadLoginDialogs>({
  name: EAtomNames.vudadLoginDialogAtom,
  initialValue: {},
})
