import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

type EmptyApprovalProps = {
  /** Nobody tells all, so that none may be denied. */
  isUntold?: boolean
  /** Which ones would be there. */
  listed?: string
}

export function EmptyApproval({ isUntold = false, listed }: EmptyApprovalProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      minHeight={emptyHeight}
      testID="Wallet-No-Approval-Empty"
      icon="ClockTimeHistoryOutline"
      title={formatMessage({
        id: isUntold ? ETranslations.global_no_data : ETranslations.wallet_title_no_approvals,
      })}
      description={listed ?? formatMessage({ id: ETranslations.wallet_description_no_approvals })}
    />
  )
}
