import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function UnsupportedSwapWarning({ customMessage }: { customMessage?: string }) {
  const { formatMessage } = useIntl()
  return (
    <Alert
      type="warning"
      icon="InfoCircleOutline"
      title={formatMessage({ id: ETranslations.dexmarket_swap_unsupported_title })}
      description={customMessage ?? formatMessage({ id: ETranslations.dexmarket_swap_unsupported_desc })}
    />
  )
}
