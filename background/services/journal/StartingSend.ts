import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** A step of a send that is being signed. Until then it stands in no history. */
export type StartingSend = {
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  transferPayload?: TransferPayload
}
