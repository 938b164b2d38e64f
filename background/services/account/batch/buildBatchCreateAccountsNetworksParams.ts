import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { BatchCustomNetwork, BatchNetworkParams } from './BatchNetworkParams'
import { buildDefaultNetworksForBatchCreate } from './buildDefaultNetworksForBatchCreate'

/** Without repetitions: all EVM networks share their accounts. */
export async function buildBatchCreateAccountsNetworksParams({
  backgroundApi,
  walletId,
  includingDefaultNetworks,
  customNetworks = [],
}: {
  backgroundApi: BackgroundApi
  walletId: string
  includingDefaultNetworks?: boolean
  customNetworks?: BatchCustomNetwork[]
}): Promise<BatchNetworkParams[]> {
  const candidates = includingDefaultNetworks
    ? await buildDefaultNetworksForBatchCreate({ backgroundApi, walletId })
    : []
  candidates.push(...customNetworks.map((network) => ({ ...network, walletId })))

  const params = new Map<string, BatchNetworkParams>()
  for (const candidate of candidates) {
    const { networkId, deriveType } = candidate
    const { isEvmNetwork, isAllNetwork, getNetworkImpl } = networkHelpers
    const place = isEvmNetwork({ networkId }) ? getNetworkImpl({ networkId }) : networkId
    const key = JSON.stringify([place, deriveType])
    if (!isAllNetwork({ networkId }) && !params.has(key)) params.set(key, candidate)
  }
  if (!accountHelpers.isQrWallet({ walletId })) return [...params.values()]

  const { serviceNetwork } = backgroundApi
  const pairs = await Promise.all(
    [...params.values()].map(async (candidate) => ({
      candidate,
      isEnabled: (await serviceNetwork.getVaultSettings(candidate)).qrAccountEnabled,
    })),
  )
  return pairs.filter(({ isEnabled }) => isEnabled).map(({ candidate }) => candidate)
}
