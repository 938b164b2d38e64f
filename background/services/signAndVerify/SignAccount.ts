import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** An address that can sign texts. */
export type SignAccount = {
  account: NetworkAccount
  network: ServerNetwork
  deriveType?: string
  /** Where one account has several kinds of address. */
  deriveLabel?: string
}
