import type { ColorToken } from '@components/index'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { ESendingState } from '@shared/enums/sendingState'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

type TxStatusTextProps = { key: ETranslations; color: ColorToken }

const { Confirmed, Dropped, Failed, Pending, Removed } = EDecodedTxStatus

/** What isn't settled counts as pending. */
export function getTxStatusTextProps(
  status: EDecodedTxStatus | EOnChainHistoryTxStatus,
  {
    isReplaced = false,
    sending,
    payout,
  }: { isReplaced?: boolean; sending?: ESendingState; payout?: SwapTxInfo['payout'] } = {},
): TxStatusTextProps {
  // It could still go through.
  if (sending && status === Dropped) return { key: ETranslations.send_state_asleep, color: '$textSubdued' }
  // It hasn't failed: the account did something else in its place.
  if (isReplaced && status === Dropped) {
    return { key: ETranslations.send_state_replaced, color: '$textSubdued' }
  }
  // It was only to pay who pays out.
  if (status === Confirmed && payout === 'waiting') return getTxStatusTextProps(Pending)
  if (status === Confirmed && payout === 'failed') return getTxStatusTextProps(Failed)
  if (status === Confirmed && payout === 'unknown') {
    return { key: ETranslations.global_unknown, color: '$textSubdued' }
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
