import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

/** What the wallet server makes of a transaction that isn't signed yet. */
export async function parseTransaction({
  backgroundApi: { serviceAccount, serviceAccountProfile, serviceGas },
  accountId,
  networkId,
  encodedTx,
  accountAddress,
  origin,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  encodedTx: unknown
  accountAddress?: string
  /** Of the dapp that asked. */
  origin?: string
}): Promise<ParsedTransaction> {
  const account = { accountId, networkId }
  const vault = await vaultFactory.getVault(account)
  const client = await serviceGas.getClient(EServiceEndpointEnum.Wallet)
  const reply = await client.post<ServerApiEnvelope<ServerReply<'parseTransaction'>>>(
    serverCalls.parseTransaction.path,
    {
      ...(await vault.buildParseTransactionParams({ encodedTx })),
      networkId,
      accountAddress: accountAddress || (await serviceAccount.getAccountAddressForApi(account)),
      origin,
    },
    { headers: await serviceAccountProfile._getWalletTypeHeader({ accountId }) },
  )
  return reply.data.data
}
