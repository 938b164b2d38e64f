import type { ColorToken } from '@components/index'
import { ESwapTxHistoryStatus as Status } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

/** It brought nothing. */
export const hasSwapFailed = (status: Status): boolean =>
  status === Status.FAILED || status === Status.CANCELED

/** What became of a swap, in a word. */
export const swapStatusTexts: Record<Status, { id: ETranslations; color: ColorToken }> = {
  [Status.PENDING]: { id: ETranslations.global_pending, color: '$textCaution' },
  [Status.SUCCESS]: { id: ETranslations.global_success, color: '$textSuccess' },
  [Status.FAILED]: { id: ETranslations.global_failed, color: '$textCritical' },
  [Status.CANCELING]: { id: ETranslations.Limit_order_history_status_canceling, color: '$textCaution' },
  [Status.CANCELED]: { id: ETranslations.Limit_order_status_cancelled, color: '$textSubdued' },
  [Status.PARTIALLY_FILLED]: {
    id: ETranslations.Limit_order_history_status_partially_filled,
    color: '$textSuccess',
  },
}
