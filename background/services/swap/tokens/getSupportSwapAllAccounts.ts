import type { BackgroundApi } from '@background/api/BackgroundApi'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import { runAndLogFailure } from '../../../api/runAndLogFailure'
import type { AllNetworkAccountInfo } from '../../account/allNetworks/AllNetworkAccountInfo'

type Query = {
  backgroundApi: BackgroundApi
  indexedAccountId?: string
  /** In place of an indexed account, for wallets that have none. */
  otherWalletTypeAccountId?: string
  swapSupportNetworks: Pick<SwapNetwork, 'networkId'>[]
}

/** The account on each network where it can swap, and a key that tells its list from those of others. */
export async function getSupportSwapAllAccounts(query: Query): Promise<{
  accountIdKey: string
  swapSupportAccounts: AllNetworkAccountInfo[]
}> {
  const accountIdKey = query.indexedAccountId || query.otherWalletTypeAccountId
  if (!accountIdKey) return { accountIdKey: 'noAccountId', swapSupportAccounts: [] }
  let swapSupportAccounts: AllNetworkAccountInfo[] = []
  await runAndLogFailure('The accounts that can swap could not be found', async () => {
    swapSupportAccounts = await findAccounts(query)
  })
  return { accountIdKey, swapSupportAccounts }
}

async function findAccounts({
  backgroundApi: { serviceAccount, serviceAllNetwork, serviceNetwork },
  indexedAccountId,
  otherWalletTypeAccountId = '',
  swapSupportNetworks,
}: Query): Promise<AllNetworkAccountInfo[]> {
  const accountId = indexedAccountId
    ? (await serviceAccount.getMockedAllNetworkAccount({ indexedAccountId })).id
    : otherWalletTypeAccountId
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccounts({
    accountId,
    indexedAccountId,
    networkId: presetNetworksMap.zodoradaz.id,
  })
  const supportedIds = new Set(swapSupportNetworks.map(({ networkId }) => networkId))
  const found: AllNetworkAccountInfo[] = []
  for (const account of accountsInfo) {
    const { networkId, apiAddress, deriveType } = account
    if (!apiAddress || !supportedIds.has(networkId)) continue
    // Where one account has several kinds of address, it swaps with the kind that the user chose.
    const { mergeDeriveAssetsEnabled } = await serviceNetwork.getVaultSettings({ networkId })
    const chosenType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
    if (!mergeDeriveAssetsEnabled || deriveType === chosenType) found.push(account)
  }
  return found
}
