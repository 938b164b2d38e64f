import { base32 } from '@scure/base'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'

// Addresses by SEP-23.

/** Makes addresses of accounts begin with "G". */
const ACCOUNT = 6 << 3

/** CRC-16 with the polynomial 0x1021, lower byte first. */
function getChecksum(bytes: Uint8Array): number[] {
  let crc = 0
  for (const byte of bytes) {
    crc ^= byte << 8
    for (let bit = 0; bit < 8; bit += 1) crc = ((crc << 1) ^ (crc & 0x8000 ? 0x1021 : 0)) & 0xffff
  }
  return [crc & 0xff, crc >> 8]
}

/** The wallet has no accounts there: the device only tells its address. */
export const stellarHandlers: DeviceHandlers = {
  StellarGetAddress: createAddressHandler({
    type: 'StellarAddress',
    title: 'Stellar',
    curve: 'ed25519',
    writeAddress: (publicKey) => {
      const account = Uint8Array.of(ACCOUNT, ...publicKey)
      return base32.encode(Uint8Array.of(...account, ...getChecksum(account)))
    },
  }),
}
