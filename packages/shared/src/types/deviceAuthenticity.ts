import type { EFirmwareVerifyType } from '@shared/enums/firmwareVerifyType'

/** What a device signed to prove that it is the maker's. */
export type DeviceProof = {
  deviceType: string
  /** The challenge, as text. */
  data: string
  cert: string
  signature: string
}

/** Versions with dots. */
export type PublishedBuildsQuery = {
  deviceType: string
  system: string
  bluetooth: string
  bootloader: string
  firmwareType: 'btconly' | 'universal'
}

/** One build of one of a device's firmwares. */
export type PublishedBuild = {
  type: `${EFirmwareVerifyType}`
  version: string
  checksum: string
  commitId: string
  /** For the user to read about it. */
  releaseUrl?: string
}

type BuildMatch = {
  isMatch: boolean
  /** For the user to compare with what is published: a version and its build. Empty where nothing is. */
  format: string
  releaseUrl?: string
}

/** How the parts of a device compare with what its maker says of them. The certificate has the serial number. */
export type VersionCompareResult = Record<'certificate' | 'firmware' | 'bluetooth' | 'bootloader', BuildMatch>

export type FirmwareAuthentication = {
  /** Its certificate is the maker's, and so is each build whose hash is published. */
  verified: boolean
  payload: DeviceProof
  /** The maker's judgement of the certificate. */
  result: { code: number; message?: string }
  /** Missing where no hashes are published for what the device runs. */
  versionCompareResult?: VersionCompareResult
}
