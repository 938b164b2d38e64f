import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'

export type SentTx = { signedTx: SignedTx; decodedTx: DecodedTx }

/** What this run of the app knows of its payments beside their records. */
export type SendMemory = {
  /** Those that are on their way right now. */
  sendingTxids: Set<string>
  /** Those that went out, or may have. */
  sentTxs: SentTx[]
}

export const createSendMemory = (): SendMemory => ({ sendingTxids: new Set(), sentTxs: [] })
