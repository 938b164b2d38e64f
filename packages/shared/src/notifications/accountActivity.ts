import type { AccountActivitySettings } from '@shared/types/notification'

type Switches = { settings: AccountActivitySettings | undefined; walletId: string }

export const isWalletActivityEnabled = ({ settings, walletId }: Switches): boolean =>
  settings?.[walletId]?.enabled === true

/** Wallets of single accounts name them by their own ids, all others by those of their indexed accounts. */
export const isAccountActivityEnabled = ({
  settings,
  walletId,
  accountId,
}: Switches & { accountId: string }): boolean =>
  isWalletActivityEnabled({ settings, walletId }) &&
  settings?.[walletId]?.accounts[accountId]?.enabled === true
