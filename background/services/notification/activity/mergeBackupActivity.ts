/*
 * Joins two sets of switches wallet by wallet: what is on in either is on in the result. Only the
 * wallets of `backup` are walked; the spreads carry over wallets and accounts that `saved` alone
 * knows.
 */
import type { AccountActivitySettings } from '@shared/types/notification'

/** What was on before the server allowed fewer accounts, or is on now. */
export const mergeBackupActivity = ({
  saved,
  backup,
}: {
  saved: AccountActivitySettings
  backup: AccountActivitySettings
}): AccountActivitySettings => {
  const wallets = Object.entries(backup).map(([walletId, wallet]) => {
    const now = saved[walletId]
    const accounts = Object.entries(wallet.accounts).map(([id, { enabled }]) => [
      id,
      { enabled: enabled || now?.accounts[id]?.enabled === true },
    ])
    return [
      walletId,
      {
        enabled: wallet.enabled || now?.enabled === true,
        accounts: { ...now?.accounts, ...Object.fromEntries(accounts) },
      },
    ]
  })
  return { ...saved, ...Object.fromEntries(wallets) }
}
