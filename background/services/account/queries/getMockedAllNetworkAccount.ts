/*
 * Builds an account in memory that represents an indexed account on all networks together. Its
 * name and index come from the indexed account, while the address is a fixed placeholder and the
 * key and path are left blank.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ALL_NETWORK_ACCOUNT_MOCK_ADDRESS as address } from '@shared/constants/tokenAddresses'
import { IMPL_ALLNETWORKS } from '@shared/networks/chainImpls'
import { COINTYPE_ALLNETWORKS } from '@shared/networks/coinTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Stands for the accounts of an indexed account on all networks. It is never stored. */
export async function getMockedAllNetworkAccount({
  backgroundApi: { serviceAccount },
  indexedAccountId,
}: {
  backgroundApi: BackgroundApi
  indexedAccountId: string
}): Promise<NetworkAccount> {
  // This preset is the all-networks entry itself, so the id and the address detail below refer to
  // it and not to a real chain.
  const { id: networkId } = presetNetworksMap.zodoradaz
  const { name, index } = await serviceAccount.getIndexedAccount({ id: indexedAccountId })
  // The id is derived the same way as a real account's, so it is the same on each call and
  // getAccount can compare it with the id it was asked for.
  return {
    id: await serviceAccount.getDbAccountIdFromIndexedAccountId({
      indexedAccountId,
      networkId,
      deriveType: 'default',
    }),
    indexedAccountId,
    name,
    address,
    path: '',
    coinType: COINTYPE_ALLNETWORKS,
    pathIndex: index,
    impl: IMPL_ALLNETWORKS,
    pub: '',
    addresses: {},
    selectedAddress: {},
    connectedAddresses: {},
    connectionInfo: {},
    connectionInfoRaw: '',
    addressDetail: {
      networkId,
      address,
      baseAddress: address,
      normalizedAddress: address,
      displayAddress: address,
      isValid: true,
      allowEmptyAddress: true,
    },
  }
}
