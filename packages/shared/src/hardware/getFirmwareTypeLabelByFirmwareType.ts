import { EFirmwareType } from '@shared/enums/firmwareType'

/** Most firmware is universal, so that it is named only where it is asked for. */
export function getFirmwareTypeLabelByFirmwareType({
  firmwareType = EFirmwareType.Universal,
  returnUniversal = false,
  displayFormat,
}: {
  firmwareType?: EFirmwareType
  returnUniversal?: boolean
  /** For a text that goes on behind it. */
  displayFormat?: 'withSpace'
}): string {
  const suffix = displayFormat === 'withSpace' ? ' ' : ''
  if (firmwareType === EFirmwareType.BitcoinOnly) return `Bitcoin-Only${suffix}`
  return returnUniversal ? `Universal${suffix}` : ''
}
