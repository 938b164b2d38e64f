/*
 * Writes the archive of what a touchscreen shows onto a device that runs its normal firmware. The
 * archive comes from the caller or else from the release data, and either way it is checked before
 * the first file is written. Tips tell of the download, progress events of the writing.
 */
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { UI_REQUEST } from '../../definitions/events'
import { getFirmwareType } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import { getSysFullResource } from '../../releases/firmwareReleases'
import { ManagementMethod } from '../management/ManagementMethod'
import { checkImage, downloadImage } from './downloadImage'
import { listResources } from './FirmwareUpdateBaseMethod'
import { writeFiles } from './writeFile'

type Params = {
  /** That of the newest release when missing. */
  binary?: Uint8Array
  firmwareType?: EFirmwareType | null
}

/** Brings all that a touchscreen shows, for a device that lacks some of it. */
export class DeviceFullyUploadResource extends ManagementMethod<Params, void> {
  override skipForceUpdateCheck = true
  override requireDeviceMode = []
  protected override readonly types = { binary: 'buffer', firmwareType: 'string' } as const

  async run() {
    const { features } = this.device
    // Ends quietly, with neither a tip nor an error, when the device has told nothing about itself
    // or waits in its bootloader.
    if (!features || features.bootloader_mode) return
    const { binary } = this.payload
    const archive = binary ? checkImage(binary) : await this.download(features)
    if (!archive) return
    const device = this.context.getDevice()
    await writeFiles(device, listResources(archive), (progress) =>
      this.postMessage({
        type: UI_REQUEST.FIRMWARE_PROGRESS,
        payload: { device: device.toMessageObject(), progress, progressType: 'transferData' },
      }),
    )
  }

  private async download(features: Features): Promise<Uint8Array | undefined> {
    this.postTip(Tip.CheckLatestUiResource)
    // Null counts as missing, too: both fall back to the type that the device has now.
    const firmwareType = this.payload.firmwareType ?? getFirmwareType(features)
    const releases = await this.context.releases.read()
    const place = getSysFullResource({ releases, features, firmwareType })
    // Without a place in the release data there is nothing to write, and run() then succeeds
    // without touching a file.
    if (!place) return undefined
    this.postTip(Tip.DownloadLatestUiResource)
    const archive = await downloadImage(place, { features, part: 'resource' })
    this.postTip(Tip.DownloadLatestUiResourceSuccess)
    return archive
  }

  private postTip(message: Tip): void {
    const device = this.context.getDevice().toMessageObject()
    this.postMessage({ type: UI_REQUEST.FIRMWARE_TIP, payload: { device, data: { message } } })
  }
}
