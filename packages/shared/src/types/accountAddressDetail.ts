/** What a chain says about an account's address on one network. */
export type AccountAddressDetail = {
  networkId: string
  /** As it is shown. */
  address: string
  displayAddress: string
  normalizedAddress: string
  baseAddress: string
  isValid: boolean
  allowEmptyAddress: boolean
  /** Bitcoin: the account's own address, while `address` is the one to receive at now. */
  masterAddress?: string
  receiveAddressPath?: string
}
