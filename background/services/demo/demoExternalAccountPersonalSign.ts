/*
 * Asks a connected wallet to sign a short text. The first function turns an account and network id
 * into an address, chain and session topic, and hands them to serviceDemo; the second builds the
 * message and sends it over the shared client.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Gives what the connected wallet answers. */
export async function demoExternalAccountPersonalSign({
  backgroundApi: { serviceAccount, serviceDemo, serviceWalletConnect },
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
}): Promise<unknown> {
  const chain = await serviceWalletConnect.getChainDataByNetworkId(query)
  const account = await serviceAccount.getAccount(query)
  return serviceDemo._testExternalAccountPersonalSign({
    address: account.address,
    wcChain: chain?.wcChain ?? '',
    topic: account.connectionInfo?.walletConnect?.topic ?? '',
    account,
  })
}

/** Straight over the session, without the checks that signatures for sites go through. */
export async function testExternalAccountPersonalSign({
  backgroundApi,
  address,
  wcChain: chainId,
  topic,
  account: { connectionInfo },
}: {
  backgroundApi: BackgroundApi
  address: string
  wcChain: string
  topic: string
  account: NetworkAccount
}): Promise<unknown> {
  const { dappSide } = backgroundApi.serviceWalletConnect
  const client = await dappSide.getSharedClient()
  // The time makes each message differ, so two runs don't ask for the same signature.
  const message = `My email is john@doe.example - ${Date.now()}`
  // For `personal_sign` the message comes first, as hex, and the address second.
  const params = [hexHelpers.addHexPrefix(bytesHelpers.textToHex(message)), address]
  // Before the request: that promise waits for the user's answer, which is given in the wallet.
  if (connectionInfo) dappSide.openNativeWalletAppByDeepLink({ connectionInfo })
  return client.request({ topic, chainId, request: { method: 'personal_sign', params } })
}
