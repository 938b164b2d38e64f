import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { AddressValidation } from './addresses'

/** What a user typed to import an account, and as what it may be read. */
export type GeneralInput = {
  /** Encoded, since it may be a key. */
  input: string
  validateAddress?: boolean
  validateXpub?: boolean
  validatePrivateKey?: boolean
  validateXprvt?: boolean
}

type Validity = { isValid: boolean }

export type GeneralInputValidation = {
  /** One of the readings that were asked for fits. */
  isValid: boolean
  addressResult?: AddressValidation
  xpubResult?: Validity
  privateKeyResult?: Validity
  xprvtResult?: Validity
  /** The ways of deriving that fit, where the chain can tell. */
  deriveInfoItems?: AccountDeriveInfo[]
}
