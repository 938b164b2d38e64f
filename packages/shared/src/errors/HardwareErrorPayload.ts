import type { EFirmwareType } from '@shared/enums/firmwareType'

/** What a failed call to a hardware device tells about its failure. */
export type HardwareErrorPayload = {
  /** The device's code, also as text where it crossed a border. */
  code?: number | string
  error?: string
  message?: string
  connectId?: string
  deviceId?: string
  inBluetoothCommunication?: boolean
  params?: {
    firmwareType?: EFirmwareType
    /** How many inputs a transaction may have. */
    count?: number
    /** The lowest firmware version that will do. */
    require?: string
  }
}
