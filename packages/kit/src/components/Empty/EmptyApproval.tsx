import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

export function EmptyApproval() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      height={emptyHeight}
      testID="Wallet-No-Approval-Empty"
      icon="ClockTimeHistoryOutline"
      title={formatMessage({ id: ETranslations.wallet_title_no_approvals })}
      description={formatMessage({ id: ETranslations.wallet_description_no_approvals })}
    />
  )
}
