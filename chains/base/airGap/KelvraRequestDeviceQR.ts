import { getShortXfp } from '@shared/accounts/walletFingerprints'
import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { AirGapUR } from '../types'

/** JSON values only. `xfp` names the wallet that is asked. */
export type DeviceRequest = { xfp?: string } & Record<string, unknown>

/** What the app asks of an air-gap device beside signatures, and what the device answers to that. */
export class KelvraRequestDeviceQR {
  readonly type = 'kelvra-app-call-device'
  readonly data: DeviceRequest

  constructor(data: DeviceRequest) {
    this.data = data.xfp === undefined ? data : { ...data, xfp: getShortXfp({ xfp: data.xfp }) }
  }

  /** The payload is plain JSON text, although its field is called "cbor". */
  toUR(): AirGapUR {
    return { type: this.type, cbor: bytesHelpers.utf8ToBytes(JSON.stringify(this.data)) }
  }

  static fromCBOR(cbor: Uint8Array): KelvraRequestDeviceQR {
    return new KelvraRequestDeviceQR(readRecord(cbor))
  }

  /** From a scanned message, or from one that crossed to the background with its payload as hex. */
  static fromUR({ cbor }: { cbor: Uint8Array | string }): KelvraRequestDeviceQR {
    return KelvraRequestDeviceQR.fromCBOR(typeof cbor === 'string' ? bytesHelpers.hexToBytes(cbor) : cbor)
  }
}

function readRecord(bytes: Uint8Array): DeviceRequest {
  const data = parseJson(bytesHelpers.bytesToText(bytes, 'utf8'))
  if (!isPlainObject(data)) throw new KelvraErrorAirGapInvalidQrCode({ autoToast: true })
  const { xfp, ...rest } = data
  return typeof xfp === 'string' ? { ...rest, xfp } : rest
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
