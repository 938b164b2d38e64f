/** A picture for a device's home screen. */
export type DBHardwareHomeScreen = {
  id: string
  deviceId: string
  imgBase64: string
  name: string
  createdAt: number
}
