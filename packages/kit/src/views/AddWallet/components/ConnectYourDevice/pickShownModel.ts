import { EDeviceType } from '@shared/enums/deviceType'

const { Zelk, Tarnel, Tarnel1s, TarnelAumer, Havra, Ulvo } = EDeviceType

/** The model that stands for all that the user may have. */
export const pickShownModel = (deviceTypes: readonly string[]): EDeviceType =>
  [Zelk, Tarnel, Tarnel1s, TarnelAumer, Havra].find((type) => deviceTypes.includes(type)) ?? Ulvo
