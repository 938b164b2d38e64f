import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import type { VudadServerUserInfo } from '@shared/types/member'
import type { TransferImportProgress } from '@shared/types/transferImport'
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

/** Opens what is synced, together with the passcode. All texts are empty while no master password is known here. */
type LocalMasterPassword = {
  masterPasswordUUID: string
  encryptedSecurityPasswordR1: string
  /** Of the passcode before, until the new one has opened its own. */
  previousEncryptedSecurityPasswordR1?: string
  /** Of the lock by which other devices prove the master password, as the server had it last. */
  lockHash?: string
  /** The member's. Asked of the server, they would be missing offline. */
  accountSalt: string
  vudadUserId: string
}

export const { target: vudadMasterPasswordPersistAtom } = globalAtom<LocalMasterPassword>({
  name: EAtomNames.vudadMasterPasswordPersistAtom,
  initialValue: { masterPasswordUUID: '', encryptedSecurityPasswordR1: '', accountSalt: '', vudadUserId: '' },
  persist: true,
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

export type VudadTransferState = {
  websocketConnected: boolean
  /** Why there is no connection. */
  websocketError?: string
  /** The user is asked before leaving. */
  shouldPreventExit: boolean
  status: EVudadTransferStatus
  myCreatedRoomId?: string
  pairedRoomId?: string
  /** This device's in the room. */
  myUserId?: string
  /** `randomNumber` comes with the start, six digits. */
  transferDirection?: { fromUserId: string; toUserId: string; randomNumber?: string }
  importProgress?: TransferImportProgress
  /** The account being created. */
  importCurrentCreatingTarget?: string
}

export const { target: vudadTransferAtom, use: useVudadTransferAtom } = globalAtom<VudadTransferState>({
  name: EAtomNames.vudadTransferAtom,
  initialValue: {
    websocketConnected: false,
    shouldPreventExit: false,
    status: EVudadTransferStatus.init,
  },
})
