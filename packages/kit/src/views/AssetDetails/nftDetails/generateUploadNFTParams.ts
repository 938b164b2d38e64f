/*
 * Packs pictures and texts into the resource a device takes as an NFT home screen, keeping the
 * metadata within its limit.
 */
import { ResourceType } from '@shared/enums/resourceType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceResource } from '@shared/types/deviceResource'

/** What a device has room for. */
const longestMetadata = 2048

const write = (metadata: Record<string, string>): Uint8Array =>
  bytesHelpers.utf8ToBytes(JSON.stringify(metadata))

/** An NFT as a device's home screen. The pictures are hexadecimal. */
export async function generateUploadNFTParams({
  screenHex,
  thumbnailHex,
  blurScreenHex,
  metadata,
}: {
  screenHex: string
  thumbnailHex: string
  blurScreenHex: string
  metadata: Record<string, string>
}): Promise<DeviceResource> {
  const whole = write(metadata)
  // Exactly 2048 bytes still pass. Beyond that the subheader is emptied in a copy, so its key
  // remains and the caller's object is unchanged.
  const bytes = whole.length > longestMetadata ? write({ ...metadata, subheader: '' }) : whole
  return {
    resType: ResourceType.Nft,
    suffix: 'jpg',
    dataHex: screenHex,
    thumbnailDataHex: thumbnailHex,
    blurDataHex: blurScreenHex,
    nftMetaData: bytesHelpers.bytesToHex(bytes),
  }
}
