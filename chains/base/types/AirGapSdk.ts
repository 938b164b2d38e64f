import type { AirGapSignRequest } from '@shared/airGap/airGapRecords'
import type { AirGapUR } from './AirGapUR'

type Signing<Request = AirGapSignRequest> = {
  generateSignRequest(params: Request): AirGapUR
  parseSignature(ur: AirGapUR): {
    requestId?: string
    /** Hex without "0x". */
    signature: string
  }
}

/** What the keyrings call of the SDK for air-gap devices. A chain adds its part here. */
export interface AirGapSdk {
  readonly btc: Signing & {
    generatePSBT(psbt: Uint8Array): AirGapUR
    /** Hex. */
    parsePSBT(ur: AirGapUR): string
  }
  readonly eth: Signing<AirGapSignRequest & { chainId: number }>
  readonly sol: Signing
  readonly tron: Signing
}
