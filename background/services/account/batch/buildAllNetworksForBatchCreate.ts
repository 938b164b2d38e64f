import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { BatchNetworkParams } from './BatchNetworkParams'

const { zodoradaz, ada, lightning, tlightning, dnx } = presetNetworksMap

/** Every way of deriving accounts on every chain, but for chains that are slow, or need a login or a device. */
export async function buildAllNetworksForBatchCreate({
  backgroundApi: { serviceNetwork },
  walletId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
}): Promise<BatchNetworkParams[]> {
  const excluded = [zodoradaz, ada, lightning, tlightning]
  if (!accountHelpers.isHwWallet({ walletId })) excluded.push(dnx)
  const { networks } = await serviceNetwork.getAllNetworks({
    excludeTestNetwork: true,
    excludeNetworkIds: excluded.map(({ id }) => id),
    uniqByImpl: true,
  })
  const params = await Promise.all(
    networks.map(async ({ id: networkId }) => {
      const items = await serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId })
      return items.map(({ value: deriveType }) => ({ walletId, networkId, deriveType }))
    }),
  )
  return params.flat()
}
