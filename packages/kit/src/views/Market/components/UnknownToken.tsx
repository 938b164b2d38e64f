import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { KelvraServerApiError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'

/** The market has answered, and asking again wouldn't help: it knows no such token, or not even its network. */
export const isRefused = (error: unknown): boolean =>
  error instanceof KelvraServerApiError && (error.code === 400 || error.code === 404)

export function UnknownToken() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.market_unknown_token })}
      description={formatMessage({ id: ETranslations.market_unknown_token_desc })}
    />
  )
}
