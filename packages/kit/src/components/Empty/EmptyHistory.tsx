import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

type EmptyHistoryProps = {
  /** Nobody tells what else the account did, so that none of it may be denied. */
  isUntold?: boolean
}

export function EmptyHistory({ isUntold = false }: EmptyHistoryProps) {
  const { formatMessage } = useIntl()
  const texts = isUntold
    ? { title: formatMessage({ id: ETranslations.global_no_data }) }
    : {
        title: formatMessage({ id: ETranslations.global_no_transactions_yet }),
        description: formatMessage({ id: ETranslations.global_no_transactions_yet_desc }),
      }
  return (
    <Empty
      minHeight={emptyHeight}
      testID="Wallet-No-History-Empty"
      icon="ClockTimeHistoryOutline"
      {...texts}
    />
  )
}
