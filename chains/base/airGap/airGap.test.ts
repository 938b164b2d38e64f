/*
 * Sends a request to its payload and back, both as bytes and as hex, and checks which payloads are
 * refused.
 */
import { expect, it } from 'vitest'
import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { KelvraRequestDeviceQR } from './KelvraRequestDeviceQR'

it('carries a request as plain JSON text, with the short fingerprint', () => {
  const ur = new KelvraRequestDeviceQR({ xfp: 'f00d--taproot', method: 'm' }).toUR()
  const data = { xfp: 'f00d', method: 'm' }
  expect(JSON.parse(bytesHelpers.bytesToText(ur.cbor))).toEqual(data)
  const asHex = { cbor: bytesHelpers.bytesToHex(ur.cbor) }
  for (const scanned of [ur, asHex]) expect(KelvraRequestDeviceQR.fromUR(scanned).data).toEqual(data)
  // Empty text and "{" fail to parse, while "[]" parses but is no plain object; all end in the
  // same error.
  for (const text of ['', '[]', '{']) {
    const cbor = bytesHelpers.utf8ToBytes(text)
    expect(() => KelvraRequestDeviceQR.fromCBOR(cbor)).toThrow(KelvraErrorAirGapInvalidQrCode)
  }
})
