import type { BackgroundApi } from '@background/api/BackgroundApi'
import { LOCAL_NETWORK_IDS } from '@shared/constants/buildSettings'
import { earnMainnetNetworkIds } from '@shared/earn/earnMainnetNetworkIds'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { defaultPinnedNetworkIds } from '../../network/selector/defaultPinnedNetworkIds'
import type { BatchNetworkParams } from './BatchNetworkParams'

const defaultImpls = new Set(
  [...defaultPinnedNetworkIds, ...earnMainnetNetworkIds, ...LOCAL_NETWORK_IDS].map((networkId) =>
    networkHelpers.getNetworkImpl({ networkId }),
  ),
)

/**
 * Where each account is made from the start: on the chains that most people use, where deposits are looked for, and where
 * test coins wait for it.
 */
export async function buildDefaultNetworksForBatchCreate({
  backgroundApi: { serviceNetwork },
  walletId,
}: {
  backgroundApi: BackgroundApi
  /** Empty while it isn't known. */
  walletId: string
}): Promise<BatchNetworkParams[]> {
  const { networkIdsCompatible } = await serviceNetwork.getNetworkIdsCompatibleWithWalletId({ walletId })
  const { networks } = await serviceNetwork.getAllNetworks({ excludeAllNetworkItem: true, uniqByImpl: true })
  const params = await Promise.all(
    networks
      .filter(({ id, impl }) => defaultImpls.has(impl) && networkIdsCompatible.includes(id))
      .map(async ({ id: networkId }) => {
        const settings = await serviceNetwork.getVaultSettings({ networkId })
        const chosenType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
        const deriveTypes = settings.createAllDeriveTypeAccountsByDefault
          ? Object.keys(settings.accountDeriveInfo)
          : [chosenType]
        return deriveTypes.map((deriveType) => ({ walletId, networkId, deriveType }))
      }),
  )
  return params.flat()
}
