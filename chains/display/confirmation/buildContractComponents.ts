import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { buildAddressComponent } from './buildAddressComponent'

/** The contract that a call goes to; a transaction that creates one has none. */
export function buildContractComponents(address: string): TxDisplayAddress[] {
  if (!address) return []
  return [
    buildAddressComponent({ label: ETranslations.sig_interact_contract_label, address, isNavigable: true }),
  ]
}
