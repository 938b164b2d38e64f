import type { IntlShape } from 'react-intl'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { explainDroppedTx } from '@shared/helpers/explainDroppedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { EarlierPayment } from './findEarlier'

const waitingTexts = {
  [ESendingState.Unanswered]: ETranslations.send_waits_unanswered,
  [ESendingState.Lost]: ETranslations.send_waits_lost,
  [ESendingState.Asleep]: ETranslations.send_waits_asleep,
}

const earlierTexts = {
  missing: ETranslations.send_waits_gap,
  elsewhere: ETranslations.send_waits_elsewhere,
}

/** What holds a payment up or took its place, and what the user can do about it. Nothing while all is as it should be. */
export function explainState({
  historyTx,
  canReplaceTx,
  endsByItself,
  earlier,
  intl,
}: {
  historyTx: AccountHistoryTx
  canReplaceTx: boolean
  /** Who cleared it before its time is over and paid anew could pay twice. */
  endsByItself?: boolean
  earlier?: EarlierPayment
  intl: IntlShape
}): string[] {
  const { sending, refusal, decodedTx, swapInfo } = historyTx
  const write = (id: ETranslations, values?: Record<string, string>) => intl.formatMessage({ id }, values)
  if (decodedTx.status === EDecodedTxStatus.Dropped) return [explainDroppedTx(historyTx) ?? []].flat()
  if (decodedTx.status === EDecodedTxStatus.Confirmed && swapInfo?.payout === 'failed') {
    const { providerName: provider } = swapInfo.swapBuildResData.result.info
    return [write(ETranslations.swap_payout_failed, { provider })]
  }
  if (decodedTx.status === EDecodedTxStatus.Failed && swapInfo) {
    const symbol = cleanTokenSymbol(swapInfo.sender.token.symbol)
    return [write(ETranslations.swap_failed_unspent, { symbol })]
  }
  if (decodedTx.status !== EDecodedTxStatus.Pending) return []

  const earlierId = typeof earlier === 'string' ? earlierTexts[earlier] : ETranslations.send_waits_earlier
  const whyLater = earlier ? [write(earlierId)] : []
  if (!sending) return whyLater
  // Its end was to come long before: whoever told it was wrong.
  const isOverdue = sending === ESendingState.Asleep
  const wayOut = canReplaceTx ? ETranslations.send_waits_way_out : ETranslations.send_waits_way_out_clear
  return [
    write(waitingTexts[sending]),
    ...(refusal ? [write(ETranslations.send_waits_refused, { reason: refusal })] : []),
    ...whyLater,
    ...(earlier || (endsByItself && !isOverdue) ? [] : [write(wayOut)]),
  ]
}
