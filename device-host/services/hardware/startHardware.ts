/*
 * Serves the list of releases and the images it names, next to the calls that describe firmware
 * and check devices. Both config files have the same content.
 */
import { localReleasesPath } from '@shared/endpoints/localReleasesPath'
import type { Answer, StartService } from '../Service'
import { fetchFirmwareDetail } from './fetchFirmwareDetail'
import { releaseImages, releases } from './releases'
import { verifyHardware } from './verifyHardware'

const answerWith =
  (type: string, createBody: () => string | Uint8Array): Answer =>
  async ({ response }) => {
    // The body is made anew for each request, so an image takes no memory until somebody downloads
    // it.
    response.writeHead(200, { 'content-type': type, 'cache-control': 'no-store' }).end(createBody())
  }

/** The maker of the simulated devices. */
export const startHardware: StartService = () => ({
  calls: { fetchFirmwareDetail, verifyHardware },
  answers: Object.fromEntries([
    ...['config.json', 'pre-config.json'].map((file) => [
      `${localReleasesPath}/${file}`,
      answerWith('application/json', () => JSON.stringify(releases)),
    ]),
    ...[...releaseImages].map(([path, createBody]) => [
      path,
      answerWith('application/octet-stream', createBody),
    ]),
  ]),
})
