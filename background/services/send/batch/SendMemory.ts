import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SignedTx } from '@shared/types/signedTx'

export type SentTx = { signedTx: SignedTx; decodedTx: DecodedTx }

export type RememberedTx = SentTx & {
  /** The fee decides how much of the balance is left to send. */
  isMaxSend: boolean
  replaceTxInfo?: ReplaceTxInfo
}

/** What this run of the app knows of its payments beside their records. */
export type SendMemory = {
  /** Those that are on their way right now. */
  sendingTxids: Set<string>
  /** Those that went out, or may have. */
  sentTxs: RememberedTx[]
}

export const createSendMemory = (): SendMemory => ({ sendingTxids: new Set(), sentTxs: [] })
