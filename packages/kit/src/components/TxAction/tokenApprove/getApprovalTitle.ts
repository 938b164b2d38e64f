import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { translateServerLabel } from '../common/translateServerLabel'
import type { TxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

/** An allowance of nothing takes back what was approved before. */
export function getApprovalTitle(info: TxActionTokenApproveInfo, intl: IntlShape): string {
  const { approveLabel, approveAmount, approveSymbol, approveIsMax } = info
  if (toDecimal(approveAmount).isZero() && !approveIsMax) {
    const symbol = cleanTokenSymbol(approveSymbol)
    return intl.formatMessage({ id: ETranslations.global_revoke_approve }, { symbol })
  }
  return (
    translateServerLabel(approveLabel, intl) || intl.formatMessage({ id: ETranslations.transaction_approve })
  )
}
