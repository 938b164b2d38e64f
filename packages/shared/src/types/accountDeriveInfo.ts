import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { ETranslations } from '@shared/locale/ETranslations'

/** One way in which a chain derives accounts. */
export type AccountDeriveInfo = {
  /** The path, with a placeholder for the account's index. */
  template: string
  coinType: string
  coinName?: string
  addressEncoding?: EAddressEncodings
  label?: string
  /** Wins over `label`. */
  labelKey?: ETranslations
  desc?: string
  subDesc?: string
  /** Wins over `desc` and `subDesc`. */
  descI18n?: { id: ETranslations; data: Record<string, string> }
  namePrefix?: string
  /** Ends the ids of the accounts, where several ways share one template. */
  idSuffix?: string
  useAddressEncodingDerive?: boolean
}
