/*
 * Works out what firmware, changelog and resources a device could get from release data that is
 * already read. From the device's features and the wanted firmware type, listReleases picks one
 * list, and the firmware answers are drawn from it by comparing versions. Version 0.0.0 stands for
 * nothing comparable installed, so that each release above it counts as newer.
 * getFirmwareReleaseInfo joins the separate answers into one, while Bluetooth firmware is judged
 * from the device's own ble list. Nothing is kept between calls.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import type { Changelog, ReleaseEntry, ReleaseInfo, ReleaseStatus } from '@shared/types/firmwareRelease'
import { DeviceModelToTypes } from '../definitions/modelGroups'
import {
  getDeviceBLEFirmwareVersion,
  getDeviceFirmwareVersion,
  getDeviceType,
  getFirmwareType,
} from '../facts/deviceFacts'
import type { Features } from '../facts/Features'
import { getFirmwareUpdateField, type UpdateType } from '../facts/firmwareFields'
import { compareVersions } from '../facts/versions'
import type { Releases } from './readReleaseConfig'
import { findLatestRelease, getReleaseChangelog, getReleaseStatus } from './releaseLists'

/** What is asked about a device: also whether it could get firmware of the other type. */
export type ReleaseQuestion = { releases: Releases; features: Features; firmwareType: EFirmwareType }

type Update = { updateType: UpdateType; targetVersion?: string }

const never = '0.0.0'
const installed = (features: Features) => getDeviceFirmwareVersion(features).join('.')

/** All that there is for a device, in the order of the release data. */
export function listReleases(
  { releases, features, firmwareType }: ReleaseQuestion,
  update: Update = { updateType: 'firmware' },
): readonly ReleaseEntry[] {
  const field = getFirmwareUpdateField({ features, firmwareType, ...update })
  // A model or field without data gives an empty list: its status is then 'valid', its changelog
  // empty and its latest release undefined.
  return releases.devices[getDeviceType(features)]?.[field] ?? []
}

/**
 * The question is passed twice because it also carries updateType and targetVersion; without the
 * second argument the default would ask for plain firmware.
 */
export const getInfo = (question: ReleaseQuestion & Update): ReleaseEntry | null =>
  findLatestRelease(listReleases(question, question)) ?? null

export function getFirmwareStatus(question: ReleaseQuestion): ReleaseStatus {
  const { features, firmwareType } = question
  const type = getDeviceType(features)
  if (type === EDeviceType.Unknown) return 'unknown'
  // Comes before the bootloader check, so that a device without firmware is told as 'none' even
  // while it is in its bootloader.
  if (features.firmware_present === false) return 'none'
  if (features.bootloader_mode && DeviceModelToTypes.model_zelk.includes(type)) return 'unknown'
  const isOtherType = getFirmwareType(features) !== firmwareType
  // The installed version can't be compared with releases of the other type: a device at 4.3.0 is
  // outdated for a list that ends at 4.2.0.
  return getReleaseStatus(listReleases(question), isOtherType ? never : installed(features))
}

export function getFirmwareChangelog(question: ReleaseQuestion): Changelog[] {
  const { features } = question
  const isInBootloader =
    features.bootloader_mode === true && DeviceModelToTypes.model_tarnel.includes(getDeviceType(features))
  // Counted from 0.0.0, the changelog holds the notes of the whole list. A device that leaves
  // firmware_present out counts as having firmware.
  const hasNone = features.firmware_present === false || isInBootloader
  return getReleaseChangelog(listReleases(question), hasNone ? never : installed(features))
}

const hasTouchscreen = ({ features }: ReleaseQuestion) =>
  DeviceModelToTypes.model_havra.includes(getDeviceType(features))

/** The resources of the newest release that brings some. Unless forced, only what the device doesn't have. */
export function getSysResourcesLatestRelease(
  question: ReleaseQuestion & { forcedUpdateRes?: boolean },
): string | undefined {
  if (!hasTouchscreen(question)) return undefined
  const isNew = ({ version }: ReleaseEntry) =>
    question.forcedUpdateRes || compareVersions(version.join('.'), installed(question.features)) > 0
  // Filtered before the newest is sought, since the newest release may bring no resource while an
  // older one does.
  const candidates = listReleases(question).filter((release) => release.resource && isNew(release))
  return findLatestRelease(candidates)?.resource
}

export const getSysFullResource = (question: ReleaseQuestion): string | undefined =>
  hasTouchscreen(question)
    ? findLatestRelease(listReleases(question).filter(({ fullResource }) => fullResource))?.fullResource
    : undefined

export function getFirmwareLatestRelease(question: ReleaseQuestion): ReleaseEntry | undefined {
  const latest = findLatestRelease(listReleases(question))
  // A copy, so that the shared release data stays as it was read. If 4.3.0 has no resource but
  // 4.1.0 has, a device at 4.0.9 gets 4.3.0 with the resource of 4.1.0.
  return latest && { ...latest, resource: latest.resource || getSysResourcesLatestRelease(question) }
}

export const getFirmwareReleaseInfo = (question: ReleaseQuestion): ReleaseInfo => ({
  status: getFirmwareStatus(question),
  changelog: getFirmwareChangelog(question),
  release: getFirmwareLatestRelease(question),
  bootloaderMode: question.features.bootloader_mode ?? false,
})

/** A device that doesn't tell its Bluetooth firmware may have any. */
export function getBleFirmwareReleaseInfo({
  releases,
  features,
}: Omit<ReleaseQuestion, 'firmwareType'>): ReleaseInfo {
  const list = releases.devices[getDeviceType(features)]?.ble ?? []
  const version = getDeviceBLEFirmwareVersion(features).join('.')
  return {
    status: version === never ? 'unknown' : getReleaseStatus(list, version),
    changelog: getReleaseChangelog(list, version),
    release: findLatestRelease(list),
    bootloaderMode: features.bootloader_mode ?? false,
  }
}
