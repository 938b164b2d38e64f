/*
 * Finds the stored account names behind a Bitcoin address, and gives an empty list as soon as one
 * step finds nothing. The stored lists first turn the address into an extended public key and a
 * path. The account with that key then derives the address again, and only an equal result leads
 * on to the owner's record, which is kept under the same network and key.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { settingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { nameWallet } from '@shared/accounts/nameWallet'
import { networkHelpers } from '@shared/networks/networkHelpers'

type FreshAddressOwner = { accountName: string; accountId: string; walletName: string }

type Query = { backgroundApi: BackgroundApi; address: string; networkId: string }

/** The account that used an address for a payment: one or none. */
export async function getAccountNameFromFreshAddress({
  backgroundApi,
  address,
  networkId,
}: Query): Promise<FreshAddressOwner[]> {
  if (!networkHelpers.isBTCNetwork(networkId)) return []
  if (!(await settingsPersistAtom.get()).enableBTCFreshAddress) return []
  const xpubSegwit = await findXpub({ backgroundApi, address, networkId })
  if (!xpubSegwit) return []
  const owner = await backgroundApi.simpleDb.btcFreshAddressMeta.getRecord({ networkId, xpubSegwit })
  const { lastUsedAccountName, lastUsedAccountId, lastUsedWalletName } = owner ?? {}
  // The sync can note an owner without a wallet name, so a record that lacks one of the three
  // values counts as no owner.
  if (!lastUsedAccountName || !lastUsedAccountId || !lastUsedWalletName) return []
  const id = accountHelpers.getWalletIdFromAccountId({ accountId: lastUsedAccountId })
  const walletName = nameWallet({ id, name: lastUsedWalletName })
  return [{ accountName: lastUsedAccountName, accountId: lastUsedAccountId, walletName }]
}

/** By the account's own key: a server that lists a thief's address would else make it the user's, and an allowed one. */
async function findXpub({ backgroundApi, address, networkId }: Query): Promise<string | undefined> {
  const { localDb, simpleDb } = backgroundApi
  const listed = await simpleDb.btcFreshAddress.findAddress({ address, networkId })
  if (!listed) return undefined
  const { xpubSegwit, path } = listed
  const { accounts } = await localDb.getAllAccounts()
  // Same fallback as in the sync that stores the lists: the segwit key where the account has one,
  // else the plain one. With another order the keys wouldn't meet.
  const dbAccount = accounts.find((account) => (account.xpubSegwit || account.xpub) === xpubSegwit)
  if (!dbAccount) return undefined
  const vault = await vaultFactory.getVault({ networkId, accountId: dbAccount.id })
  // A derivation that fails counts as no match, so the lookup ends without an owner instead of an
  // error.
  const derived = await vault.deriveAddressesByPaths({ dbAccount, paths: [path] }).catch(() => undefined)
  return derived?.[path] === address ? xpubSegwit : undefined
}
