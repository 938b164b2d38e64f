/*
 * Shows an action's title and beside it at most two marks: one for an unusual state of the
 * transaction and one for risk. getStateMark picks the first, getMarks adds the second, and the
 * component translates and draws them. A confirmed transaction without an open payout gets no
 * state mark.
 */
import { useIntl } from 'react-intl'
import { Badge, SizableText, XStack, type BadgeType } from '@components/index'
import { TX_RISKY_LEVEL_SPAM } from '@shared/constants/history'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { hasFailed } from './hasFailed'

type TxActionCommonTitleProps = {
  title: string
  tableLayout?: boolean
  replaceType?: EReplaceTxType
  status?: EDecodedTxStatus
  /** While it waits: what the network says of it. */
  sending?: ESendingState
  /** Another transaction took its place. */
  isReplaced?: boolean
  payout?: SwapTxInfo['payout']
  riskyLevel?: number
}

type TxState = Omit<TxActionCommonTitleProps, 'title' | 'tableLayout'>
type Mark = { type: BadgeType; text: ETranslations }

const { Confirmed, Dropped, Pending } = EDecodedTxStatus

const replaceTexts = {
  [EReplaceTxType.SpeedUp]: ETranslations.global_sped_up,
  [EReplaceTxType.Cancel]: ETranslations.global_cancelling,
}
const sendingTexts = {
  [ESendingState.Unanswered]: ETranslations.send_state_unanswered,
  [ESendingState.Lost]: ETranslations.send_state_lost,
  [ESendingState.Asleep]: ETranslations.send_state_asleep,
}
/**
 * A confirmed swap can still be waiting for its payout or have lost it, so these marks can say
 * pending or failed although the transaction itself went through. The Record type makes the
 * compiler ask for a mark when a new payout state is added.
 */
const payoutMarks: Record<NonNullable<TxState['payout']>, Mark> = {
  waiting: { type: 'info', text: ETranslations.global_pending },
  failed: { type: 'critical', text: ETranslations.global_failed },
  unknown: { type: 'default', text: ETranslations.global_unknown },
}

/** What the user wouldn't expect of the transaction. There is room for one. */
function getStateMark({ replaceType, status, sending, isReplaced, payout }: TxState): Mark | undefined {
  // While pending, a speed-up or cancellation says more than the network's answer, so it comes
  // first. With neither there is no mark.
  if (status === Pending) {
    if (replaceType) return { type: 'info', text: replaceTexts[replaceType] }
    return sending && { type: 'default', text: sendingTexts[sending] }
  }
  // Returns in any case, so replaceType and sending no longer matter once the transaction is
  // confirmed.
  if (status === Confirmed) return payout && payoutMarks[payout]
  // The order matters for dropped transactions: a known sending state wins, then a replacement. A
  // dropped one with neither goes on to the last line and is marked as failed, since hasFailed
  // counts Dropped too.
  if (status === Dropped && sending) return { type: 'default', text: sendingTexts[sending] }
  if (status === Dropped && isReplaced) return { type: 'default', text: ETranslations.send_state_replaced }
  return hasFailed(status) ? { type: 'critical', text: ETranslations.global_failed } : undefined
}

function getMarks(state: TxState): Mark[] {
  const { riskyLevel = 0 } = state
  // The level of spam itself is not enough. A missing level counts as 0.
  const isRisky = riskyLevel > TX_RISKY_LEVEL_SPAM
  // A mark that doesn't apply becomes an empty array, which flat removes. The state comes first,
  // then the risk. Their texts differ, which lets the component use the text as the key.
  return [
    getStateMark(state) ?? [],
    isRisky ? { type: 'critical' as const, text: ETranslations.global_risk } : [],
  ].flat()
}

export function TxActionCommonTitle({ title, tableLayout, ...state }: TxActionCommonTitleProps) {
  const { formatMessage } = useIntl()
  return (
    // A long word beside a mark would be broken: the mark goes into the next line instead.
    <XStack alignItems="center" flexWrap="wrap" gap="$1.5" minWidth={0}>
      <SizableText size={tableLayout ? '$bodyMdMedium' : '$bodyLgMedium'} numberOfLines={2} flexShrink={1}>
        {title}
      </SizableText>
      {getMarks(state).map(({ type, text }) => (
        <Badge key={text} badgeType={type} flexShrink={0}>
          {formatMessage({ id: text })}
        </Badge>
      ))}
    </XStack>
  )
}
