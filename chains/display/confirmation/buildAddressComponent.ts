/*
 * Makes the address entry of a confirmation from a label's key and the fields that callers pass
 * through unchanged.
 */
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { translate } from './translate'

type Params = Omit<TxDisplayAddress, 'type' | 'label' | 'tags'> & {
  label: ETranslations
  tags?: TxDisplayAddress['tags']
}

export function buildAddressComponent({ label, ...fields }: Params): TxDisplayAddress {
  // The fields are spread last, so given tags replace the empty list. Leave tags out rather than
  // pass undefined, which would replace it too.
  return { type: EParseTxComponentType.Address, label: translate(label), tags: [], ...fields }
}
