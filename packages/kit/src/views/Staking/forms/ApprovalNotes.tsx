import { useIntl } from 'react-intl'
import { Alert, SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { useEarnApproval } from './useEarnApproval'

/** Says that an older approval has to go first, or that the order takes a second fee. */
export function ApprovalNotes({
  leave,
  symbol,
  coin,
}: {
  leave: Pick<ReturnType<typeof useEarnApproval>, 'isReady' | 'needsReset' | 'isWaiting'>
  /** Of the token that is taken. */
  symbol: string
  /** What fees are paid in. */
  coin: string
}) {
  const { formatMessage } = useIntl()
  return (
    <>
      {leave.needsReset && !leave.isWaiting && (
        <Alert
          type="info"
          icon="InfoCircleOutline"
          title={formatMessage({ id: ETranslations.earn_reset_approval_desc }, { symbol })}
        />
      )}
      {!leave.isReady && !leave.needsReset && !leave.isWaiting && (
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.earn_approval_second_fee }, { coin })}
        </SizableText>
      )}
    </>
  )
}
