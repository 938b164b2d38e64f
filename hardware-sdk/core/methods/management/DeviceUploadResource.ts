/*
 * Sends a picture, with its thumbnail, blurred form and metadata, in one UploadResource request.
 * The inherited init checks the payload against the types declared here, then run maps its names
 * to those of the message.
 */
import type { DeviceResource } from '@shared/types/deviceResource'
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { ManagementMethod } from './ManagementMethod'

/** Shows a picture on the home screen of a device with a touchscreen. */
export class DeviceUploadResource extends ManagementMethod<DeviceResource, MessageOf<'Success'>> {
  override strictCheckDeviceSupport = true
  /**
   * Names a single model group. An old TARNEL1S, for one, is refused before a message is sent.
   */
  override getVersionRange = (): VersionRanges => ({ model_havra: { min: '3.0.0' } })
  protected override readonly types = {
    suffix: 'string',
    dataHex: 'hexString',
    thumbnailDataHex: 'hexString',
    blurDataHex: 'hexString',
    nftMetaData: 'string',
  } as const

  run() {
    const { resType, suffix, dataHex, thumbnailDataHex, blurDataHex, nftMetaData } = this.payload
    return this.order('UploadResource', {
      res_type: `${resType}` as const,
      suffix,
      data: dataHex,
      thumbnail_data: thumbnailDataHex,
      blur_data: blurDataHex,
      nft_meta_data: nftMetaData,
    })
  }
}
