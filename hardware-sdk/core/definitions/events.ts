import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import type { Features } from '../facts/Features'
import type { DeviceMessage } from '../session/describeDevice'

export const IFRAME = { CALL: 'iframe-call' } as const

/** Under this name, listeners get all that the SDK asks. Each request also goes out under its own. */
export const UI_EVENT = 'UI_EVENT'

/** What the SDK asks of its user, and the modes in which a device may be. */
export const UI_REQUEST = {
  REQUEST_PIN: Action.REQUEST_PIN,
  REQUEST_BUTTON: Action.REQUEST_BUTTON,
  REQUEST_PASSPHRASE: Action.REQUEST_PASSPHRASE,
  REQUEST_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE: 'REQUEST_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE',
  FIRMWARE_TIP: Action.FIRMWARE_TIP,
  FIRMWARE_PROCESSING: 'FIRMWARE_PROCESSING',
  FIRMWARE_PROGRESS: Action.FIRMWARE_PROGRESS,
  DEVICE_PROGRESS: 'DEVICE_PROGRESS',
  CLOSE_UI_WINDOW: Action.CLOSE_UI_WINDOW,
  PREVIOUS_ADDRESS: Action.PREVIOUS_ADDRESS,
  BLUETOOTH_PERMISSION: Action.BLUETOOTH_PERMISSION,
  BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE: Action.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE,
  WEB_DEVICE_PROMPT_ACCESS_PERMISSION: Action.WEB_DEVICE_PROMPT_ACCESS_PERMISSION,

  BOOTLOADER: 'BOOTLOADER',
  NOT_IN_BOOTLOADER: 'NOT_IN_BOOTLOADER',
  NOT_INITIALIZE: 'NOT_INITIALIZE',
  SEEDLESS: 'SEEDLESS',
} as const

/** What a message brings along, by its type. */
export type SdkMessagePayload = {
  /** Missing where the device hasn't told anything yet. */
  device?: DeviceMessage | null
  /** How a PIN is asked for, or what a button confirms. */
  type?: string
  /** Of a passphrase: the hidden wallet that has to open, if it is known. Empty for the standard wallet. */
  passphraseState?: string
  existsAttachPinUser?: boolean
  /** What a firmware update does. */
  data?: { message: string }
  progress?: number
  progressType?: string
  path?: string
  address?: string
  /** As the device of a call told them at its start. */
  features?: Features
}

/** What the SDK tells its user: a member of `UI_REQUEST` and what belongs to it. */
export type SdkMessage = { type: string; payload?: SdkMessagePayload }

export type DeviceMode = 'BOOTLOADER' | 'NOT_IN_BOOTLOADER' | 'NOT_INITIALIZE' | 'SEEDLESS'

export const UI_RESPONSE = {
  RECEIVE_PIN: 'RECEIVE_PIN',
  RECEIVE_PASSPHRASE: 'RECEIVE_PASSPHRASE',
  SELECT_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE: 'SELECT_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE',
} as const

export type UiResponse =
  | { type: typeof UI_RESPONSE.RECEIVE_PIN; payload: string }
  | {
      type: typeof UI_RESPONSE.RECEIVE_PASSPHRASE
      payload: { value: string; passphraseOnDevice?: boolean; save?: boolean; attachPinOnDevice?: boolean }
    }
  | { type: typeof UI_RESPONSE.SELECT_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE; payload: { deviceId: string } }

export const DEVICE = {
  PIN: 'pin',
  PASSPHRASE: 'passphrase',
  BUTTON: 'button',
  FEATURES: 'features',
  SELECT_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE: 'select-device-in-bootloader-for-web-device',
  CONNECT: 'device-connect',
} as const
