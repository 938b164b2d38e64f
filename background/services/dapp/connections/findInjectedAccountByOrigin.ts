/*
 * Adds to each injected slot of a site the ids of the networks within its reach, found by chain
 * family.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { withOwnNetwork } from './withOwnNetwork'

/** What a site in the app's browser is connected to, with the networks that it can switch to. */
export async function findInjectedAccountByOrigin({
  backgroundApi: { serviceNetwork, simpleDb },
  origin,
}: {
  backgroundApi: BackgroundApi
  origin: string
}) {
  const accounts = await simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)
  if (!accounts) return null
  return Promise.all(
    accounts.map(async (account) => {
      const isBitcoin = networkHelpers.isBTCNetwork(account.networkId)
      // Bitcoin and its testnet are separate families, yet a site can go from one to the other.
      const impls = isBitcoin ? [IMPL_BTC, IMPL_TBTC] : [account.networkImpl]
      const { networkIds } = await serviceNetwork.getNetworkIdsByImpls({ impls })
      // Keeps the slot's current network in the list, also while its node is turned off.
      return { ...account, availableNetworkIds: withOwnNetwork({ networkIds, account }) }
    }),
  )
}
