/*
 * Warns about what a change of firmware type does to the device. If changesFirmwareType finds a
 * change, the alerts on wiping and recovery are shown, after a banner if the target is
 * Bitcoin-only. If not, mayChangeFirmwareType decides between one alert about an unknown type and
 * nothing at all.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { hasFirmwareTypes } from '@kit/views/DeviceManagement/firmwareType/allowsFirmwareChange'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { changesFirmwareType } from '../parts/changesFirmwareType'

/** A bootloader may not tell it, and the app may never have met the device before. */
const mayChangeFirmwareType = ({
  isBootloaderMode,
  deviceType,
  features: { fw_vendor, capabilities },
  updateInfos,
}: FirmwareReleaseResult) =>
  isBootloaderMode &&
  !fw_vendor &&
  !capabilities &&
  hasFirmwareTypes(deviceType) &&
  updateInfos.firmware.hasUpgrade

/** What it means to change between universal and Bitcoin-only firmware. */
export function FirmwareChangeFirmwareWarn({ result }: { result: FirmwareReleaseResult }) {
  const { formatMessage } = useIntl()
  // Finding no change doesn't prove that there is none. A device in bootloader mode that reports
  // neither fw_vendor nor capabilities, can have several firmware types and has a firmware upgrade
  // waiting still gets a warning.
  if (!changesFirmwareType(result)) {
    return mayChangeFirmwareType(result) ? (
      <Alert
        type="danger"
        icon="ErrorOutline"
        title={formatMessage({ id: ETranslations.device_wipe_data_unknown_type })}
      />
    ) : null
  }
  // A change to Bitcoin-only firmware shows three alerts, a change to universal firmware two.
  return (
    <>
      {result.updateInfos.firmware.toFirmwareType === EFirmwareType.BitcoinOnly && (
        <Alert
          type="info"
          icon="InfoCircleOutline"
          title={formatMessage({ id: ETranslations.device_change_to_btc_only_banner })}
        />
      )}
      {[ETranslations.device_wipe_data_bannner, ETranslations.device_recover_data_banner].map((id) => (
        <Alert key={id} type="danger" icon="ErrorOutline" title={formatMessage({ id })} />
      ))}
    </>
  )
}
