/*
 * Compares two wallets or two accounts by their order numbers, for use as sort callbacks.
 */
import { compareNaturally } from '@shared/helpers/compareNaturally'

type OrderedWallet = { walletOrder?: number; walletOrderSaved?: number }
type OrderedAccount = { accountOrder?: number; accountOrderSaved?: number }

/**
 * The saved order counts only where the current one is missing: an order of 0 wins over a saved 5.
 */
const orderOfWallet = ({ walletOrder, walletOrderSaved }: OrderedWallet) =>
  walletOrder ?? walletOrderSaved ?? 0
const orderOfAccount = ({ accountOrder, accountOrderSaved }: OrderedAccount) =>
  accountOrder ?? accountOrderSaved ?? 0

// Transferred wallets are listed in the order in which they are imported.

export const walletSortFn = (a: OrderedWallet, b: OrderedWallet): number =>
  compareNaturally(orderOfWallet(a), orderOfWallet(b))

export const accountSortFn = (a: OrderedAccount, b: OrderedAccount): number =>
  compareNaturally(orderOfAccount(a), orderOfAccount(b))
