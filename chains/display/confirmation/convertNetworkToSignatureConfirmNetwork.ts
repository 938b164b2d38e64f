/*
 * Wraps a network id in a labelled network row. The id is passed on as it is, without a check or
 * lookup.
 */
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayNetwork } from '@shared/types/txDisplay'
import { translate } from './translate'

export function convertNetworkToSignatureConfirmNetwork({
  networkId,
}: {
  networkId: string
}): TxDisplayNetwork {
  return { type: EParseTxComponentType.Network, label: translate(ETranslations.network__network), networkId }
}
