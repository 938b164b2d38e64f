import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { AccountToken } from '@shared/types/serverToken'

/** A token of one account on one network. */
export type TokenTab = {
  name: string
  accountId: string
  networkId: string
  token: AccountToken
  deriveType?: string
  deriveInfo?: AccountDeriveInfo
}
