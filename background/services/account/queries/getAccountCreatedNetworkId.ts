import type { BackgroundApi } from '@background/api/BackgroundApi'
import { notBuilt } from '@background/api/notBuilt'
import type { DBAccount } from '@shared/types/dbAccount'

/** As well as the account tells it. */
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
  return networkIds[0] ?? notBuilt.v4CoinTypeToNetworkId[coinType]
}
