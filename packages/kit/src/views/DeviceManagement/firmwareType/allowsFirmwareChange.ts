import { EDeviceType } from '@shared/enums/deviceType'

/** The first bootloaders that know the Bitcoin-only firmware. */
const lowestVersions: Partial<Record<string, string>> = {
  [EDeviceType.Tarnel1s]: '2.1.0',
  [EDeviceType.TarnelAumer]: '2.1.0',
  [EDeviceType.Ulvo]: '2.8.3',
}
const generalLowestVersion = '2.1.0'

/** The other models have one type of firmware. */
export const hasFirmwareTypes = (deviceType: string): boolean => deviceType in lowestVersions

export function allowsFirmwareChange({
  deviceType,
  bootloaderVersion,
}: {
  deviceType: string
  bootloaderVersion: string
}): boolean {
  const lowest = lowestVersions[deviceType] ?? generalLowestVersion
  return bootloaderVersion.localeCompare(lowest, 'en', { numeric: true }) >= 0
}
