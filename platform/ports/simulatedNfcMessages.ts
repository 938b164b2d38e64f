/** The channel of the phone's reader and the simulated cards. */
export const simulatedNfcChannel = 'SimulatedNfc'

export type SimulatedNfcMessage =
  /** The reader waits for a card. */
  | { kind: 'look' }
  /** A card is held to the phone. Each time has a name of its own. */
  | { kind: 'touch'; touch: string }
  | { kind: 'command'; touch: string; id: number; bytes: Uint8Array }
  | { kind: 'answer'; touch: string; id: number; bytes: Uint8Array }
  | { kind: 'leave'; touch: string }
