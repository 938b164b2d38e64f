import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

export function EmptyHistory() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      height={emptyHeight}
      testID="Wallet-No-History-Empty"
      icon="ClockTimeHistoryOutline"
      title={formatMessage({ id: ETranslations.global_no_transactions_yet })}
      description={formatMessage({ id: ETranslations.global_no_transactions_yet_desc })}
    />
  )
}
