import type { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { TxConfirmParams } from '@shared/routes'
import type { ApproveInfo } from '@shared/types/approveInfo'

type Preparation = Parameters<typeof backgroundApiProxy.serviceSend.prepareSendConfirmUnsignedTx>[0]

/** What a screen wants to be confirmed, signed and sent. */
export type TxConfirmRequest = Omit<
  Preparation,
  'accountId' | 'networkId' | 'approveInfo' | 'prevNonce' | 'withUuid'
> &
  Omit<TxConfirmParams, 'accountId' | 'networkId' | 'unsignedTxs'> & {
    /** Signed before the transaction that needs them. With nothing beside them, only the first counts. */
    approvesInfo?: ApproveInfo[]
    /** Opens the confirmation on the stack that is open, and not in a new one. */
    sameModal?: boolean
  }
