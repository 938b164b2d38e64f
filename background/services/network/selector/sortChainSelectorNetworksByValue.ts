/*
 * Adds up one wallet's account values per network and makes the networks above a threshold the
 * frequently used ones, highest first. A key of accountNetworkValues is an account id and a
 * network id joined by an underscore. sumByNetwork splits it, drops other wallets and accounts of
 * a derive type that isn't shown, and sums the rest; the sort then reads those sums.
 */
import { BigNumber } from 'bignumber.js'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { NETWORK_SHOW_VALUE_THRESHOLD_USD } from '@shared/constants/assetLists'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { DeriveInfoItem } from '../deriveTypes/buildDeriveInfoItems'
import { getDeriveTypeOfAccountId } from '../deriveTypes/getDeriveTypeOfAccountId'

export type ChainSelectorNetworks = {
  mainnetItems: ServerNetwork[]
  testnetItems: ServerNetwork[]
  unavailableItems: ServerNetwork[]
  frequentlyUsedItems: ServerNetwork[]
}

type NetworkDeriveFacts = {
  globalDeriveType?: string
  /** The accounts of all derive types are shown as one. */
  mergeDeriveAssetsEnabled?: boolean
  items: DeriveInfoItem[]
}

function isShownOnNetwork({ accountId, facts }: { accountId: string; facts: NetworkDeriveFacts }): boolean {
  const { globalDeriveType = 'default', mergeDeriveAssetsEnabled, items } = facts
  // In these two cases the account counts whatever its derive type, so the global one isn't
  // compared.
  if (mergeDeriveAssetsEnabled || accountHelpers.isOthersAccount({ accountId })) return true
  const deriveType = getDeriveTypeOfAccountId({ accountId, items })
  return deriveType.toLowerCase() === globalDeriveType.toLowerCase()
}

/** What the wallet's accounts are worth on each network, and where there is more without a price. */
async function sumByNetwork({
  walletId,
  accountNetworkValues,
  partKeys = [],
  getFacts,
}: {
  walletId: string
  accountNetworkValues: Record<string, string>
  /** Of the values that aren't all that is there. */
  partKeys?: string[]
  getFacts: (networkId: string) => Promise<NetworkDeriveFacts>
}): Promise<{ sums: Record<string, string>; partNetworkIds: string[] }> {
  const factsOf = new Map<string, NetworkDeriveFacts>()
  const sums: Record<string, string> = {}
  const partNetworkIds = new Set<string>()
  for (const [key, value] of Object.entries(accountNetworkValues)) {
    // Account ids can hold underscores themselves, as in one that ends in TON_V4R2, so the last
    // underscore is where the network id starts.
    const end = key.lastIndexOf('_')
    const [accountId, networkId] = [key.slice(0, end), key.slice(end + 1)]
    // Checked before getFacts, so that another wallet's networks cost no call.
    if (accountHelpers.getWalletIdFromAccountId({ accountId }) !== walletId) continue
    const facts = factsOf.get(networkId) ?? (await getFacts(networkId))
    // Kept per network, so that several accounts on one network share a single getFacts call.
    factsOf.set(networkId, facts)
    if (!isShownOnNetwork({ accountId, facts })) continue
    // Comes after the check above, so a hidden account doesn't mark its network as partial.
    if (partKeys.includes(key)) partNetworkIds.add(networkId)
    const sum = sums[networkId]
    // Sums stay decimal strings: 2.5 and 0.1 give 2.6, and toFixed keeps very large or tiny sums
    // out of exponent notation. A lone value stays as it was written.
    sums[networkId] = sum === undefined ? value : new BigNumber(sum).plus(value).toFixed()
  }
  return { sums, partNetworkIds: [...partNetworkIds] }
}

/** Makes the networks on which the wallet holds something worth showing the frequently used ones. */
export async function sortChainSelectorNetworksByValue({
  chainSelectorNetworks,
  ...values
}: Parameters<typeof sumByNetwork>[0] & { chainSelectorNetworks: ChainSelectorNetworks }): Promise<{
  chainSelectorNetworks: ChainSelectorNetworks
  /** By network id. */
  formattedAccountNetworkValues: Record<string, string>
  /** Where they aren't all that is there. */
  partNetworkIds: string[]
}> {
  const { sums: formattedAccountNetworkValues, partNetworkIds } = await sumByNetwork(values)
  const valueOf = ({ id }: ServerNetwork) => new BigNumber(formattedAccountNetworkValues[id] ?? 0)
  const { frequentlyUsedItems, mainnetItems } = chainSelectorNetworks
  // Keyed by id, so a network in both lists appears once. A value exactly at the threshold doesn't
  // promote.
  const promoted = new Map(
    [...frequentlyUsedItems, ...mainnetItems]
      .filter((network) => valueOf(network).gt(NETWORK_SHOW_VALUE_THRESHOLD_USD))
      .map((network) => [network.id, network]),
  )
  // The given lists are returned unchanged, as an empty result would otherwise replace the
  // frequently used networks.
  if (promoted.size === 0) return { chainSelectorNetworks, formattedAccountNetworkValues, partNetworkIds }
  const byValue = [...promoted.values()].toSorted((a, b) => valueOf(b).comparedTo(valueOf(a)) ?? 0)
  return {
    chainSelectorNetworks: { ...chainSelectorNetworks, frequentlyUsedItems: byValue },
    formattedAccountNetworkValues,
    partNetworkIds,
  }
}
