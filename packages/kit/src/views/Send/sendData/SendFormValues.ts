import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'

export type SendFormValues = {
  /** The sender, which changes with the token. */
  accountId: string
  networkId: string
  to: AddressInputValue
  /** As it was typed: of the token, or its value. */
  amount: string
  nftAmount: string
  memo: string
  paymentId: string
  note: string
  txMessage: string
}
