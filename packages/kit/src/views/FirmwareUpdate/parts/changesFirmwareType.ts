import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'

/** Between universal and Bitcoin-only firmware, which wipes the device. */
export function changesFirmwareType({ updateInfos }: Pick<FirmwareReleaseResult, 'updateInfos'>): boolean {
  const { fromFirmwareType: from, toFirmwareType: to } = updateInfos.firmware
  return from !== undefined && to !== undefined && from !== to
}
