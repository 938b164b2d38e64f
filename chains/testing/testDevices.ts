import type { AirGapSdk, HardwareSdk } from '../base/types'

const unexpected = async (): Promise<never> => {
  throw new Error('The test expects nobody to ask a device for this')
}
const unexpectedNow = (): never => {
  throw new Error('The test expects nobody to ask a device for this')
}

/** A test says what its device answers; anything else fails. */
export const createHardwareSdk = (answers: Partial<HardwareSdk>): HardwareSdk => ({
  allNetworkGetAddress: unexpected,
  btcGetAddress: unexpected,
  btcSignTransaction: unexpected,
  btcSignPsbt: unexpected,
  btcSignMessage: unexpected,
  lnurlAuth: unexpected,
  evmGetAddress: unexpected,
  evmSignTransaction: unexpected,
  evmSignMessage: unexpected,
  evmSignTypedData: unexpected,
  solGetAddress: unexpected,
  solSignTransaction: unexpected,
  solSignMessage: unexpected,
  solSignOffchainMessage: unexpected,
  ...answers,
})

export const createAirGapSdk = (chains: Partial<AirGapSdk>): AirGapSdk => ({
  btc: {
    generatePSBT: unexpectedNow,
    parsePSBT: unexpectedNow,
    generateSignRequest: unexpectedNow,
    parseSignature: unexpectedNow,
  },
  eth: { generateSignRequest: unexpectedNow, parseSignature: unexpectedNow },
  sol: { generateSignRequest: unexpectedNow, parseSignature: unexpectedNow },
  ...chains,
})
