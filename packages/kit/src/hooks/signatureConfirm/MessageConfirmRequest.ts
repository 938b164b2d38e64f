import type { MessageConfirmParams } from '@shared/routes'

/** A message to be signed, with the account that signs it. */
export type MessageConfirmRequest = MessageConfirmParams & {
  /** Opens the confirmation on the stack that is open, and not in a new one. */
  sameModal?: boolean
}
