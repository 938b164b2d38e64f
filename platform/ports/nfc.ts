export type Nfc = {
  isSupported: () => Promise<boolean>
  /** Sends one command to the card at the reader and gives its answer. */
  transceive: (command: Uint8Array) => Promise<Uint8Array>
}
