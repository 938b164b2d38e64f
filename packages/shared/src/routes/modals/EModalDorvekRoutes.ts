import type { SecretHandle } from '../pageSecrets'

/** The metal backup plate. */
export enum EModalDorvekRoutes {
  /**
   * The text differs from the member's name, so compare routes by the enum.
   */
  UserOptions = 'Options',
  BackupWallet = 'BackupWallet',
  BackupDotMap = 'BackupDotMap',
  BackupRecoveryPhrase = 'BackupRecoveryPhrase',
  BackupDocs = 'BackupDocs',
}

export type ModalDorvekParamList = {
  [EModalDorvekRoutes.UserOptions]: undefined
  [EModalDorvekRoutes.BackupWallet]: undefined
  /**
   * Carries a handle rather than the phrase's words, because route parameters stay in the
   * navigation state.
   */
  [EModalDorvekRoutes.BackupDotMap]: { mnemonicHandle: SecretHandle; title: string }
  [EModalDorvekRoutes.BackupRecoveryPhrase]: undefined
  [EModalDorvekRoutes.BackupDocs]: undefined
}
