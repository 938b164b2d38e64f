import type { PreparedAccount } from '@chains/base/types'

/** Accounts that a preview has derived already. */
export type NetworkAccountsCache = Map<string, PreparedAccount>

export const buildNetworkAccountCacheKey = ({
  walletId,
  networkId,
  deriveType,
  index,
}: {
  walletId: string
  networkId: string
  deriveType: string
  index: number
}): string => JSON.stringify([walletId, networkId, deriveType, index])
