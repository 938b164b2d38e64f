import { EDeviceType } from '@shared/enums/deviceType'
import type { ReleaseEntry, ReleaseInfo } from '@shared/types/firmwareRelease'
import { DeviceModelToTypes } from '../definitions/modelGroups'
import { getDeviceBootloaderVersion, getDeviceFirmwareVersion, getDeviceType } from '../facts/deviceFacts'
import { getFirmwareUpdateField } from '../facts/firmwareFields'
import { isAtLeast } from '../facts/versions'
import { getFirmwareLatestRelease, listReleases, type ReleaseQuestion } from './firmwareReleases'
import { findLatestRelease } from './releaseLists'

const { model_zelk, model_havra } = DeviceModelToTypes

const toText = (version: ReleaseEntry['version'] | undefined) => version?.join('.')

export const getBootloaderTargetVersion = (question: ReleaseQuestion): ReleaseEntry['version'] | undefined =>
  listReleases(question).find(({ bootloaderResource }) => bootloaderResource)?.bootloaderVersion

export const getBootloaderRelatedFirmwareVersion = (
  question: ReleaseQuestion,
): ReleaseEntry['version'] | undefined =>
  model_zelk.includes(getDeviceType(question.features))
    ? listReleases(question).find((release) => release.bootloaderRelatedFirmwareVersion)
        ?.bootloaderRelatedFirmwareVersion
    : undefined

export function getBootloaderResource(question: ReleaseQuestion): string | undefined {
  const { features, firmwareType } = question
  const type = getDeviceType(features)
  if (type === EDeviceType.Unknown) throw new Error('Device type is unknown')
  if (!model_havra.includes(type)) return undefined
  const releases = listReleases(question)
  if (releases.length === 0) {
    const field = getFirmwareUpdateField({ features, firmwareType, updateType: 'firmware' })
    throw new Error(
      `Could not found bootloader resource with deviceType:${type} firmwareUpdateField:${field}`,
    )
  }
  return findLatestRelease(releases.filter(({ bootloaderResource }) => bootloaderResource))
    ?.bootloaderResource
}

/** The firmware that the device has, or is about to get, may need a newer bootloader. */
function needsBootloader(question: ReleaseQuestion, willUpdateFirmwareVersion: string | undefined): boolean {
  const { features } = question
  const type = getDeviceType(features)
  const firmware = getDeviceFirmwareVersion(features).join('.')
  const bootloader = getDeviceBootloaderVersion(features).join('.')
  const target = toText(getBootloaderTargetVersion(question))

  if (model_havra.includes(type)) {
    // One that is at the target counts as outdated, too.
    return target !== undefined && isAtLeast(firmware, '4.1.0') && isAtLeast(target, bootloader)
  }
  if (!model_zelk.includes(type) || !willUpdateFirmwareVersion) return false
  const related = toText(getBootloaderRelatedFirmwareVersion(question))
  if (!related || (target && isAtLeast(bootloader, target))) return false
  return isAtLeast(willUpdateFirmwareVersion, related) || isAtLeast(firmware, related)
}

export function getBootloaderReleaseInfo(
  question: ReleaseQuestion & { willUpdateFirmwareVersion?: string },
): ReleaseInfo & { shouldUpdate: boolean } {
  const release = getFirmwareLatestRelease(question)
  const changelog = release?.bootloaderChangelog ?? {}
  const isTold = ['zh-CN', 'en-US'].every((locale) => Object.hasOwn(changelog, locale))
  const shouldUpdate = needsBootloader(question, question.willUpdateFirmwareVersion)
  return {
    status: shouldUpdate ? 'outdated' : 'valid',
    changelog: isTold ? [changelog] : [],
    release,
    bootloaderMode: question.features.bootloader_mode ?? false,
    shouldUpdate,
  }
}
