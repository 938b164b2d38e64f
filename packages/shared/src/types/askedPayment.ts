import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SignedTx } from '@shared/types/signedTx'

/** A payment that a wallet elsewhere was asked for. Until it answers, there is no id. */
export type AskedPayment = {
  /** Of the step of a send. */
  uuid: string
  accountId: string
  networkId: string
  signedTx: SignedTx
  decodedTx: DecodedTx
  replaceTxInfo?: ReplaceTxInfo
  askedAt: number
}
