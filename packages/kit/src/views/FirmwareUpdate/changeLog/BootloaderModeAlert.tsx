/*
 * Shows a fixed warning that the device is in bootloader mode; the caller decides whether it
 * applies.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** The device takes updates, and nothing else. */
export function BootloaderModeAlert() {
  const { formatMessage } = useIntl()
  return (
    <Alert
      type="warning"
      icon="InfoCircleOutline"
      title={formatMessage({ id: ETranslations.update_device_in_bootloader_mode })}
    />
  )
}
