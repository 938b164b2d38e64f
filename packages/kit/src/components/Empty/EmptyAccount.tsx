import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** For an account without data. */
export function EmptyAccount() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      testID="Wallet-No-Account-Empty"
      icon="PeopleOutline"
      title={formatMessage({ id: ETranslations.global_no_data })}
    />
  )
}
