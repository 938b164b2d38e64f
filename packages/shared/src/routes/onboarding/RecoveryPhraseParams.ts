import type { SecretHandle } from '../pageSecrets'

/** Without a phrase a new wallet is being made, and the phrase with it. */
export type RecoveryPhraseParams =
  | {
      mnemonicHandle?: SecretHandle
      /** An existing wallet is backed up. */
      isBackup?: boolean
      isWalletBackedUp?: boolean
      walletId?: string
      accountName?: string
    }
  | undefined
