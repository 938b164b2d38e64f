import { EDeviceType } from '@shared/enums/deviceType'

/** Whether a model has a touchscreen. It asks for its PIN there, and shows pictures in colour. */
export const isHavraDevice = (deviceType: string | undefined): boolean =>
  deviceType === EDeviceType.Havra || deviceType === EDeviceType.Ulvo
