import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { translateServerLabel } from '../common/translateServerLabel'
import type { TxActionViewProps } from '../TxActionViewProps'

/** The little that is known of an action without a view of its own. */
export function getUnknownActionInfo({ action, decodedTx }: TxActionViewProps, intl: IntlShape) {
  const { unknownAction, tokenActivate } = action
  const side = unknownAction ?? tokenActivate
  const usualTitle = tokenActivate
    ? intl.formatMessage({ id: ETranslations.manage_token_added }, { symbol: tokenActivate.symbol })
    : intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
  return {
    title: translateServerLabel(side?.label || decodedTx.payload?.label, intl) || usualTitle,
    from: side?.from || decodedTx.signer,
    to: side?.to || decodedTx.to || '',
    icon: tokenActivate?.icon,
    symbol: tokenActivate?.symbol,
    address: tokenActivate?.tokenIdOnNetwork,
  }
}
