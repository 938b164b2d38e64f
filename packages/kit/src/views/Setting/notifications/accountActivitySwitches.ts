import { isAccountActivityEnabled } from '@shared/notifications/accountActivity'
import { listWithHiddenWallets } from '@shared/notifications/listWithHiddenWallets'
import type { AccountActivitySettings } from '@shared/types/notification'
import type { RefilledAccount, RefilledIndexedAccount, RefilledWallet } from '@shared/types/refilledRecords'

type WalletAccounts = Pick<RefilledWallet, 'id' | 'dbAccounts' | 'dbIndexedAccounts'>

export const listAccounts = ({
  dbAccounts,
  dbIndexedAccounts,
}: WalletAccounts): (RefilledAccount | RefilledIndexedAccount)[] => dbAccounts ?? dbIndexedAccounts ?? []

export const countEnabled = (settings: AccountActivitySettings, wallets: WalletAccounts[]): number =>
  wallets.flatMap((wallet) =>
    listAccounts(wallet).filter(({ id: accountId }) =>
      isAccountActivityEnabled({ settings, walletId: wallet.id, accountId }),
    ),
  ).length

/** The wallet that has something switched on, or else the first. */
export const getDefaultExpandWalletId = ({
  settings,
  wallets,
}: {
  settings: AccountActivitySettings
  wallets: RefilledWallet[]
}): string | undefined => {
  const listed = listWithHiddenWallets(wallets)
  return (listed.find(({ id }) => settings[id]?.enabled) ?? listed[0])?.id
}

/**
 * Turns a wallet on with the accounts that were on before, or with all when there were none: a wallet that is on and
 * tells of nothing would look as if it worked. Those beyond the limit go off.
 */
export function switchWallet({
  settings,
  walletId,
  accountIds,
  enabled,
  freePlaces,
}: {
  settings: AccountActivitySettings
  walletId: string
  accountIds: string[]
  enabled: boolean
  freePlaces: number
}): AccountActivitySettings {
  const saved = settings[walletId]?.accounts ?? {}
  if (!enabled) return { ...settings, [walletId]: { enabled, accounts: saved } }
  const chosen = accountIds.filter((id) => saved[id]?.enabled)
  const allowed = (chosen.length > 0 ? chosen : accountIds).slice(0, freePlaces)
  const accounts = Object.fromEntries(accountIds.map((id) => [id, { enabled: allowed.includes(id) }]))
  return { ...settings, [walletId]: { enabled, accounts } }
}

export function switchAccount({
  settings,
  walletId,
  accountId,
  enabled,
}: {
  settings: AccountActivitySettings
  walletId: string
  accountId: string
  enabled: boolean
}): AccountActivitySettings {
  const wallet = settings[walletId] ?? { enabled: false, accounts: {} }
  return {
    ...settings,
    [walletId]: { ...wallet, accounts: { ...wallet.accounts, [accountId]: { enabled } } },
  }
}
