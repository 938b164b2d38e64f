import { EDeviceType } from '@shared/enums/deviceType'

/** Left, top, width, height and the corners' radius, in a square of 64 points. */
export type Plate = readonly [x: number, y: number, width: number, height: number, radius: number]

type DeviceShape = { body: Plate; screen: Plate; keys: readonly Plate[] }

const withFourKeys: DeviceShape = {
  body: [17, 5, 30, 54, 6],
  screen: [21, 10, 22, 19, 2],
  keys: [
    [22, 36, 8, 6, 3],
    [34, 36, 8, 6, 3],
    [22, 47, 8, 6, 3],
    [34, 47, 8, 6, 3],
  ],
}

/** How the models look. */
export const deviceShapes: Record<EDeviceType, DeviceShape> = {
  [EDeviceType.Tarnel]: withFourKeys,
  [EDeviceType.Tarnel1s]: withFourKeys,
  [EDeviceType.TarnelAumer]: withFourKeys,
  [EDeviceType.Zelk]: {
    body: [9, 14, 46, 36, 9],
    screen: [14, 19, 28, 26, 3],
    keys: [
      [45, 21, 6, 10, 3],
      [45, 33, 6, 10, 3],
    ],
  },
  [EDeviceType.Havra]: { body: [16, 4, 32, 56, 4], screen: [19, 8, 26, 42, 2], keys: [[29, 53, 6, 4, 2]] },
  [EDeviceType.Ulvo]: { body: [14, 5, 36, 54, 9], screen: [17, 8, 30, 48, 6], keys: [] },
  [EDeviceType.Unknown]: { body: [17, 7, 30, 50, 6], screen: [21, 12, 22, 26, 2], keys: [[28, 45, 8, 6, 3]] },
}

export const deviceColours = ['#3a4340', '#c9d0cc', '#2f7d69', '#a8765a'] as const

/** Nothing for the name of another picture. */
export function readDeviceImage(name = ''): { deviceType: EDeviceType; colour: string } | undefined {
  const [model, colour] = name.split('-')
  const deviceType = Object.values(EDeviceType).find((type) => type === model)
  return deviceType && { deviceType, colour: deviceColours[Number(colour ?? 0)] ?? deviceColours[0] }
}

export const toDeviceType = (name: string | undefined): EDeviceType =>
  readDeviceImage(name)?.deviceType ?? EDeviceType.Unknown
