import { platform } from '@platform/index'
import { HARDWARE_RELEASES_URL } from '@shared/constants/buildSettings'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { isWholeImage } from '../../../protocol/firmwareImage'
import { HardwareError } from '../../definitions/HardwareError'
import type { UpdateType } from '../../facts/firmwareFields'
import type { VersionNumbers } from '../../facts/versions'
import { listReleases, type ReleaseQuestion } from '../../releases/firmwareReleases'
import { findLatestRelease } from '../../releases/releaseLists'

const timeoutMs = 120_000

/** A device that gets half an image would start no more. */
export function checkImage(image: Uint8Array): Uint8Array {
  if (isWholeImage(image)) return image
  throw new HardwareError(HardwareErrorCode.CheckDownloadFileError)
}

/** By its place in the release data. */
export async function downloadImage(place: string): Promise<Uint8Array> {
  const url = URL.canParse(place) ? place : `${HARDWARE_RELEASES_URL}/${place}`
  const { status, body } = await platform.requests.send({ url, timeoutMs })
  if (status !== 200) throw new Error(`Request failed with status code ${status}`)
  return checkImage(body)
}

/** Of that version, or the newest one. */
export async function downloadFirmware({
  updateType,
  version,
  ...question
}: ReleaseQuestion & { updateType: UpdateType; version?: VersionNumbers }): Promise<Uint8Array> {
  const targetVersion = version?.join('.')
  const releases = listReleases(question, { updateType, targetVersion })
  const release = targetVersion
    ? releases.find((entry) => entry.version.join('.') === targetVersion)
    : findLatestRelease(releases)
  if (!release?.url) throw new Error(`No ${updateType} ${targetVersion ?? ''} for this device`)
  return downloadImage(release.url)
}
