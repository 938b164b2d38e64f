/** A hardware device that a search found. */
export type SearchDevice = {
  connectId: string
  name: string
  deviceType: string
  deviceId?: string
  uuid?: string
}
