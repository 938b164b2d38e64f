import { useIntl } from 'react-intl'
import { Alert, useNetInfo } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function NetworkAlert() {
  const intl = useIntl()
  if (useNetInfo().isInternetReachable) return null
  return (
    <Alert
      type="critical"
      icon="CloudOffOutline"
      fullBleed
      title={intl.formatMessage({ id: ETranslations.feedback_you_are_offline })}
    />
  )
}
