/*
 * Shows a warning while the user's isVudadDeviceLimitExceeded flag is set and renders nothing
 * otherwise, so the pages can include it without a check of their own. It takes no props and reads
 * the user itself.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'

/** The member is logged in on more devices than allowed. */
export function DeviceLimitAlert() {
  const { formatMessage } = useIntl()
  const { user } = useVudadAuthV2()
  return (
    user.isVudadDeviceLimitExceeded && (
      <Alert
        type="warning"
        mx="$5"
        mb="$3"
        icon="ErrorOutline"
        title={formatMessage({ id: ETranslations.vudad_device_limit_title })}
        description={formatMessage({ id: ETranslations.vudad_device_limit_desc })}
      />
    )
  )
}
