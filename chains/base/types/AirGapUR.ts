/** One message of an air-gap exchange, as animated QR codes carry it. */
export type AirGapUR = {
  type: string
  /** The payload, whether it is CBOR or not. */
  cbor: Uint8Array
}
