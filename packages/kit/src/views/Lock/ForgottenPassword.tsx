import { useIntl } from 'react-intl'
import { Button, Portal } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useResetApp } from '@kit/hooks/useResetApp'

/** Nobody can recover a password, but a phrase brings its wallet back into an empty app. */
export function ForgottenPassword() {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.auth_forgot })
  const explainAndReset = useResetApp({
    title,
    description: formatMessage({ id: ETranslations.auth_forgot_desc }),
    portalContainer: Portal.Constant.APP_STATE_LOCK_CONTAINER_OVERLAY,
  })
  return (
    <Button variant="tertiary" onPress={explainAndReset}>
      {title}
    </Button>
  )
}
