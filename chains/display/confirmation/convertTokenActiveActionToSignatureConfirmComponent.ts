/*
 * Turns a token activation into a single asset row. The token's id on its network serves as the
 * address and its icon as the logo, while amounts play no part. The list form matches the other
 * action converters.
 */
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import { translate } from './translate'

type Params = { tokenActivate: NonNullable<DecodedTxAction['tokenActivate']>; networkId: string }

export function convertTokenActiveActionToSignatureConfirmComponent({
  tokenActivate: { symbol, name, tokenIdOnNetwork, decimals, icon },
  networkId,
}: Params): TxDisplayComponent[] {
  return [
    {
      type: EParseTxComponentType.Token,
      label: translate(ETranslations.global_asset),
      token: { info: { symbol, name, address: tokenIdOnNetwork, decimals, logoURI: icon } },
      networkId,
    },
  ]
}
