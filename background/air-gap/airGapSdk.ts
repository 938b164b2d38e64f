import type { AirGapSdk } from '@chains/base/types'
import {
  cryptoPsbt,
  ethSignature,
  ethSignRequest,
  signature,
  signRequest,
} from '@shared/airGap/airGapRecords'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** Chains that have no published request share one of our own. */
const signOn = (chain: string): AirGapSdk['sol'] => ({
  generateSignRequest: (request) => signRequest.write({ ...request, chain }),
  parseSignature: signature.read,
})

/** How each chain asks an air-gap device, and reads its answer. */
export const airGapSdk: AirGapSdk = {
  btc: {
    ...signOn('btc'),
    generatePSBT: (psbt) => cryptoPsbt.write(bytesHelpers.bytesToHex(psbt)),
    parsePSBT: cryptoPsbt.read,
  },
  eth: { generateSignRequest: ethSignRequest.write, parseSignature: ethSignature.read },
  sol: signOn('sol'),
  tron: signOn('tron'),
}
