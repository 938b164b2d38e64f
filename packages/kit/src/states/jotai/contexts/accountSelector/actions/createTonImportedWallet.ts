import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { updateSelectedAccountForSingletonAccount } from './slotChanges'

/** Makes the account of a TON wallet's phrase and selects it. */
export async function createTonImportedWallet(
  get: Getter,
  set: Setter,
  phrase: {
    /** Encoded. */
    mnemonic: string
  },
): Promise<{
  /** The account was there already. */
  isOverrideAccounts: boolean
}> {
  const { serviceAccount } = backgroundApiProxy
  const { networkId, walletId, accounts, isOverrideAccounts } =
    await serviceAccount.createTonImportedWallet(phrase)
  const account = { networkId, walletId, othersWalletAccountId: accounts[0].id }
  await updateSelectedAccountForSingletonAccount(get, set, { num: 0, ...account })
  return { isOverrideAccounts }
}
