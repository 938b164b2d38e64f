import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

/** An allowance of nothing takes back what was approved before. */
export function getApprovalTitle(info: TxActionTokenApproveInfo, { formatMessage }: IntlShape): string {
  const { approveLabel, approveAmount, approveSymbol, approveIsMax } = info
  if (approveLabel) return approveLabel
  return toDecimal(approveAmount).isZero() && !approveIsMax
    ? formatMessage({ id: ETranslations.global_revoke_approve }, { symbol: approveSymbol })
    : formatMessage({ id: ETranslations.global_approve })
}
