import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import { v4CoinTypeToNetworkId } from '../../v4Migration/managers/v4CoinTypeToNetworkId'

/** As well as the account tells it. Its network needn't be offered here: another phone may have a node for it. */
export async function getAccountCreatedNetworkId({
  backgroundApi: { serviceNetwork },
  account: { createAtNetwork, networks = [], impl, coinType },
}: {
  backgroundApi: BackgroundApi
  account: Pick<DBAccount, 'createAtNetwork' | 'networks' | 'impl' | 'coinType'>
}): Promise<string | undefined> {
  if (createAtNetwork) return createAtNetwork
  if (networks[0]) return networks[0]
  const { networkIds } = await serviceNetwork.getNetworkIdsByImpls({ impls: [impl] })
  const known = getPresetNetworks().find((network) => network.impl === impl)
  return networkIds[0] ?? known?.id ?? v4CoinTypeToNetworkId[coinType]
}
