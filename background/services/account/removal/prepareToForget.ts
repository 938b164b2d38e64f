import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { AccountRemoval } from '@background/dbs/simple/entities/SimpleDbEntityAppCleanup'
import { notificationsSeenAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { generateUUID } from '@shared/helpers/generateUUID'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import { extractUserAddressFromCredentialId } from '../imported/cleanupOrphanedHyperLiquidAgentCredentials'
import { forgetSearches } from './forgetSearches'

type Accounts = { backgroundApi: BackgroundApi; accounts: DBAccount[] }

/**
 * For accounts that are about to be removed: afterwards nobody could tell their addresses any more. Once they are gone,
 * the returned function erases what the device keeps of them. If the app ends before that, the next start does it.
 */
export async function prepareToForget({ backgroundApi, accounts }: Accounts): Promise<() => Promise<void>> {
  const { serviceNetwork, simpleDb } = backgroundApi
  const { networkIds } = await serviceNetwork.getAllNetworkIds()
  const removal: AccountRemoval = {
    accounts: accounts.map(({ id, indexedAccountId, impl }) => ({ id, indexedAccountId, impl })),
    known: await findOnNetworks({ backgroundApi, accounts, networkIds }),
  }
  const id = generateUUID()
  // On a full disk, too, accounts can be removed.
  await runAndLogFailure('A removal will not be finished by the next start', () =>
    simpleDb.appCleanup.saveRemoval({ id, removal }),
  )
  return async () => {
    await forgetRemoved({ backgroundApi, removal, mayShareKey: createKeyComparison(accounts) })
    await simpleDb.appCleanup.saveRemoval({ id, removal: { ...removal, isForgotten: true } })
  }
}

/**
 * Payments, swaps, tokens, NFTs, values, logins, searches, and whom only they paid. What an account has in common with
 * one that stays, stays, and so does all of an account that is still there. Gives the ids of those that are gone.
 */
export async function forgetRemoved({
  backgroundApi,
  removal: { accounts, known },
  mayShareKey = () => true,
}: {
  backgroundApi: BackgroundApi
  removal: AccountRemoval
  /** Spares accounts that stay from being asked for their addresses. */
  mayShareKey?: (account: DBAccount) => boolean
}): Promise<string[]> {
  const { localDb, serviceStaking, serviceSwap, serviceVudadCloudSync, simpleDb } = backgroundApi
  const { left, leftIds } = await findLeft(backgroundApi)
  const impls = new Set(accounts.map(({ impl }) => impl))
  const holders = await findOnNetworks({
    backgroundApi,
    accounts: left.filter((account) => impls.has(account.impl) && mayShareKey(account)),
    networkIds: [...new Set(known.map(({ networkId }) => networkId))],
  })
  // Whoever can sign comes last, and counts.
  const canSign = ({ accountId }: { accountId: string }) => !accountHelpers.isWatchingAccount({ accountId })
  const heirs = new Map(
    holders
      .toSorted((a, b) => Number(canSign(a)) - Number(canSign(b)))
      .map((holder) => [buildAccountLocalAssetsKey(holder), holder.accountId]),
  )
  const gone = known.filter(({ accountId }) => !leftIds.has(accountId))
  const lost = gone.filter((account) => !heirs.has(buildAccountLocalAssetsKey(account)))
  // With the login to its Lightning service an account's coins can be spent.
  await simpleDb.lightning.removeCredentials({
    addresses: lost.map(({ accountAddress }) => accountAddress),
  })
  // An agent trades for its user's account. Whoever only watches that one has none.
  const users = new Set(gone.map(({ accountAddress }) => accountAddress.toLowerCase()))
  for (const { accountAddress } of holders.filter(canSign)) users.delete(accountAddress.toLowerCase())
  const agents = await localDb.getAllHyperLiquidAgentCredentials()
  const credentials = agents.filter(({ id }) =>
    users.has(extractUserAddressFromCredentialId({ credentialId: id })),
  )
  if (credentials.length > 0) await localDb.removeCredentials({ credentials })
  const withXpubs = lost.map(({ networkId, accountAddress: xpubSegwit }) => ({ networkId, xpubSegwit }))
  await simpleDb.btcFreshAddress.removeAccounts(withXpubs)
  await simpleDb.btcFreshAddressMeta.removeAccounts(withXpubs)
  await simpleDb.localHistory.removeAccounts(lost)
  await simpleDb.localHistory.passOn({ removed: gone, heirs })
  await simpleDb.localTokens.removeAccounts(lost)
  await simpleDb.localNFTs.removeAccounts(lost)
  await simpleDb.customTokens.removeAccounts(lost)
  await serviceVudadCloudSync.syncManagers.customToken.forgetClearedRecords()
  await simpleDb.recentRecipients.removePayers(lost)
  await forgetSearches({ backgroundApi, leftIds })
  await notificationsSeenAtom.set(undefined)

  const ids = new Set(accounts.flatMap(({ id, indexedAccountId = id }) => [id, indexedAccountId]))
  const lostIds = [...ids].filter((id) => !leftIds.has(id))
  await simpleDb.accountValue.removeRows(lostIds)
  await simpleDb.askedPayments.removeRows(lostIds)
  await serviceSwap.forgetAccounts(lostIds)
  await serviceStaking.forgetAccounts(lostIds)
  return lostIds
}

/** Of phrases there may be thousands of accounts, and each says by its public key which one it is. */
function createKeyComparison(removed: DBAccount[]): (account: DBAccount) => boolean {
  const readKey = ({ id: accountId, xpub, pub }: DBAccount) =>
    (accountHelpers.isHdAccount({ accountId }) && (xpub || pub)) || undefined
  const keys = new Set(removed.map(readKey))
  return (account) => {
    const key = readKey(account)
    return !key || keys.has(key) || keys.has(undefined)
  }
}

/** Also those of hidden wallets that wait for their passphrase. */
async function findLeft({ localDb }: BackgroundApi): Promise<{ left: DBAccount[]; leftIds: Set<string> }> {
  const { wallets } = await localDb.getAllWallets()
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  const { accounts } = await localDb.getAllAccounts()
  const ownerIds = new Set([...wallets, ...indexedAccounts].map(({ id }) => id))
  const left = accounts.filter(
    ({ id: accountId, indexedAccountId }) =>
      !accountHelpers.isUrlAccountFn({ accountId }) &&
      ownerIds.has(accountHelpers.getWalletIdFromAccountId({ accountId })) &&
      (!indexedAccountId || ownerIds.has(indexedAccountId)),
  )
  return { left, leftIds: new Set([...ownerIds, ...left.map(({ id }) => id)]) }
}

async function findOnNetworks({
  backgroundApi: { serviceAccount },
  accounts,
  networkIds,
}: Accounts & { networkIds: string[] }): Promise<AccountRemoval['known']> {
  const ofAccounts = accounts.map(async ({ id: accountId, impl, address }) => {
    const ownIds = networkIds.filter((networkId) => networkHelpers.getNetworkImpl({ networkId }) === impl)
    const find = (networkId: string) =>
      serviceAccount.getAccountXpubOrAddress({ accountId, networkId, addressToLowerCase: false })
    const [first] = ownIds
    // The same on all of them. Accounts of outside wallets have it elsewhere.
    const isEvm = first && networkHelpers.isEvmNetwork({ networkId: first })
    const shared = isEvm ? address.toLowerCase() || (await find(first)) : undefined
    const found = ownIds.map(async (networkId) => ({
      accountId,
      networkId,
      accountAddress: shared ?? (await find(networkId)) ?? '',
    }))
    return (await Promise.all(found)).filter(({ accountAddress }) => accountAddress)
  })
  return (await Promise.all(ofAccounts)).flat()
}
