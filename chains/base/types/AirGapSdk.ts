import type { AirGapUR } from './AirGapUR'

/** What the keyrings call of the SDK for air-gap devices. A chain adds its part here. */
export interface AirGapSdk {
  readonly btc: {
    generatePSBT(psbt: Uint8Array): AirGapUR
    /** Hex. */
    parsePSBT(ur: AirGapUR): string
    generateSignRequest(params: {
      requestId: string
      /** Hex. */
      signData: string
      /** A number of the published format. */
      dataType: number
      accounts: { path: string; xfp: string; address: string }[]
      origin: string
    }): AirGapUR
    parseSignature(ur: AirGapUR): {
      requestId?: string
      /** Hex. */
      signature: string
    }
  }
  readonly eth: {
    generateSignRequest(params: {
      requestId: string
      /** Hex without "0x". */
      signData: string
      /** A number of the published format. */
      dataType: number
      path: string
      xfp: string
      chainId: number
      address: string
      origin: string
    }): AirGapUR
    parseSignature(ur: AirGapUR): {
      requestId?: string
      /** Hex without "0x". */
      signature: string
    }
  }
  readonly sol: {
    generateSignRequest(params: {
      requestId: string
      /** Hex. */
      signData: string
      /** A number of the published format. */
      dataType: number
      path: string
      xfp: string
      address: string
      origin: string
    }): AirGapUR
    parseSignature(ur: AirGapUR): {
      requestId?: string
      /** Hex. */
      signature: string
    }
  }
  readonly tron: AirGapSdk['sol']
}
