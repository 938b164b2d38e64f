/** A stored hardware device. */
export type DBDevice = {
  id: string
  name: string
  connectId: string
  uuid: string
  /** As the device reports it. */
  deviceId: string
  /** An `EDeviceType`. */
  deviceType: string
  /** JSON texts. */
  settingsRaw: string
  features: string
  createdAt: number
  updatedAt: number
  /** The firmware version that was found genuine; empty after it was found not to be. */
  verifiedAtVersion?: string
  usbConnectId?: string
  bleConnectId?: string
}
