import { EDeviceType } from '@shared/enums/deviceType'

/** In how many colours devices are drawn. */
const colours = 4

/** Names the picture of a device. Those of several devices of one model differ in their colour. */
export function getDeviceAvatarImage(deviceType: string, serialNumber: string): string {
  if (deviceType === EDeviceType.Unknown || !serialNumber) return deviceType
  const sum = [...serialNumber].reduce((total, letter) => total + letter.charCodeAt(0), 0)
  return `${deviceType}-${sum % colours}`
}
