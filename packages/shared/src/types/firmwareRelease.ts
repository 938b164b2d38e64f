import type { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'

/** Major, minor and patch. */
type VersionNumbers = [number, number, number]

/** Markdown by locale. */
export type Changelog = Record<string, string>

export type ReleaseEntry = {
  version: VersionNumbers
  /** Where its image is. This and the other places may be relative to that of the release data. */
  url?: string
  firmwareType?: EFirmwareType
  /** Older devices do nothing else before they have it. */
  required?: boolean
  changelog?: Changelog
  /** Where the pictures and texts of a touchscreen are: those that this release changed, and all of them. */
  resource?: string
  fullResource?: string
  /** An update from below the first to the second or above needs all resources first. */
  fullResourceRange?: [string, string]
  bootloaderResource?: string
  bootloaderVersion?: VersionNumbers
  displayBootloaderVersion?: VersionNumbers
  /** The first firmware that needs that bootloader. */
  bootloaderRelatedFirmwareVersion?: VersionNumbers
  bootloaderChangelog?: Changelog
}

/** By "ble" for Bluetooth firmware, and by the fields of the other firmwares. */
export type DeviceReleases = Partial<Record<string, ReleaseEntry[]>>

/** Also of the desktop's bridge. */
export type ReleaseConfig = Partial<Record<`${EDeviceType}`, DeviceReleases>> & {
  bridge?: { changelog?: Changelog[] }
}

export type ReleaseStatus = 'valid' | 'outdated' | 'required' | 'none' | 'unknown'

export type ReleaseInfo = {
  status: ReleaseStatus
  /** Of all that is newer, the newest first. */
  changelog: Changelog[]
  release: ReleaseEntry | undefined
  bootloaderMode: boolean
  shouldUpdate?: boolean
}

export type BridgeReleaseInfo = {
  shouldUpdate: boolean
  status: ReleaseStatus
  releaseVersion: string
  changelog: Changelog[]
}
