/*
 * Finds the bootloader image for the connected device, downloads it and hands it to install() of
 * the base class as the sole part. The download is over before install() restarts the device, so a
 * failure up to there leaves the device as it was.
 */
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { getFirmwareType } from '../../facts/deviceFacts'
import { getBootloaderResource } from '../../releases/bootloaderReleases'
import { downloadImage } from './downloadImage'
import { FirmwareUpdateBaseMethod } from './FirmwareUpdateBaseMethod'
import { toDownloadError } from './toDownloadError'

/** Updates the bootloader of a device with a touchscreen. */
export class DeviceUpdateBootloader extends FirmwareUpdateBaseMethod<object> {
  init(): void {}

  async run() {
    return this.install({ bootloader: await this.gather() })
  }

  private async gather(): Promise<Uint8Array> {
    const { features } = this
    this.postTipMessage(Tip.StartDownloadFirmware)
    try {
      const releases = await this.context.releases.read()
      const place = getBootloaderResource({ releases, features, firmwareType: getFirmwareType(features) })
      if (!place) throw new Error('No bootloader for this device')
      const image = await downloadImage(place, { features, part: 'boot' })
      this.postTipMessage(Tip.FinishDownloadFirmware)
      return image
    } catch (error) {
      throw toDownloadError(error)
    }
  }
}
