import type { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import type { EDeviceType } from '@shared/enums/deviceType'
import type { EHardwareUiStateAction } from '@shared/enums/hardwareUiStateAction'

/** What a hardware device, or the way to it, asks of the user now. */
export type HardwareUiState = {
  action: EHardwareUiStateAction
  /** Of the device that asks; empty when there is none yet. */
  connectId: string
  payload: {
    uiRequestType: EHardwareUiStateAction
    /** As the device asked, or the finer kind of what the app asks itself; else empty. */
    eventType: string
    deviceType: EDeviceType
    deviceId: string
    connectId: string
    deviceMode: EKelvraDeviceMode
    isBootloaderMode?: boolean
    /** Names the hidden wallet whose passphrase is asked for; missing for a new one, empty for the standard wallet. */
    passphraseState?: string
    rawPayload: unknown
    /** Whoever answers resolves or rejects it. */
    promiseId?: string
    requestPinType?: 'PinEntry' | 'AttachPin'
    firmwareTipData?: { message: string }
    firmwareProgress?: number
    firmwareProgressType?: string
    /** A PIN of the device opens a hidden wallet, too. */
    existsAttachPinUser?: boolean
  }
}
