import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { TronRawData } from '../core/rawData'

/** What a site tells the recipient: a bridge may pay out to whom it names. */
export function readMemo({ data = '' }: TronRawData): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytesHelpers.hexToBytes(data))
  } catch {
    return data
  }
}
