export type NfcState = 'unsupported' | 'unauthorized' | 'off' | 'on'

/** A card that is held to the phone. */
export type NfcCard = {
  /** It stands in for a real one, and keeps nothing for long. */
  isSimulated?: boolean
  /** Sends one command and gives the card's answer. Rejects once the card was taken away. */
  transceive: (command: Uint8Array) => Promise<Uint8Array>
}

export type Nfc = {
  state: () => Promise<NfcState>
  /** Where the user switches it on, and allows it. */
  openSettings: () => Promise<void>
  /** Waits for a card. The phone works with it until it is taken away or the signal ends that. */
  connect: (args: { signal: AbortSignal }) => Promise<NfcCard>
  /** Shows the cards that stand in for real ones, where there are such. */
  openSimulatedCards?: () => void
}
