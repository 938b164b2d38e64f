import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'

/** What a device is asked for, so that it confirms all that the wallet has. That may be more than there is. */
export function planExistingAccounts({
  existing,
  networkId,
}: {
  existing: WalletAccountsByDeriveType
  networkId: string
}) {
  const accounts = Object.values(existing).flat()
  const indexes = new Set(accounts.flatMap(({ account }) => account.pathIndex ?? []))
  return {
    indexes: [...indexes],
    customNetworks: Object.keys(existing).map((deriveType) => ({ networkId, deriveType })),
  }
}

/** Of what the device has derived, the accounts that the wallet has. */
export function keepExistingAccounts({
  derived,
  existing,
}: {
  derived: WalletAccountsByDeriveType
  existing: WalletAccountsByDeriveType
}): WalletAccountsByDeriveType {
  const keep = ([deriveType, accounts]: [string, WalletAccountsByDeriveType[string]]) => {
    const ids = new Set(existing[deriveType]?.map(({ account }) => account.id))
    return [deriveType, accounts.filter(({ account }) => ids.has(account.id))] as const
  }
  return Object.fromEntries(Object.entries(derived).map(keep))
}
