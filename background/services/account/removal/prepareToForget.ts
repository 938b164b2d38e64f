import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'

type Accounts = { backgroundApi: BackgroundApi; accounts: DBAccount[] }
type AccountOnNetwork = { networkId: string; accountAddress: string }

/**
 * For accounts that are about to be removed: afterwards nobody could tell their addresses any more. Once they are gone,
 * the returned function erases what the device keeps of them: payments, swaps, tokens, NFTs, values, and whom only they paid. What
 * an account has in common with one that stays, stays.
 */
export async function prepareToForget({ backgroundApi, accounts }: Accounts): Promise<() => Promise<void>> {
  const known = await findOnNetworks({ backgroundApi, accounts })
  const impls = new Set(accounts.map(({ impl }) => impl))

  return async () => {
    const { serviceAccount, serviceStaking, serviceSwap, serviceVudadCloudSync, simpleDb } = backgroundApi
    const left = await serviceAccount.getAllAccounts({ filterRemoved: true })
    const related = left.accounts.filter(({ impl }) => impls.has(impl))
    const held = new Set(
      (await findOnNetworks({ backgroundApi, accounts: related })).map(buildAccountLocalAssetsKey),
    )
    const lost = known.filter((account) => !held.has(buildAccountLocalAssetsKey(account)))
    // With the login to its Lightning service an account's coins can be spent.
    await simpleDb.lightning.removeCredentials({
      addresses: lost.map(({ accountAddress }) => accountAddress),
    })
    const withXpubs = lost.map(({ networkId, accountAddress: xpubSegwit }) => ({ networkId, xpubSegwit }))
    await simpleDb.btcFreshAddress.removeAccounts(withXpubs)
    await simpleDb.btcFreshAddressMeta.removeAccounts(withXpubs)
    await simpleDb.localHistory.removeAccounts(lost)
    await simpleDb.localTokens.removeAccounts(lost)
    await simpleDb.localNFTs.removeAccounts(lost)
    await simpleDb.customTokens.removeAccounts(lost)
    await serviceVudadCloudSync.syncManagers.customToken.forgetClearedRecords()
    await simpleDb.recentRecipients.removePayers(lost)

    const leftIds = new Set([...left.accounts, ...left.allIndexedAccounts].map(({ id }) => id))
    const ids = accounts.flatMap(({ id, indexedAccountId = id }) => [id, indexedAccountId])
    const lostIds = ids.filter((id) => !leftIds.has(id))
    await simpleDb.accountValue.removeRows(lostIds)
    await simpleDb.askedPayments.removeRows(lostIds)
    await serviceSwap.forgetAccounts(lostIds)
    await serviceStaking.forgetAccounts(lostIds)
  }
}

async function findOnNetworks({ backgroundApi, accounts }: Accounts): Promise<AccountOnNetwork[]> {
  const { serviceAccount, serviceNetwork } = backgroundApi
  const { networks } = await serviceNetwork.getAllNetworks()
  const ofAccounts = accounts.map(async ({ id: accountId, impl }) => {
    const networkIds = networks.filter((network) => network.impl === impl).map(({ id }) => id)
    const find = (networkId: string) =>
      serviceAccount.getAccountXpubOrAddress({ accountId, networkId, addressToLowerCase: false })
    const [first] = networkIds
    // The same on all of them.
    const shared = first && networkHelpers.isEvmNetwork({ networkId: first }) ? await find(first) : undefined
    const found = networkIds.map(async (networkId) => ({
      networkId,
      accountAddress: shared ?? (await find(networkId)) ?? '',
    }))
    return (await Promise.all(found)).filter(({ accountAddress }) => accountAddress)
  })
  return (await Promise.all(ofAccounts)).flat()
}
