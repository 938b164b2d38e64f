import { useMedia } from '@components/index'
import { EDeviceType } from '@shared/enums/deviceType'

export type AspectRatioInfo = {
  /** Width by height. */
  ratio: number
  /** The share of a row that one picture takes. */
  flexBasis: '25%' | '33.33333%'
}

const withWideScreens: readonly string[] = [
  EDeviceType.Tarnel,
  EDeviceType.Zelk,
  EDeviceType.Tarnel1s,
  EDeviceType.TarnelAumer,
]

/** How the pictures of a device are laid out. */
export function useAspectRatioInfo({
  sizeInfo,
  deviceType,
}: {
  sizeInfo?: { width?: number; height?: number }
  deviceType: string
}): AspectRatioInfo {
  const { gtMd } = useMedia()
  if (withWideScreens.includes(deviceType)) return { ratio: 2, flexBasis: gtMd ? '25%' : '33.33333%' }
  return { ratio: (sizeInfo?.width ?? 1) / (sizeInfo?.height ?? 1), flexBasis: '25%' }
}

/** How many pictures are shown before the user asks for all. */
export const getCountByFlexBasis = (flexBasis: string): number => (flexBasis === '33.33333%' ? 9 : 8)
