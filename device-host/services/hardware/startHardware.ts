import { models } from '@simulated-device/firmware/models'
import { localReleasesPath } from '@shared/endpoints/localReleasesPath'
import type { DeviceReleases, ReleaseConfig, ReleaseEntry } from '@shared/types/firmwareRelease'
import type { StartService } from '../Service'

const describeRelease = (version: string, changelog: string): ReleaseEntry => {
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number)
  return { version: [major, minor, patch], changelog: { 'en-US': changelog } }
}

/** What the simulated devices run: a new one is up to date. */
const describeReleases = ({ firmware, bluetooth }: (typeof models)['ulvo' | 'tarnel']): DeviceReleases => ({
  'firmware-v7': [describeRelease(firmware, 'First release for simulated devices')],
  ble: [describeRelease(bluetooth, 'First release for simulated devices')],
})

const releases: ReleaseConfig = {
  ulvo: describeReleases(models.ulvo),
  tarnel: describeReleases(models.tarnel),
}

/** The maker of the simulated devices. */
export const startHardware: StartService = () => ({
  answers: Object.fromEntries(
    ['config.json', 'pre-config.json'].map((file) => [
      `${localReleasesPath}/${file}`,
      async ({ response }) => {
        response
          .writeHead(200, { 'content-type': 'application/json', 'cache-control': 'no-store' })
          .end(JSON.stringify(releases))
      },
    ]),
  ),
})
