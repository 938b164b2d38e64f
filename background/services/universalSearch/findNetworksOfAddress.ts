import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { looksLikePrivateKey } from '@shared/helpers/looksLikePrivateKey'
import { IMPL_APTOS, IMPL_NEAR, IMPL_SUI } from '@shared/networks/chainImpls'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'

type Query = { backgroundApi: BackgroundApi; address: string; networkIds: string[] }

/** Without an answer of the server, only the networks of own accounts that have the address are known. */
type NetworksOfAddress = ServerReply<'batchValidateAddress'> & { isServerSilent?: boolean }

/** As many digits as a private key has. */
const hasLongAddresses = (networkId: string) =>
  [IMPL_APTOS, IMPL_NEAR, IMPL_SUI].includes(networkHelpers.getNetworkImpl({ networkId }))

/** On which of the networks the text is an address. Several words are none, and may be a secret: they go nowhere. */
export async function findNetworksOfAddress(query: Query): Promise<NetworksOfAddress> {
  const { backgroundApi, address, networkIds } = query
  if (!address || /[\s,;]/.test(address)) return { isValid: false, networkIds: [] }
  const { serviceNetwork, serviceValidator } = backgroundApi
  const isPrivate = looksLikePrivateKey(address)
  const isCheckedHere = await Promise.all(
    networkIds.map(async (networkId) =>
      isPrivate ? hasLongAddresses(networkId) : serviceNetwork.isCustomNetwork({ networkId }),
    ),
  )
  const askServer = async (): Promise<string[]> => {
    if (isPrivate) return []
    const networkIdList = networkIds.filter((_, index) => !isCheckedHere[index])
    const body = { networkIdList, accountAddress: address }
    return (await serviceValidator.serverBatchValidateAddress(body)).networkIds
  }
  const [ofServer, ofOwnNodes] = await Promise.all([
    askServer().then(
      (ids) => ({ networkIds: ids, isServerSilent: false }),
      async () => ({ networkIds: await findNetworksOfOwnAccounts(query), isServerSilent: true }),
    ),
    // The server doesn't know the user's own networks, and shall not hear what may be a key.
    Promise.all(
      networkIds.map(
        async (networkId, index) =>
          isCheckedHere[index] &&
          (await serviceValidator.validateAddress({ networkId, address })) === 'valid',
      ),
    ),
  ])
  const found = networkIds.filter(
    (networkId, index) => ofOwnNodes[index] || ofServer.networkIds.includes(networkId),
  )
  return { isValid: found.length > 0, networkIds: found, isServerSilent: ofServer.isServerSilent }
}

async function findNetworksOfOwnAccounts({ backgroundApi, address, networkIds }: Query): Promise<string[]> {
  const { accounts } = await backgroundApi.serviceAccount.getAllAccounts({ filterRemoved: true })
  const owners = accounts.filter((account) =>
    [account.address, ...Object.values(account.addresses)].some((own) =>
      isSameAddress({ networkId: account.impl, address: own, other: address }),
    ),
  )
  return networkIds.filter((networkId) =>
    owners.some((account) => accountHelpers.isAccountCompatibleWithNetwork({ account, networkId })),
  )
}
