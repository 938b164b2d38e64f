import type { EMnemonicType } from '@shared/enums/mnemonicType'
import type { SearchDevice } from '@shared/types/searchDevice'
import type { SecretHandle } from '../pageSecrets'

/** From what the wallet is made. */
export type FinalizeWalletSetupParams =
  | {
      mnemonicHandle: SecretHandle
      mnemonicType?: EMnemonicType
      isWalletBackedUp?: boolean
      /** It was made here just now. */
      isNewPhrase?: boolean
    }
  | {
      deviceData: { device: SearchDevice }
      /** Missing when the device's authenticity wasn't checked. */
      isFirmwareVerified?: boolean
    }
  /** The page that opened this one makes it. */
  | { isMadeElsewhere: true }
