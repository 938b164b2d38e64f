/*
 * Builds search results for the user's own accounts, found by address or by part of a name. Both
 * searches first collect the matching accounts, then read all their values through readValues, and
 * at last complete each account with its records through readRecords. Ids come in two kinds, of an
 * account by itself or of an indexed one, and isOthersAccount decides which calls fit.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { nameWallet } from '@shared/accounts/nameWallet'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { FoundAddress, UniversalSearchItem } from '@shared/types/universalSearch'

type AddressItem = UniversalSearchItem<EUniversalSearchType.Address>

/** Of an account by itself, or of an indexed one by that one's id. */
type AccountOnNetwork = { backgroundApi: BackgroundApi; accountId: string; networkId: string }

type Records = Pick<FoundAddress, 'wallet' | 'account' | 'indexedAccount'>

async function readRecords({
  backgroundApi: { serviceAccount },
  accountId,
  networkId,
}: AccountOnNetwork): Promise<Records> {
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  const wallet = await serviceAccount.getWalletSafe({ walletId })
  if (accountHelpers.isOthersAccount({ accountId })) {
    return { wallet, account: await serviceAccount.getAccount({ accountId, networkId }) }
  }
  const indexedAccount = await serviceAccount.getIndexedAccount({ id: accountId })
  // An indexed account has an account per network, so without a network there is none to read. The
  // result then has a name but no address.
  const [found] = networkId
    ? await serviceAccount.getNetworkAccountsInSameIndexedAccountId({
        indexedAccountId: accountId,
        networkIds: [networkId],
      })
    : []
  // The account is undefined too when the indexed one has none on this network yet.
  return { wallet, account: found?.account, indexedAccount }
}

/** At once for all: a name may have found thousands. */
async function readValues({
  backgroundApi: { serviceAccountProfile },
  accounts,
}: {
  backgroundApi: BackgroundApi
  accounts: { accountId: string }[]
}): Promise<Map<string, FoundAddress['accountsValue']>> {
  // The two kinds of ids are valued by different calls. Values are an extra: if either call fails,
  // the map is empty and the accounts are still listed, just without them.
  const values = await Promise.all([
    serviceAccountProfile.getAccountsValue({ accounts: accounts.filter(accountHelpers.isOthersAccount) }),
    serviceAccountProfile.getAllNetworkAccountsValue({
      accounts: accounts.filter((account) => !accountHelpers.isOthersAccount(account)),
    }),
  ]).catch(() => [])
  // Keyed by id, since the two lists joined here no longer follow the order of the accounts.
  return new Map(values.flat().map((value) => [value.accountId, value]))
}

/**
 * Checks nothing and calls the address valid, so it has to come from an account's record or from
 * an earlier validation.
 */
const describeAddress = (address: string) => ({
  isValid: true,
  displayAddress: address,
  normalizedAddress: address,
  encoding: EAddressEncodings.P2PKH,
})

/**
 * Wallet and account name together, as in "Savings / Rent".
 */
const writeName = (...names: string[]) => names.join(' / ')

/** What can't be read is left out. */
const gather = async (items: Promise<AddressItem | undefined>[]): Promise<AddressItem[]> =>
  (await Promise.all(items.map((item) => item.catch(() => undefined)))).filter((item) => item !== undefined)

/** The user's accounts that have the address, hardware wallets first. */
export async function findInternalWalletAccounts({
  backgroundApi,
  address,
  networkId,
}: {
  backgroundApi: BackgroundApi
  address: string
  networkId: string
}): Promise<AddressItem[]> {
  const { serviceAccount, serviceNetwork } = backgroundApi
  const owners = await serviceAccount.getAccountNameFromAddress({ address, networkId })
  // Without owners the network isn't read, and the next line ends the search for both cases.
  const network = owners.length > 0 ? await serviceNetwork.getNetworkSafe({ networkId }) : undefined
  if (!network) return []
  const values = await readValues({ backgroundApi, accounts: owners })
  // Nothing is sorted here: the order is the one in which getAccountNameFromAddress lists the
  // owners, and gather keeps it.
  return gather(
    owners.map(async ({ walletName, accountName, accountId }): Promise<AddressItem> => ({
      type: EUniversalSearchType.Address,
      payload: {
        addressInfo: describeAddress(address),
        network,
        accountInfo: { accountId, formattedName: writeName(walletName, accountName) },
        accountsValue: values.get(accountId),
        ...(await readRecords({ backgroundApi, accountId, networkId })),
      },
    })),
  )
}

/** On the network where there is one and the account can be used there, else on one of its own. */
export async function searchAccountsByName({
  backgroundApi,
  searchTerm,
  networkId,
}: {
  backgroundApi: BackgroundApi
  searchTerm: string
  networkId?: string
}): Promise<{ items: AddressItem[] }> {
  const term = searchTerm.trim().toLowerCase()
  // Every name includes the empty string, so a blank term would otherwise list all accounts.
  if (!term) return { items: [] }
  const { serviceAccount, serviceNetwork } = backgroundApi
  const { wallets } = await serviceAccount.getWallets({ includingAccounts: true })
  // Indexed accounts take the given network as it is; accounts by themselves get one they are
  // compatible with. Both lists are brought to the same shape first, so one filter serves them:
  // "rEn" was lowered to "ren" and finds "Rent".
  const found = wallets.flatMap(({ dbAccounts = [], dbIndexedAccounts = [], ...wallet }) =>
    [
      ...dbIndexedAccounts.map(({ id, name }) => ({ id, name, shownOn: networkId })),
      ...dbAccounts.map((account) => ({
        id: account.id,
        name: account.name,
        shownOn: accountHelpers.getAccountCompatibleNetwork({ account, networkId }),
      })),
    ]
      .filter(({ name }) => name.toLowerCase().includes(term))
      .map(({ id, ...account }) => ({ ...account, accountId: id, walletName: nameWallet(wallet) })),
  )
  const values = await readValues({ backgroundApi, accounts: found })
  // An account without a network gets an empty shownOn, which makes readRecords skip the network
  // account and leaves network undefined below.
  const items = found.map(async ({ accountId, name, walletName, shownOn = '' }): Promise<AddressItem> => {
    const records = await readRecords({ backgroundApi, accountId, networkId: shownOn })
    // May be missing, and addressInfo is then left out of the payload altogether.
    const address = records.account?.address
    return {
      type: EUniversalSearchType.Address,
      payload: {
        ...(address && { addressInfo: describeAddress(address) }),
        network: shownOn ? await serviceNetwork.getNetworkSafe({ networkId: shownOn }) : undefined,
        accountInfo: { accountId, formattedName: writeName(walletName, name), accountName: name },
        isSearchedByAccountName: true,
        accountsValue: values.get(accountId),
        ...records,
      },
    }
  })
  return { items: await gather(items) }
}
