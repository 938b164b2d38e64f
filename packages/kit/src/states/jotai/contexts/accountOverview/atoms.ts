import type { WalletBanner } from '@shared/types/walletBanner'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, withProvider, contextAtom, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextAccountOverview,
  withProvider as withAccountOverviewProvider,
  contextAtomMethod,
}

export type AccountWorth = {
  /** By `buildAccountValueKey`, in the user's currency. */
  worth: Record<string, string>
  /** Of the amounts beside which there is more without a price. */
  partKeys?: string[]
  /** The account or, where there is one, the indexed account that has it. */
  accountId: string
  initialized: boolean
  /** All that the account has anywhere is known, so that older amounts are outdated. */
  updateAll: boolean
}

export const unknownWorth: AccountWorth = { worth: {}, accountId: '', initialized: false, updateAll: false }

export const { atom: accountWorthAtom, use: useAccountWorthAtom } = contextAtom(unknownWorth)

/** Those that the user hasn't closed. */
export const { atom: walletTopBannersAtom, use: useWalletTopBannersAtom } = contextAtom<{
  banners: WalletBanner[]
}>({ banners: [] })
