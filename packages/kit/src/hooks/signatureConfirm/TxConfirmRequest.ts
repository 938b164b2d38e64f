import type { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { TxConfirmParams } from '@shared/routes'
import type { ApproveInfo } from '@shared/types/approveInfo'

type Preparation = Parameters<typeof backgroundApiProxy.serviceSend.prepareSendConfirmUnsignedTx>[0]

/** What transactions are to do. */
export type TxPreparation = Omit<Preparation, 'approveInfo' | 'prevNonce' | 'withUuid'> & {
  /** Signed before the transaction that needs them. With nothing beside them, only the first counts. */
  approvesInfo?: ApproveInfo[]
}

/** What a screen wants to be confirmed, signed and sent. */
export type TxConfirmRequest = Omit<TxPreparation, 'accountId' | 'networkId'> &
  Omit<TxConfirmParams, 'accountId' | 'networkId' | 'unsignedTxs'> & {
    /** Opens the confirmation on the stack that is open, and not in a new one. */
    sameModal?: boolean
    /** Asked right before it opens. A server that takes its time could have it open beneath the user's finger. */
    isWanted?: () => boolean
  }
