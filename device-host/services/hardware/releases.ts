/*
 * Builds the list of releases for each model from its newest build, and notes on the way which
 * image belongs to each file that the list names. Both are done once, when the module loads. The
 * order matters: releases has to be made before releaseImages, which copies what publish has
 * gathered by then. The bytes of an image are made only when its function is called.
 */
import { createImage } from '@simulated-device/firmware/createImage'
import { modelNames, models, type ModelName } from '@simulated-device/firmware/models'
import { localReleasesPath } from '@shared/endpoints/localReleasesPath'
import type { DeviceReleases, ReleaseConfig, ReleaseEntry } from '@shared/types/firmwareRelease'

const changelog = (text: string) => ({ 'en-US': text, 'zh-CN': text })

const toNumbers = (version: string): ReleaseEntry['version'] => {
  // Parts that are missing become 0: '2.5' gives [2, 5, 0].
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number)
  return [major, minor, patch]
}

type Image = Parameters<typeof createImage>[0]

/**
 * Filled by publish. Publishing the same image twice, as the two firmware variants do with the
 * bootloader, sets the same key again and adds nothing.
 */
const images = new Map<string, Image>()

/** Gives the place of the image. */
function publish(image: Image): string {
  // The map is keyed by the whole path, but the list gets the bare file name. Only Bitcoin-only
  // images have '-btc' in it, which keeps the two firmwares of one version apart.
  const { model, part, version, isBitcoinOnly } = image
  const place = `${model}-${part}${isBitcoinOnly ? '-btc' : ''}-${version}.bin`
  images.set(`${localReleasesPath}/${place}`, image)
  return place
}

function describeReleases(model: ModelName): DeviceReleases {
  const { hasTouchscreen, builds } = models[model]
  const { firmware, ble, boot } = builds.newest
  // Both variants carry the same version numbers and differ in the firmware image and the
  // changelog. Models without a touchscreen get no resource fields.
  const describeFirmware = (isBitcoinOnly: boolean): ReleaseEntry => ({
    version: toNumbers(firmware),
    url: publish({ model, part: 'firmware', version: firmware, isBitcoinOnly }),
    changelog: changelog(
      isBitcoinOnly ? 'The simulated device knows Bitcoin only' : 'A newer version for simulated devices',
    ),
    ...(hasTouchscreen && {
      resource: publish({ model, part: 'resource', version: firmware }),
      fullResource: publish({ model, part: 'resource', version: firmware }),
    }),
    bootloaderResource: publish({ model, part: 'boot', version: boot }),
    bootloaderVersion: toNumbers(boot),
    displayBootloaderVersion: toNumbers(boot),
    bootloaderRelatedFirmwareVersion: toNumbers(firmware),
    bootloaderChangelog: changelog('A newer bootloader for simulated devices'),
  })
  return {
    'firmware-v7': [describeFirmware(false)],
    'firmware-btc-v7': [describeFirmware(true)],
    ble: [
      {
        version: toNumbers(ble),
        url: publish({ model, part: 'ble', version: ble }),
        changelog: changelog('Newer Bluetooth firmware for simulated devices'),
      },
    ],
  }
}

/** What the maker of the simulated devices has published: a new device has all of it. */
export const releases: ReleaseConfig = Object.fromEntries(
  modelNames.map((model) => [model, describeReleases(model)]),
)

/** By the paths of the images. */
export const releaseImages: ReadonlyMap<string, () => Uint8Array> = new Map(
  [...images].map(([path, image]) => [path, () => createImage(image)]),
)
