/*
 * Reads the wallets, accounts and credentials from the local database and shapes them into one
 * TransferData object. buildTransferData gathers the live records and passes them to
 * composeTransferData, which takes its records as arguments and so works on ones from another
 * source too. There the HD wallets are built first, with their accounts nested inside, then the
 * imported and the watching accounts. Those three maps then decide which credentials go along and
 * what the summary counts. Credentials are copied as they are stored; nothing is decrypted on this
 * path.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { accountSortFn } from '@shared/accounts/transferOrder'
import { WALLET_TYPE_HD, WALLET_TYPE_IMPORTED, WALLET_TYPE_WATCHING } from '@shared/constants/walletTypes'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBCredential } from '@shared/types/dbCredential'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledAccount, RefilledWallet } from '@shared/types/refilledRecords'
import type {
  TransferAccount,
  TransferData,
  TransferHDAccount,
  TransferHDWallet,
  TransferPrivateData,
} from '@shared/types/transferData'

/** Written into each HD wallet's entry, so that a later app can tell how to read it. */
export const HDWALLET_BACKUP_VERSION = 1

/** The user's wallets in the form in which they leave the phone: those whose secrets lie on it, and watched ones. */
export async function buildTransferData({
  backgroundApi,
  isForCloudBackup = false,
}: {
  backgroundApi: BackgroundApi
  isForCloudBackup?: boolean
}): Promise<TransferData> {
  const { localDb, serviceAccount } = backgroundApi
  const { wallets: allWallets } = await serviceAccount.getAllWallets()
  // In listAccounts the filtered list only supplies positions, so accounts of a dropped wallet are
  // still read. Those of a dropped HD wallet fall away later, because buildHdWallets walks the
  // wallets and not the accounts.
  const wallets = allWallets.filter((wallet) => !wallet.isMocked && !localDb.isTempWalletRemoved({ wallet }))
  return composeTransferData({
    backgroundApi,
    isForCloudBackup,
    wallets,
    accounts: await listAccounts({ backgroundApi, wallets }),
    indexedAccounts: (await localDb.getAllIndexedAccounts()).indexedAccounts,
    credentials: await localDb.getAllCredentials(),
  })
}

type StoredWallets = {
  wallets: RefilledWallet[]
  accounts: RefilledAccount[]
  indexedAccounts: DBIndexedAccount[]
  credentials: DBCredential[]
}

/** Of records that may also lie elsewhere than in today's database. */
export async function composeTransferData({
  backgroundApi,
  isForCloudBackup = false,
  wallets,
  accounts,
  indexedAccounts,
  credentials,
}: StoredWallets & { backgroundApi: BackgroundApi; isForCloudBackup?: boolean }): Promise<TransferData> {
  // Matches only where the wallet id inside the account id is the type string itself. That serves
  // the imported and watching lists; HD accounts are grouped by their own wallet ids in
  // buildHdWallets.
  const accountsOf = (type: string) =>
    accounts.filter(({ id: accountId }) => accountHelpers.getWalletIdFromAccountId({ accountId }) === type)

  const hdWallets = await buildHdWallets({
    backgroundApi,
    wallets,
    accounts,
    indexedAccounts,
    isForCloudBackup,
  })
  const toEntries = async (type: string) =>
    byId(await Promise.all(accountsOf(type).map((account) => buildAccountEntry({ backgroundApi, account }))))
  const privateData = {
    wallets: byId(hdWallets),
    importedAccounts: await toEntries(WALLET_TYPE_IMPORTED),
    watchingAccounts: await toEntries(WALLET_TYPE_WATCHING),
  }
  // Credentials are chosen last, since selectCredentials looks up the owner of each one in the
  // maps built above.
  return {
    ...summarize(privateData),
    appVersion: platformEnv.version,
    privateData: { ...privateData, credentials: selectCredentials({ credentials, privateData }) },
  }
}

type Entries = Omit<TransferPrivateData, 'credentials'>

/**
 * If two entries share an id, the later one replaces the earlier.
 */
const byId = <Entry extends { id: string }>(entries: Entry[]): Record<string, Entry> =>
  Object.fromEntries(entries.map((entry) => [entry.id, entry]))

/** In their order. Those that came from a link aren't the user's own. */
async function listAccounts({
  backgroundApi: { localDb, serviceAccount },
  wallets,
}: {
  backgroundApi: BackgroundApi
  wallets: RefilledWallet[]
}): Promise<RefilledAccount[]> {
  // Places start again at 0 in each wallet: accounts ['a', 'b'] give a → 0 and b → 1. An account
  // that no wallet lists takes its position among all accounts instead, say 7. The fallback uses
  // ?? because 0 is a real place.
  const places = new Map(
    wallets.flatMap((wallet) => wallet.accounts.map((accountId, place) => [accountId, place] as const)),
  )
  const { accounts } = await serviceAccount.getAllAccounts()
  // The order info is filled in before the sort, and position counts in the list as it was read,
  // before link accounts are dropped.
  return accounts
    .map((account, position) =>
      localDb.refillAccountOrderInfo({
        account,
        walletAccountsIndex: places.get(account.id) ?? position,
      }),
    )
    .filter(({ id: accountId }) => !accountHelpers.isUrlAccountFn({ accountId }))
    .toSorted(accountSortFn)
}

/** Also one without accounts, as a set-up that broke off leaves it: its phrase may guard money all the same. */
async function buildHdWallets({
  backgroundApi,
  wallets,
  accounts,
  indexedAccounts,
  isForCloudBackup,
}: Omit<StoredWallets, 'credentials'> & {
  backgroundApi: BackgroundApi
  isForCloudBackup: boolean
}): Promise<TransferHDWallet[]> {
  // The name that travels with an HD account is that of its indexed account, not the one in its
  // own record.
  const names = new Map(indexedAccounts.map(({ id, name }) => [id, name]))
  const accountsByWallet = new Map<string, TransferHDAccount[]>()
  for (const account of accounts) {
    const name = names.get(account.indexedAccountId ?? '')
    // Only a missing indexed account leaves the account out. An empty name still counts as a name,
    // hence the comparison with undefined.
    if (name === undefined) continue
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: account.id })
    // Accounts arrive sorted and are appended, so each wallet's list keeps that order.
    const siblings = accountsByWallet.get(walletId)
    const entry = buildHdAccountEntry({ ...account, name })
    if (siblings) siblings.push(entry)
    else accountsByWallet.set(walletId, [entry])
  }

  return Promise.all(
    wallets
      .filter(({ type }) => type === WALLET_TYPE_HD)
      .map(async (wallet): Promise<TransferHDWallet> => {
        const entries = accountsByWallet.get(wallet.id) ?? []
        // An indexed account has one account per network, so its id can repeat. Three accounts
        // with the indexed ids x, x, y give accountIdsLength 3 but indexedAccountUUIDsLength 2.
        const indexedAccountUUIDs = [
          ...new Set(entries.flatMap(({ indexedAccountId }) => indexedAccountId ?? [])),
        ]
        const { id, name, type, backuped, nextIds, walletOrder, avatarInfo, xfp } = wallet
        // A cloud backup counts as a backup, so it sets backuped whatever the wallet had.
        // indexedAccountNames is drawn from all indexed accounts of the wallet, so one without an
        // account on any network keeps its name too. createNetworkParams exists only for a cloud
        // backup and leaves out the default pairs, which a restore has to bring in again.
        return {
          id,
          name,
          type,
          backuped: backuped || isForCloudBackup,
          accounts: entries,
          accountIds: entries.map((entry) => entry.id),
          accountIdsLength: entries.length,
          indexedAccountUUIDs,
          indexedAccountUUIDsLength: indexedAccountUUIDs.length,
          indexedAccountNames: Object.fromEntries(
            indexedAccounts
              .filter(({ walletId }) => walletId === id)
              .map((account) => [account.index, account.name]),
          ),
          nextIds,
          walletOrder,
          avatarInfo,
          version: HDWALLET_BACKUP_VERSION,
          xfp,
          ...(isForCloudBackup && {
            createNetworkParams: (
              await backgroundApi.serviceVudadTransfer.buildHdWalletAccountsCreateParams({
                walletId: id,
                skipDefaultNetworks: true,
                accounts: entries,
              })
            ).createNetworkParams,
          }),
        }
      }),
  )
}

/**
 * Picks its fields by name, so whatever else the record holds, such as its order info, stays out.
 * A new field travels only if it is added to both lists.
 */
const buildHdAccountEntry = ({
  id,
  name,
  address,
  pathIndex,
  indexedAccountId,
  template,
  path,
  impl,
  coinType,
  createAtNetwork,
  networks,
}: DBAccount): TransferHDAccount => ({
  id,
  name,
  address,
  pathIndex,
  indexedAccountId,
  template,
  path,
  impl,
  coinType,
  createAtNetwork,
  networks,
})

/**
 * The entry of an imported or watching account. The address found for its network wins; if that is
 * missing or empty, the stored one stays, hence || and not ??.
 */
async function buildAccountEntry({
  backgroundApi,
  account,
}: {
  backgroundApi: BackgroundApi
  account: RefilledAccount
}): Promise<TransferAccount> {
  const { id, template, name, createAtNetwork, networks, impl, coinType, accountOrder, accountOrderSaved } =
    account
  const { path, type, pub, xpub, xpubSegwit } = account
  return {
    id,
    template,
    name,
    createAtNetwork,
    networks,
    impl,
    coinType,
    accountOrder,
    accountOrderSaved,
    path,
    type,
    pub,
    xpub,
    xpubSegwit,
    address: (await findAddress({ backgroundApi, account })) || account.address,
    version: -1,
  }
}

/** On the network that it was made on: some chains store none. */
async function findAddress({
  backgroundApi: { serviceAccount },
  account: dbAccount,
}: {
  backgroundApi: BackgroundApi
  account: DBAccount
}): Promise<string | undefined> {
  const networkId = await serviceAccount.getAccountCreatedNetworkId({ account: dbAccount })
  // Without a network there is nothing to ask for, and the caller falls back to the stored
  // address.
  if (!networkId) return undefined
  try {
    const query = { dbAccount, accountId: dbAccount.id, networkId, deriveType: 'default' }
    // Awaited inside the try: if the bare promise were returned, its rejection would pass by the
    // catch and fail the whole export.
    return (await serviceAccount.getNetworkAccount(query)).address
  } catch {
    // Its network may be gone. The account must not stay behind with it, nor keep the others here.
    return undefined
  }
}

/**
 * Keeps a credential if its id is that of an exported HD wallet or if it belongs to an exported
 * imported account. Watching accounts are not looked up, as they have no secrets.
 */
function selectCredentials({
  credentials,
  privateData: { wallets, importedAccounts },
}: {
  credentials: DBCredential[]
  privateData: Entries
}): Record<string, string> {
  const exported = credentials.filter(({ id: credentialId }) => {
    // Covers both the credential under an imported account's own id and the TON phrase under an id
    // derived from it, provided that the helper leaves other ids as they are.
    const ownerId = accountHelpers.getAccountIdFromTonMnemonicCredentialId({ credentialId })
    return wallets[credentialId] || importedAccounts[ownerId]
  })
  return Object.fromEntries(exported.map(({ id, credential }) => [id, credential]))
}

/**
 * HD accounts are counted by distinct indexed account, not once per network. publicData carries
 * counts, a time and each HD wallet's xfp, but nothing from the credentials.
 */
function summarize({
  wallets,
  importedAccounts,
  watchingAccounts,
}: Entries): Pick<TransferData, 'isWatchingOnly' | 'isEmptyData' | 'publicData'> {
  const hdWallets = Object.values(wallets)
  // All imported accounts together count as one wallet, and so do all watching ones, if there are
  // any. Two HD wallets with 3 and 1 indexed accounts, 4 imported accounts and none watched give
  // [4, 0], so 2 + 1 = 3 wallets and 4 + 4 + 0 = 8 accounts.
  const singleLists = [importedAccounts, watchingAccounts].map((accounts) => Object.keys(accounts).length)
  const [importedCount = 0, watchingCount = 0] = singleLists
  const hdCount = hdWallets.reduce((sum, { indexedAccountUUIDs }) => sum + indexedAccountUUIDs.length, 0)
  // Also true when there is nothing at all; isEmptyData tells the two apart. An HD wallet without
  // accounts makes both false, because wallets are counted here.
  const isWatchingOnly = hdWallets.length + importedCount === 0
  return {
    isWatchingOnly,
    isEmptyData: isWatchingOnly && watchingCount === 0,
    publicData: {
      walletDetails: Object.fromEntries(hdWallets.map(({ id, xfp }) => [id, { walletXfp: xfp }])),
      dataTime: Date.now(),
      totalWalletsCount: hdWallets.length + singleLists.filter((count) => count > 0).length,
      totalAccountsCount: hdCount + importedCount + watchingCount,
    },
  }
}
