/*
 * Compares the addresses that an indexed account has with those it should have on the given
 * networks, and gives back the difference. Both sides are reduced to a key of network and derive
 * type, so an address of one type doesn't count for another type on the same network.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listShownTypes, type DerivedOn } from '@kit/utils/listShownTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'

const keyOf = ({ networkId, deriveType }: DerivedOn) => `${networkId}_${deriveType}`

/** The networks on which the account has no address of a type that is shown there. */
export async function findMissingAddresses({
  accountId = '',
  indexedAccountId,
  networks,
}: {
  accountId?: string
  indexedAccountId: string
  networks: ServerNetwork[]
}): Promise<DerivedOn[]> {
  const { serviceAllNetwork, serviceNetwork } = backgroundApiProxy
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccounts({
    accountId,
    indexedAccountId,
    networkId: presetNetworksMap.zodoradaz.id,
  })
  // Entries without a `dbAccount` are dropped, so their network and type still count as missing.
  const known = new Set(accountsInfo.filter(({ dbAccount }) => dbAccount).map(keyOf))
  const wanted = await Promise.all(
    networks.map(async ({ id: networkId }) => {
      // The type set for the network goes into the list of shown ones; if none is set, 'default'
      // stands in.
      const deriveType = await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })
      return listShownTypes({ networkId, deriveType: deriveType ?? 'default' })
    }),
  )
  return wanted.flat().filter((one) => !known.has(keyOf(one)))
}
