/*
 * Turns the downloaded text into release data that the rest can rely on without checking again.
 * The text is parsed, each known device type gets its lists by firmware field, and each entry is
 * checked field by field. A broken entry is dropped alone, but text without a single readable
 * release fails as a whole.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { Changelog, DeviceReleases, ReleaseEntry } from '@shared/types/firmwareRelease'
import { firmwareFieldList, getFirmwareTypeFromField } from '../facts/firmwareFields'

export type Releases = {
  devices: Partial<Record<EDeviceType, DeviceReleases>>
  bridgeChangelog: Changelog[]
}

/**
 * Exactly three whole numbers from zero up: [4, 1, 0] passes, [4, 1] and 'broken' don't.
 */
const isVersion = (value: unknown): boolean =>
  Array.isArray(value) && value.length === 3 && value.every((part) => Number.isSafeInteger(part) && part >= 0)

const isText = (value: unknown): boolean => typeof value === 'string'

const isChangelog = (value: unknown): value is Changelog =>
  isPlainObject(value) && Object.values(value).every(isText)

/**
 * Keyed by the fields of ReleaseEntry, so a field added to that type won't compile until it has a
 * check here.
 */
const checks: Record<keyof ReleaseEntry, (value: unknown) => boolean> = {
  version: isVersion,
  url: isText,
  firmwareType: isText,
  required: (value) => typeof value === 'boolean',
  changelog: isChangelog,
  resource: isText,
  fullResource: isText,
  fullResourceRange: (value) => Array.isArray(value) && value.length === 2 && value.every(isText),
  bootloaderResource: isText,
  bootloaderVersion: isVersion,
  displayBootloaderVersion: isVersion,
  bootloaderRelatedFirmwareVersion: isVersion,
  bootloaderChangelog: isChangelog,
}

/**
 * Only the version has to be there. Another field may be missing, but if it is present and wrong,
 * the whole entry goes.
 */
const isEntry = (value: unknown): value is ReleaseEntry =>
  isPlainObject(value) &&
  isVersion(value.version) &&
  Object.entries(checks).every(([field, check]) => value[field] === undefined || check(value[field]))

/** What can't be read is left out: it can't be installed either. */
const readEntries = (value: unknown): ReleaseEntry[] => (Array.isArray(value) ? value.filter(isEntry) : [])

/** Each release of a firmware tells its type, which otherwise only its field would tell. */
export function enrichFirmwareReleaseInfo(device: unknown): DeviceReleases {
  const fields = readFields(device)
  // The entry is spread after the type of its field, so a firmwareType that the entry names itself
  // wins.
  return {
    ble: readEntries(fields.ble),
    ...Object.fromEntries(
      firmwareFieldList.map((field) => [
        field,
        readEntries(fields[field]).map((entry) => ({
          firmwareType: getFirmwareTypeFromField(field),
          ...entry,
        })),
      ]),
    ),
  }
}

/** Fails for what is no release data at all: without any release, each device would count as up to date. */
export function readReleaseConfig(text: string): Releases {
  const config: unknown = JSON.parse(text)
  if (!isPlainObject(config)) throw new TypeError('No release data')
  const { bridge } = config
  const { changelog } = readFields(bridge)
  // Goes through the known device types, not the keys of the data, so a model that the enum lacks
  // is ignored.
  const devices = Object.values(EDeviceType).map(
    (type) => [type, enrichFirmwareReleaseInfo(config[type])] as const,
  )
  // Each type has its lists by now, even if they are empty, so entries have to be counted: an
  // answer like {"error":"…"} is a plain object and gets this far.
  const hasReleases = devices.some(([, lists]) => Object.values(lists).some((entries) => entries?.length))
  if (!hasReleases) throw new TypeError('No releases')
  return {
    devices: Object.fromEntries(devices),
    bridgeChangelog: Array.isArray(changelog) ? changelog.filter(isChangelog) : [],
  }
}
