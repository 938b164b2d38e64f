import type { PerpsActiveAccount } from '@background/states/atoms'

/** A trading account that has an address. */
export type SelectedPerpsAccount = PerpsActiveAccount & { accountId: string; accountAddress: string }

export const hasAddress = (account: PerpsActiveAccount): account is SelectedPerpsAccount =>
  Boolean(account.accountId && account.accountAddress)

export type DepositWithdrawFormProps = {
  account: SelectedPerpsAccount
  /** And not in a dialog. */
  isOnPage?: boolean
  onClose: () => void
}
