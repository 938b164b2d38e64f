/*
 * Checks whether a choice still points to an account in the given wallets, and works out a
 * replacement for it. Both functions only compute from their arguments: nothing is read from the
 * store or written to it.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { SelectedAccount } from '@shared/types/selectedAccount'

type WalletsAndChoice = { wallets: RefilledWallet[]; choice: SelectedAccount }

/**
 * The keys are spelled out so that spreading this over a choice clears them. The network and
 * address type aren't among them and survive.
 */
const noAccount: SelectedAccount = {
  walletId: undefined,
  indexedAccountId: undefined,
  othersWalletAccountId: undefined,
  focusedWallet: undefined,
}

const getAccountIds = ({ dbAccounts = [], dbIndexedAccounts = [] }: RefilledWallet): string[] =>
  [...dbIndexedAccounts, ...dbAccounts].map(({ id }) => id)

export function hasChosenAccount({ wallets, choice }: WalletsAndChoice): boolean {
  // An indexed account's id wins when both are set.
  const accountId = choice.indexedAccountId ?? choice.othersWalletAccountId
  const wallet = wallets.find(({ id }) => id === choice.walletId)
  return Boolean(wallet && accountId && getAccountIds(wallet).includes(accountId))
}

/** Stays in the wallet while it has accounts, and works on the chosen network where an account can. */
export function pickNextAccount({ wallets, choice }: WalletsAndChoice): Partial<SelectedAccount> | undefined {
  const filled = wallets.filter((wallet) => getAccountIds(wallet).length > 0)
  const wallet = filled.find(({ id }) => id === choice.walletId) ?? filled[0]
  // No wallet has accounts. A choice that names a wallet is cleared, while one without a wallet
  // needs no change.
  if (!wallet) return choice.walletId ? noAccount : undefined
  const picked = { ...noAccount, walletId: wallet.id, focusedWallet: wallet.id }
  const indexedAccount = wallet.dbIndexedAccounts?.[0]
  if (indexedAccount) return { ...picked, indexedAccountId: indexedAccount.id }
  const { networkId } = choice
  const accounts = wallet.dbAccounts ?? []
  const account =
    accounts.find((candidate) =>
      networkId ? accountHelpers.isAccountCompatibleWithNetwork({ account: candidate, networkId }) : true,
    ) ?? accounts[0]
  // If no account works on the chosen network, the first one is taken and the network follows it.
  // The chosen network stays when no compatible one is found.
  return {
    ...picked,
    othersWalletAccountId: account?.id,
    networkId: (account && accountHelpers.getAccountCompatibleNetwork({ account, networkId })) ?? networkId,
  }
}
