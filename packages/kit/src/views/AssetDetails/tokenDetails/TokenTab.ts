import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { UnheldToken } from '@shared/types/aggregateToken'
import type { AccountToken } from '@shared/types/serverToken'

/** A token of one account on one network. */
export type TokenTab = {
  name: string
  accountId: string
  networkId: string
  token: AccountToken
  /** The home page shows it as one with that of other tabs. */
  isPart?: boolean
  deriveType?: string
  deriveInfo?: AccountDeriveInfo
}

/** Where the account has none of the token, the rest of it is asked for once the tab is opened. */
export type AnyTokenTab = TokenTab | (Omit<TokenTab, 'token'> & { token: UnheldToken })

export const isWholeTab = (tab: AnyTokenTab): tab is TokenTab => 'decimals' in tab.token
