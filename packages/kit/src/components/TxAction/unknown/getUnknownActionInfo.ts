import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxActionViewProps } from '../TxActionViewProps'

/** The little that is known of an action without a view of its own. */
export function getUnknownActionInfo({ action, decodedTx }: TxActionViewProps, { formatMessage }: IntlShape) {
  const { unknownAction, tokenActivate } = action
  const side = unknownAction ?? tokenActivate
  return {
    title:
      side?.label ||
      decodedTx.payload?.label ||
      formatMessage({ id: ETranslations.transaction__contract_interaction }),
    from: side?.from || decodedTx.signer,
    to: side?.to || decodedTx.to || '',
    icon: tokenActivate?.icon,
    symbol: tokenActivate?.symbol,
  }
}
