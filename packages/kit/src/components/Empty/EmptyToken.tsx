import { useIntl } from 'react-intl'
import { Empty, type EmptyProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

export function EmptyToken(props: EmptyProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      height={emptyHeight}
      testID="Wallet-No-Token-Empty"
      icon="CoinsOutline"
      title={formatMessage({ id: ETranslations.send_no_token_message })}
      {...props}
    />
  )
}
