import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { ServerReply } from '@shared/endpoints/serverCalls'

type Query = { backgroundApi: BackgroundApi; address: string; networkIds: string[] }

/** Without an answer of the server, only the networks of own accounts that have the address are known. */
type NetworksOfAddress = ServerReply<'batchValidateAddress'> & { isServerSilent?: boolean }

/** On which of the networks the text is an address. Several words are none, and may be a secret: they go nowhere. */
export async function findNetworksOfAddress(query: Query): Promise<NetworksOfAddress> {
  const { backgroundApi, address, networkIds } = query
  if (!address || /[\s,;]/.test(address)) return { isValid: false, networkIds: [] }
  const { serviceNetwork, serviceValidator } = backgroundApi
  const isCustom = await Promise.all(
    networkIds.map((networkId) => serviceNetwork.isCustomNetwork({ networkId })),
  )
  const [ofServer, ofOwnNodes] = await Promise.all([
    serviceValidator
      .serverBatchValidateAddress({
        networkIdList: networkIds.filter((_, index) => !isCustom[index]),
        accountAddress: address,
      })
      .then(
        (answer) => ({ networkIds: answer.networkIds, isServerSilent: false }),
        async () => ({ networkIds: await findNetworksOfOwnAccounts(query), isServerSilent: true }),
      ),
    // The server doesn't know them.
    Promise.all(
      networkIds.map(
        async (networkId, index) =>
          isCustom[index] && (await serviceValidator.validateAddress({ networkId, address })) === 'valid',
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
  const typed = address.toLowerCase()
  const owners = accounts.filter((account) =>
    [account.address, ...Object.values(account.addresses)].some((each) => each.toLowerCase() === typed),
  )
  return networkIds.filter((networkId) =>
    owners.some((account) => accountHelpers.isAccountCompatibleWithNetwork({ account, networkId })),
  )
}
