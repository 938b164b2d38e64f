import { useIntl } from 'react-intl'
import { SizableText, type ColorToken, type TextSizeToken } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

type ApprovalCountsProps = {
  textId: ETranslations
  riskyNumber: number
  inactiveNumber: number
  /** That of the text around it. */
  size: TextSizeToken
}

/** A text that counts approvals, with each number in the colour of its kind. */
export function ApprovalCounts({ textId, riskyNumber, inactiveNumber, size }: ApprovalCountsProps) {
  const { formatMessage } = useIntl()
  const write = (count: number, color: ColorToken) => (
    <SizableText key={color} size={size} color={color} fontWeight="600">
      {count}
    </SizableText>
  )
  const risky = write(riskyNumber, '$textCritical')
  const inactive = write(inactiveNumber, '$textCaution')
  return formatMessage(
    { id: textId },
    { riskyNumber: risky, inactiveNumber: inactive, number: riskyNumber > 0 ? risky : inactive },
  )
}
