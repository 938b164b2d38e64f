import type { EInputAddressChangeType } from '@shared/enums/addressActions'

/** What the buttons that fill an address field are given. */
export type AddressInputPluginProps = {
  onChange: (text: string) => void
  onInputTypeChange?: (type: EInputAddressChangeType) => void
  disabled?: boolean
  /** The field's text is being checked. */
  loading?: boolean
}
