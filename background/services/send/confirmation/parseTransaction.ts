/*
 * Builds a request from the vault's chain-specific parameters and the account's address, then
 * hands it to the wallet server. Nothing is caught here, so a failure at any step reaches the
 * caller.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'

/** What the wallet server makes of a transaction that isn't signed yet. */
export async function parseTransaction({
  backgroundApi: { callServer, serviceAccount },
  accountId,
  networkId,
  encodedTx,
  accountAddress,
  origin,
  timeout,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  encodedTx: unknown
  accountAddress?: string
  /** Of the dapp that asked. */
  origin?: string
  /** In milliseconds. */
  timeout?: number
}): Promise<ParsedTransaction> {
  const account = { accountId, networkId }
  const vault = await vaultFactory.getVault(account)
  // The fields after the spread win over any of the same name from the vault. An empty
  // accountAddress is looked up like a missing one.
  const request = {
    ...(await vault.buildParseTransactionParams({ encodedTx })),
    networkId,
    accountAddress: accountAddress || (await serviceAccount.getAccountAddressForApi(account)),
    origin,
  }
  return callServer('parseTransaction', request, { accountId, timeout })
}
