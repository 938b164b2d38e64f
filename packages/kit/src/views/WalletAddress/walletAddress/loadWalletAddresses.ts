import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type WalletAddressItem = {
  network: ServerNetwork
  deriveType: string
  /** Missing while there is none. */
  address?: string
  /** The network shows the addresses of all types as one. */
  hasSeveralTypes: boolean
  /** Tells the row from that of the type in use. */
  otherType?: AccountDeriveInfo
  isReceiveOnly: boolean
}

type Query = {
  walletId: string
  accountId?: string
  indexedAccountId: string
  excludeTestNetwork?: boolean
  /** Lists also what has another type than the one in use on its network. */
  includingNotEqualGlobalDeriveTypeAccount?: boolean
  /** The same, only where the type is chosen beside the address. */
  includingDeriveTypeMismatchInDefaultVisibleNetworks?: boolean
}

const { serviceAccount, serviceAllNetwork, serviceCustomRpc, serviceNetwork } = backgroundApiProxy

/** The addresses of an account that have another type than the given one. */
async function listOtherTypes({
  network,
  deriveType,
  indexedAccountId,
}: {
  network: ServerNetwork
  deriveType: string
  indexedAccountId: string
}): Promise<Omit<WalletAddressItem, 'isReceiveOnly'>[]> {
  const query = { networkId: network.id, indexedAccountId, excludeEmptyAccount: true }
  const { networkAccounts } =
    await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes(query)
  return networkAccounts
    .filter((item) => item.deriveType !== deriveType)
    .map(({ account, deriveInfo, ...item }) => ({
      ...item,
      network,
      address: account?.address,
      hasSeveralTypes: false,
      otherType: deriveInfo,
    }))
}

/** The account's address on each network: first where it is used most, test networks last. */
export async function loadWalletAddresses({
  walletId,
  accountId = '',
  excludeTestNetwork,
  includingNotEqualGlobalDeriveTypeAccount,
  includingDeriveTypeMismatchInDefaultVisibleNetworks,
  indexedAccountId,
}: Query) {
  const networksOfAllTypes = includingDeriveTypeMismatchInDefaultVisibleNetworks
    ? networkHelpers.getDefaultDeriveTypeVisibleNetworks()
    : []
  const [{ accountsInfo }, { frequentlyUsedItems, mainnetItems, testnetItems }] = await Promise.all([
    serviceAllNetwork.getAllNetworkAccounts({
      indexedAccountId,
      accountId,
      networkId: presetNetworksMap.zodoradaz.id,
    }),
    serviceNetwork.getChainSelectorNetworksCompatibleWithAccountId({ walletId }),
  ])
  const listItems = async (networks: ServerNetwork[]): Promise<WalletAddressItem[]> => {
    const items = await Promise.all(
      networks.map(async (network) => {
        const networkId = network.id
        const accounts = accountsInfo.filter((account) => account.networkId === networkId)
        const account = accounts.find(({ dbAccount }) => dbAccount) ?? accounts[0]
        if (!account) return []
        const { address } = account.dbAccount
          ? await serviceAccount.getAccount({ accountId: account.accountId, networkId })
          : {}
        const { mergeDeriveAssetsEnabled } = await serviceNetwork.getVaultSettings({ networkId })
        const { deriveType } = account
        const hasSeveralTypes = Boolean(mergeDeriveAssetsEnabled && indexedAccountId)
        const item = { network, deriveType, address, hasSeveralTypes }
        // Where a row stands for several types, it leads to all of them.
        const wantsOthers =
          !hasSeveralTypes &&
          indexedAccountId &&
          (includingNotEqualGlobalDeriveTypeAccount || networksOfAllTypes.includes(networkId))
        const others = wantsOthers ? await listOtherTypes({ network, deriveType, indexedAccountId }) : []
        const isReceiveOnly = await serviceCustomRpc.checkIsReceiveOnly({ networkId })
        return [item, ...others].map((one) => ({ ...one, isReceiveOnly }))
      }),
    )
    return items.flat()
  }
  const networks = [
    ...new Map([...frequentlyUsedItems, ...mainnetItems].map((one) => [one.id, one])).values(),
  ]
  const [mainnet, testnet] = await Promise.all([
    listItems(networks.filter(({ isTestnet }) => !isTestnet)),
    listItems(testnetItems),
  ])
  // A wallet that knows test networks only would have nothing to show.
  const hidesTestnets = excludeTestNetwork && mainnet.length > 0
  return { mainnetItems: mainnet, testnetItems: hidesTestnets ? [] : testnet }
}
