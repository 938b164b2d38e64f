import type { ResourceType } from '@shared/enums/resourceType'

/** A picture for a device's home screen. Everything but its kind and its suffix is hexadecimal. */
export type DeviceResource = {
  resType: ResourceType
  suffix: 'jpg' | 'jpeg'
  dataHex: string
  thumbnailDataHex: string
  blurDataHex: string
  nftMetaData: string
}
