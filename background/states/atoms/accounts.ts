/*
 * Declares the state that services and screens share about accounts: what is being created, what
 * is loading and what the active account is worth. Every `globalAtom` call gives a `target`,
 * through which services read and write, and a hook for screens. Nothing is computed here, so a
 * value stays as it is until someone writes it. Only `allNetworksPersistAtom` is kept in storage;
 * the others begin with their initial value at each start of the app.
 */
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/**
 * Has three states: undefined, as at the start, means that nobody has set it yet, which a plain
 * falsy check can't tell from false.
 */
export const { target: accountIsAutoCreatingAtom, use: useAccountIsAutoCreatingAtom } = globalAtom<
  boolean | undefined
>({ name: EAtomNames.accountIsAutoCreatingAtom, initialValue: undefined })

/** The account whose addresses are being created. */
export const {
  target: indexedAccountAddressCreationStateAtom,
  use: useIndexedAccountAddressCreationStateAtom,
} = globalAtom<{ walletId: string; indexedAccountId: string } | undefined>({
  name: EAtomNames.indexedAccountAddressCreationStateAtom,
  initialValue: undefined,
})

export const { target: accountManualCreatingAtom, use: useAccountManualCreatingAtom } = globalAtom({
  name: EAtomNames.accountManualCreatingAtom,
  initialValue: { isLoading: false },
})

export const {
  target: accountSelectorAccountsListIsLoadingAtom,
  use: useAccountSelectorAccountsListIsLoadingAtom,
} = globalAtom({ name: EAtomNames.accountSelectorAccountsListIsLoadingAtom, initialValue: false })

export const { target: accountSelectorStatusAtom, use: useAccountSelectorStatusAtom } = globalAtom<{
  /** Milliseconds. */
  passphraseProtectionChangedAt: number | undefined
}>({
  name: EAtomNames.accountSelectorStatusAtom,
  initialValue: { passphraseProtectionChangedAt: undefined },
})

/** What the active account holds: by network, or one amount for an account that is shown on a single one. */
type ActiveAccountValue = {
  accountId: string
  /**
   * Check the form before use: a string is one amount, an object has an amount for each key, and
   * undefined means that no amount is there.
   */
  value: Record<string, string> | string | undefined
  /**
   * Belongs to the amounts in `value`, so the two have to be written together.
   */
  currency: string
}

/**
 * Undefined until a first value is written. Compare its `accountId` with the account at hand,
 * since the value may still be that of another one.
 */
export const { target: activeAccountValueAtom, use: useActiveAccountValueAtom } = globalAtom<
  ActiveAccountValue | undefined
>({ name: EAtomNames.activeAccountValueAtom, initialValue: undefined })

export const { target: allNetworksPersistAtom, use: useAllNetworksPersistAtom } = globalAtom({
  name: EAtomNames.allNetworksPersistAtom,
  initialValue: { showEnabledNetworksOnlyInCopyAddressPanel: false },
  persist: true,
})
