import { sha256 } from '@noble/hashes/sha2.js'
import { BFC_TYPE_ARG } from '@shared/constants/nativeCoins'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SuiDialect } from '../sui/SuiDialect'

const writeChecksum = (digits: string): string =>
  bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(digits))).slice(0, 4)

/** Sui's transactions. Everything else writes addresses with a checksum. */
export const bfcDialect: SuiDialect = {
  coinType: BFC_TYPE_ARG,
  keyPrefix: 'benfenprivkey',
  methodPrefix: 'bfc',
  readAddress: (text) => {
    const [, digits, checksum] = /^bfc([\da-f]{64})([\da-f]{4})$/.exec(text.toLowerCase()) ?? []
    return digits && writeChecksum(digits) === checksum ? `0x${digits}` : undefined
  },
  writeAddress: (address) => {
    const digits = address.slice(2)
    return `BFC${digits}${writeChecksum(digits)}`
  },
  readAllAddresses: (text) =>
    text.replaceAll(
      /BFC([\da-f]{64})[\da-f]{4}/gi,
      (_address, digits: string) => `0x${digits.toLowerCase()}`,
    ),
  // The chain's own library reads the older of the two forms only.
  writeTransaction: (tx) => tx.serialize(),
}
