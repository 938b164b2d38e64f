import type { Ur } from '@shared/ur/Ur'

/** One message of an air-gap exchange, as animated QR codes carry it. Its payload needn't be CBOR. */
export type AirGapUR = Ur
