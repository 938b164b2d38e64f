/*
 * Brings the builds a device tells of and the published ones into one shape, so that they can be
 * shown and compared. Both parsers go through `formatVersionWithHash`, which turns missing fields
 * into empty text. `compareDeviceVersions` works on raw values; the formatted text plays no part
 * in it.
 */
import { EFirmwareVerifyType } from '@shared/enums/firmwareVerifyType'
import type { MessageOf } from './protocol/messageTable'

type RawVersion = { version: string; checksum: string; commitId: string }

/** One build of a firmware. */
type VersionWithHash = {
  raw: RawVersion
  /** For the user to compare; "-" when only the version is known. */
  formatted: string
  releaseUrl?: string
}

type DeviceVersions = Record<'firmware' | 'bluetooth' | 'bootloader', VersionWithHash>

/** What the maker publishes of a build. */
type ServerVerifyInfo = RawVersion & { type: `${EFirmwareVerifyType}`; releaseUrl?: string }

type Told = { [Name in keyof RawVersion]?: string } & { releaseUrl?: string }

/**
 * Version '4.1.0' with commit 'abc1234' and checksum '0123456789ab' gives '4.1.0
 * (abc1234-0123456)'. Without a version the result is empty, even if the other two are there.
 */
function formatVersion({ version, checksum, commitId }: RawVersion): string {
  if (!version) return ''
  return checksum && commitId ? `${version} (${commitId}-${checksum.slice(0, 7)})` : '-'
}

export function formatVersionWithHash({
  version = '',
  checksum = '',
  commitId = '',
  releaseUrl = '',
}: Told): VersionWithHash {
  const raw = { version, checksum, commitId }
  const formatted = formatVersion(raw)
  // Spreading `false` adds nothing, so `releaseUrl` is absent, not empty, when the text is no
  // complete URL.
  return { raw, formatted, ...(URL.canParse(releaseUrl) && { releaseUrl }) }
}

export const parseLocalDeviceVersions = ({
  kelvraFeatures: told,
}: {
  kelvraFeatures: MessageOf<'KelvraFeatures'>
}): DeviceVersions => ({
  firmware: formatVersionWithHash({
    version: told.kelvra_firmware_version,
    checksum: told.kelvra_firmware_hash,
    commitId: told.kelvra_firmware_build_id,
  }),
  bluetooth: formatVersionWithHash({
    version: told.kelvra_ble_version,
    checksum: told.kelvra_ble_hash,
    commitId: told.kelvra_ble_build_id,
  }),
  bootloader: formatVersionWithHash({
    version: told.kelvra_boot_version,
    checksum: told.kelvra_boot_hash,
    commitId: told.kelvra_boot_build_id,
  }),
})

export function parseServerVersionInfos({
  serverVerifyInfos,
}: {
  serverVerifyInfos: readonly ServerVerifyInfo[]
}): DeviceVersions {
  // The last entry wins where a type is listed more than once. A type that isn't listed gets empty
  // fields, which match no build in `compareDeviceVersions`.
  const find = (type: EFirmwareVerifyType) =>
    formatVersionWithHash(serverVerifyInfos.findLast((info) => info.type === type) ?? {})
  return {
    firmware: find(EFirmwareVerifyType.System),
    bluetooth: find(EFirmwareVerifyType.Bluetooth),
    bootloader: find(EFirmwareVerifyType.Bootloader),
  }
}

/** Whether both are the same build. What one of them doesn't tell never matches. */
export const compareDeviceVersions = ({
  local,
  remote,
}: {
  local: RawVersion
  remote: RawVersion
}): boolean =>
  (['version', 'checksum', 'commitId'] as const).every(
    (field) => local[field] !== '' && local[field].toLowerCase() === remote[field].toLowerCase(),
  )
