import { useIntl } from 'react-intl'
import { Badge, SizableText, XStack, type BadgeType } from '@components/index'
import { TX_RISKY_LEVEL_SPAM } from '@shared/constants/history'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'

type TxActionCommonTitleProps = {
  title: string
  tableLayout?: boolean
  replaceType?: EReplaceTxType
  status?: EDecodedTxStatus
  riskyLevel?: number
}

type Mark = { type: BadgeType; text: ETranslations }

function getMarks({ replaceType, status, riskyLevel = 0 }: Omit<TxActionCommonTitleProps, 'title'>): Mark[] {
  const marks: Mark[] = []
  if (replaceType && status === EDecodedTxStatus.Pending) {
    const isSpedUp = replaceType === EReplaceTxType.SpeedUp
    marks.push({
      type: 'info',
      text: isSpedUp ? ETranslations.global_sped_up : ETranslations.global_cancelling,
    })
  }
  if (status === EDecodedTxStatus.Failed) marks.push({ type: 'critical', text: ETranslations.global_failed })
  if (riskyLevel > TX_RISKY_LEVEL_SPAM) marks.push({ type: 'critical', text: ETranslations.global_risk })
  return marks
}

export function TxActionCommonTitle({ title, tableLayout, ...state }: TxActionCommonTitleProps) {
  const { formatMessage } = useIntl()
  return (
    <XStack alignItems="center" gap="$1.5" minWidth={0}>
      <SizableText size={tableLayout ? '$bodyMdMedium' : '$bodyLgMedium'} numberOfLines={1} flexShrink={1}>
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
