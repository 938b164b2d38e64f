import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import type { ETranslations } from '@shared/locale/ETranslations'

/** What an address field holds in its form. */
export type AddressInputValue = {
  /** As it was entered: an address or a name. */
  raw: string
  /** The address to use. Only there once the check has accepted exactly this text. */
  resolved?: string
  /** The check runs. */
  pending: boolean
  /** The text's id is missing where the chain itself told what is wrong. */
  validateError?: { message: string; translationId?: ETranslations }
  isContract?: boolean
} & Pick<AddressQueryResult, 'savedTexts'>
