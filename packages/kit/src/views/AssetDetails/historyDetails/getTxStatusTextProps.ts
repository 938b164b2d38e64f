import type { ColorToken } from '@components/index'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'

type TxStatusTextProps = { key: ETranslations; color: ColorToken }

const { Confirmed, Dropped, Removed, Failed } = EDecodedTxStatus

/** What isn't settled counts as pending. */
export function getTxStatusTextProps(
  status: EDecodedTxStatus | EOnChainHistoryTxStatus,
  { isReplaced = false } = {},
): TxStatusTextProps {
  // It hasn't failed: the account did something else in its place.
  if (isReplaced && status === Dropped) {
    return { key: ETranslations.send_state_replaced, color: '$textSubdued' }
  }
  switch (status) {
    case Confirmed:
    case EOnChainHistoryTxStatus.Success:
      return { key: ETranslations.global_success, color: '$textSuccess' }
    case Dropped:
    case Removed:
    case Failed:
    case EOnChainHistoryTxStatus.Failed:
      return { key: ETranslations.global_failed, color: '$textCritical' }
    default:
      return { key: ETranslations.global_pending, color: '$textCaution' }
  }
}
