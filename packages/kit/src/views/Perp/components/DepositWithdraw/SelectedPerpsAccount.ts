import type { PerpsActiveAccount } from '@background/states/atoms'

/** A trading account that has an address. */
export type SelectedPerpsAccount = PerpsActiveAccount & { accountId: string; accountAddress: string }

export const hasAddress = (account: PerpsActiveAccount): account is SelectedPerpsAccount =>
  Boolean(account.accountId && account.accountAddress)
