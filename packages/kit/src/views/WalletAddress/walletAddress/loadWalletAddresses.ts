import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type WalletAddressItem = {
  network: ServerNetwork
  deriveType: string
  /** Missing while there is none. */
  address?: string
  /** The network shows the addresses of all types as one. */
  hasSeveralTypes: boolean
}

type Query = { walletId: string; accountId?: string; indexedAccountId: string; excludeTestNetwork?: boolean }

const { serviceAccount, serviceAllNetwork, serviceNetwork } = backgroundApiProxy

/** The account's address on each network: first where it is used most, test networks last. */
export async function loadWalletAddresses({ walletId, accountId = '', excludeTestNetwork, ...query }: Query) {
  const [{ accountsInfo }, { frequentlyUsedItems, mainnetItems, testnetItems }] = await Promise.all([
    serviceAllNetwork.getAllNetworkAccounts({
      ...query,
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
        return {
          network,
          deriveType: account.deriveType,
          address,
          hasSeveralTypes: Boolean(mergeDeriveAssetsEnabled && query.indexedAccountId),
        }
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
