/*
 * Makes the sender's entry of a confirmation by way of buildAddressComponent, without tags.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { buildAddressComponent } from './buildAddressComponent'

type Params = { address: string; showAccountName?: boolean }

/** The account that signs. */
export function convertAddressToSignatureConfirmAddress({
  address,
  showAccountName,
}: Params): TxDisplayAddress {
  // Not navigable, as a plain recipient's address isn't either, whereas a contract's is.
  return buildAddressComponent({
    label: ETranslations.global_from,
    address,
    isNavigable: false,
    showAccountName,
  })
}
