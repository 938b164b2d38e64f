/*
 * Collects the addresses that can sign, along two paths. One looks for the indexed account on each
 * of signNetworkIds; the other, taken for isOthersWallet, finds the single account behind
 * accountId. Each lookup turns its failure into an empty list, so one network that fails doesn't
 * hide the others.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { IMPL_BTC } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { signNetworkIds } from './signNetworkIds'
import type { SignAccount } from './SignAccount'

type Query = { backgroundApi: BackgroundApi; accountId?: string; indexedAccountId?: string }

/** The addresses with which an account can sign texts. What can't be found is left out. */
export async function getSignAccounts({
  isOthersWallet,
  ...query
}: Query & { networkId: string; isOthersWallet?: boolean }): Promise<SignAccount[]> {
  // The networkId from the caller is overwritten here, so the result doesn't depend on the network
  // that is being shown.
  const ofIndexedAccount = await Promise.all(
    signNetworkIds.map((networkId) => findOnNetwork({ ...query, networkId }).catch(() => [])),
  )
  const single = isOthersWallet ? await findSingleAccount(query).catch(() => []) : []
  return [...ofIndexedAccount.flat(), ...single]
}

async function findOnNetwork({
  backgroundApi: { serviceAccount, serviceNetwork },
  indexedAccountId,
  networkId,
}: Query & { networkId: string }): Promise<SignAccount[]> {
  if (!indexedAccountId) return []
  const query = { networkId, indexedAccountId, excludeEmptyAccount: true }
  const { networkAccounts, network } =
    await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes(query)
  const chosenType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
  const isBitcoin = network.impl === IMPL_BTC
  return networkAccounts.flatMap(({ account, deriveType, deriveInfo: { label } }) => {
    if (!account) return []
    // Each way of deriving gives Bitcoin another kind of address, so all are offered, told apart
    // by label. Elsewhere only the type chosen for the network counts.
    if (isBitcoin) return [{ account, network, deriveType, deriveLabel: label }]
    return deriveType === chosenType ? [{ account, network, deriveType }] : []
  })
}

/** Signing is the same on all networks of a chain, so that the account may be shown on any of them. */
async function findSingleAccount({
  backgroundApi: { serviceAccount, serviceNetwork },
  accountId = '',
}: Query): Promise<SignAccount[]> {
  const dbAccount = await serviceAccount.getDBAccountSafe({ accountId })
  // Matches by chain, not by network: an account imported on Polygon has the EVM impl and is
  // therefore returned on Ethereum.
  const networkId = signNetworkIds.find(
    (id) => networkHelpers.getNetworkImpl({ networkId: id }) === dbAccount?.impl,
  )
  if (!dbAccount || !networkId) return []
  const [account, network] = await Promise.all([
    serviceAccount.getAccount({ accountId, networkId, dbAccount }),
    serviceNetwork.getNetwork({ networkId }),
  ])
  return [{ account, network }]
}
