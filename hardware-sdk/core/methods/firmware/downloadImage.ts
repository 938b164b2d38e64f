/*
 * Fetches images by their place in the release data and lets them through when they are whole and
 * are what was asked for. downloadFirmware() picks a release and states what its image must say
 * about itself; downloadImage() fetches it and compares. The errors thrown here are mostly plain
 * ones, which the calling methods turn into download errors.
 */
import { platform } from '@platform/index'
import { longestFile } from '@platform/ports/requests'
import { HARDWARE_RELEASES_URL } from '@shared/constants/buildSettings'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { isWholeImage, readFirmwareImage, type ImageDescription } from '../../../protocol/firmwareImage'
import { HardwareError } from '../../definitions/HardwareError'
import { getDeviceBootloaderVersion, getDeviceType } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import type { UpdateType } from '../../facts/firmwareFields'
import { isAtLeast, type VersionNumbers } from '../../facts/versions'
import { listReleases, type ReleaseQuestion } from '../../releases/firmwareReleases'
import { findLatestRelease } from '../../releases/releaseLists'
import { readArchive } from './readArchive'

const timeoutMs = 120_000

/** A device that gets half an image would start no more. */
export function checkImage(image: Uint8Array): Uint8Array {
  // Hands back the same bytes, so that callers can use the check inside an expression.
  if (isWholeImage(image)) return image
  throw new HardwareError(HardwareErrorCode.CheckDownloadFileError)
}

/**
 * The part must be named; further fields of the description are compared when given. The features
 * serve the comparison and aren't compared themselves.
 */
type Wanted = Pick<ImageDescription, 'part'> & Partial<ImageDescription> & { features: Features }

/** Anywhere else on the device, a file could be firmware that the next restart installs. */
const isPicture = ({ name }: { name: string }): boolean => name.startsWith('res/') && !name.includes('..')

/** An image may be genuine and still harm: one of the other firmware type wipes the device, an older one has old faults. */
function checkIsWanted(image: Uint8Array, { features, ...wanted }: Wanted): void {
  const { description, content } = readFirmwareImage(image)
  // An image that doesn't mention isBitcoinOnly counts as false. Otherwise undefined would differ
  // from an expected false, and a fitting image would be refused.
  const { isBitcoinOnly = false, ...others } = description
  const told: Record<string, unknown> = { isBitcoinOnly, ...others }
  const expected = { model: getDeviceType(features), ...wanted }
  // Fields that nobody asked for don't matter: for resources, model and part are compared, not the
  // version.
  const isOther = Object.entries(expected).some(([field, value]) => told[field] !== value)
  // The same version passes: on a device with 2.1.0, an image of 2.1.0 is accepted and one of
  // 2.0.9 refused.
  const isOlder =
    wanted.part === 'boot' && !isAtLeast(others.version, getDeviceBootloaderVersion(features).join('.'))
  // The archive is unpacked for resources alone. One file outside "res/", or with ".." in its
  // name, is enough to refuse all of it.
  const bringsMore = wanted.part === 'resource' && !readArchive(content).every(isPicture)
  if (isOther || isOlder || bringsMore) throw new Error('The image is another one than was announced')
}

/** By its place in the release data. */
export async function downloadImage(place: string, wanted: Wanted): Promise<Uint8Array> {
  // The release data may hold whole addresses or paths; a path is put behind the base address.
  const url = URL.canParse(place) ? place : `${HARDWARE_RELEASES_URL}/${place}`
  const { status, body } = await platform.requests.send({ url, timeoutMs, maxBytes: longestFile })
  if (status !== 200) throw new Error(`Request failed with status code ${status}`)
  // Wholeness comes first, because the description is read out of the image itself.
  checkIsWanted(checkImage(body), wanted)
  return body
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
  // A release without an address for its image is as good as none.
  if (!release?.url) throw new Error(`No ${updateType} ${targetVersion ?? ''} for this device`)
  // Type and version come from the question and the chosen release, so an image of another version
  // at the same place is refused. The bitcoin-only mark is compared for firmware, not for ble.
  return downloadImage(release.url, {
    features: question.features,
    part: updateType,
    version: release.version.join('.'),
    ...(updateType === 'firmware' && {
      isBitcoinOnly: question.firmwareType === EFirmwareType.BitcoinOnly,
    }),
  })
}
