import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { changesFirmwareType } from '../parts/changesFirmwareType'

/** What it means to change between universal and Bitcoin-only firmware. */
export function FirmwareChangeFirmwareWarn({
  result,
}: {
  result: Pick<FirmwareReleaseResult, 'updateInfos'>
}) {
  const { formatMessage } = useIntl()
  if (!changesFirmwareType(result)) return null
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
