/*
 * Turns facts that are already loaded into what the device list and the settings show, without
 * waiting for anything.
 */
import { getFirmwareTypeLabelByFirmwareType } from '@shared/hardware/getFirmwareTypeLabelByFirmwareType'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import { hasFirmwareTypes } from '../firmwareType/allowsFirmwareChange'

/** What stands first on a device's page. */
export function summarizeDevice({
  facts: { deviceType, firmwareType, firmwareVersion },
}: {
  facts: Pick<DeviceFacts, 'deviceType' | 'firmwareType' | 'firmwareVersion'>
}) {
  // The template puts no space between the label and the `v`, so a gap has to come from the label
  // itself. An empty version gives '-' with no label at all.
  const typeLabel = getFirmwareTypeLabelByFirmwareType({ firmwareType, displayFormat: 'withSpace' })
  return {
    firmwareType,
    firmwareVersionDisplay: firmwareVersion ? `${typeLabel}v${firmwareVersion}` : '-',
    isAllowChangeFirmwareType: hasFirmwareTypes(deviceType),
    addWallpaperTitleId: isHavraDevice(deviceType)
      ? ETranslations.global_wallpaper_add
      : ETranslations.global_wallpaper,
  }
}
