import type { Question } from './DeviceSide'

export type PinReason = 'unlock' | 'new' | 'repeat' | 'attached'

/** What the device shows while it waits. */
export type Prompt =
  | { kind: 'question'; question: Question }
  | {
      kind: 'pin'
      reason: PinReason
      /** As they stand on the keypad, row by row. */
      digits: string
      /** The app is told the places only, counted from 1. */
      isTypedInApp: boolean
    }
  | { kind: 'passphrase' }
  | { kind: 'phrase'; title: string; choices: readonly string[] }

/** Who holds the device: a window, or a test. */
export type DeviceOwner = {
  /** What was typed or chosen, an empty text for Confirm alone, nothing for Reject. The signal takes it off the screen. */
  answer: (prompt: Prompt, signal: AbortSignal) => Promise<string | undefined>
}
