declare module '@zondax/filecoin-signing-tools' {
  /** A message in the JSON of Filecoin's nodes. */
  type Message = {
    To: string
    From: string
    Nonce: number
    Value: string
    Method: number
    GasLimit: number
    GasFeeCap: string
    GasPremium: string
    Params: string
  }
  /** Gives hex. */
  export function transactionSerialize(message: Message): string
  /** Fails for bytes that aren't written as the network wants them. */
  export function transactionParse(hex: string, isTestnet: boolean): Message
  export function transactionSignRaw(message: Message, key: string): Uint8Array
  export function verifySignature(signature: string, hex: string): boolean
  export function getCid(signed: { Message: Message; Signature: { Type: number; Data: string } }): string
}
