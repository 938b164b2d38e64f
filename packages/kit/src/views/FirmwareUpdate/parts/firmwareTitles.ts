import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'

/** In the order in which they matter to the user. */
export const firmwareTitles = {
  firmware: ETranslations.global_firmware,
  bootloader: ETranslations.global_bootloader,
  ble: ETranslations.global_bluetooth,
} satisfies Record<FirmwareUpdateInfo['firmwareType'], ETranslations>
