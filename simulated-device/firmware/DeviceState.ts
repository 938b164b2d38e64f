import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { models, type ModelName, type Versions } from './models'
import type { PhraseName } from './publishedPhrases'

/** What the device keeps while it is off. */
export type DeviceState = {
  model: ModelName
  bluetoothId: string
  serialNumber: string
  /** Another one with each wallet. */
  deviceId: string
  /** Missing until a wallet is set up. */
  phrase?: PhraseName
  /** Of the digits 1 to 9. */
  pin?: string
  label?: string
  language: string
  hasPassphrases: boolean
  arePassphrasesTypedHere: boolean
  /** A second PIN, which opens a hidden wallet. */
  attachedPin?: { pin: string; passphrase: string }
  isInBootloader: boolean
  versions: Versions
  /** Firmware for Bitcoin alone. */
  isBitcoinOnly: boolean
  isBatteryLow: boolean
  /** Takes updates, and starts with what it had. */
  keepsFirmware: boolean
  /** Looks like one of the maker's, and isn't. */
  isCounterfeit?: boolean
  needsBackup: boolean
  autoLockDelayMs: number
  u2fCounter: number
  /** What apps note for themselves. */
  flags: number
  /** A picture in hex: JPEG, SVG, or the bits of a monochrome screen. */
  wallpaper?: string
}

const randomHex = (length: number) =>
  bytesHelpers.bytesToHex(crypto.getRandomValues(new Uint8Array(length))).toUpperCase()

export const createDeviceId = (): string => randomHex(12)

/** What a wallet brings, and what goes with it. */
export const emptyDevice = {
  phrase: undefined,
  pin: undefined,
  label: undefined,
  language: 'en-US',
  hasPassphrases: false,
  arePassphrasesTypedHere: false,
  attachedPin: undefined,
  needsBackup: false,
  autoLockDelayMs: 600_000,
  u2fCounter: 0,
  flags: 0,
  wallpaper: undefined,
} satisfies Partial<DeviceState>

/** A device that is ready to use. */
export const createDeviceState = (changes: Partial<DeviceState> = {}): DeviceState => {
  const model = changes.model ?? 'ulvo'
  return {
    ...emptyDevice,
    model,
    bluetoothId: (randomHex(6).match(/../g) ?? []).join(':'),
    serialNumber: `${models[model].serialPrefix}${randomHex(5)}`,
    deviceId: createDeviceId(),
    phrase: 'abandon … about',
    pin: '1234',
    isInBootloader: false,
    versions: models[model].builds.newest,
    isBitcoinOnly: false,
    isBatteryLow: false,
    keepsFirmware: false,
    ...changes,
  }
}
