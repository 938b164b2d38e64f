import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** A step of a send that the user has confirmed. Until it is signed it stands in no history. */
export type StartingSend = {
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  transferPayload?: TransferPayload
}
