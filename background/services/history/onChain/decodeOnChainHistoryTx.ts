import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryNfts, OnChainHistoryTokens, OnChainHistoryTx } from '@shared/types/onChainHistory'
import { getApiAccount } from '../../account/queries/getApiAccount'
import { markFilledOrders } from './markFilledOrders'

/** One item that came from the server outside a history list, as an entry. Nothing when it can't be read. */
export async function decodeOnChainHistoryTx({
  backgroundApi,
  accountId,
  networkId,
  tx: onChainHistoryTx,
  tokens,
  nfts,
  accountAddress = '',
  xpub = '',
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  tx: OnChainHistoryTx
  tokens: OnChainHistoryTokens
  nfts: OnChainHistoryNfts
  /** For an account that isn't stored. */
  accountAddress?: string
  xpub?: string
}): Promise<AccountHistoryTx | undefined> {
  const query = { accountId, networkId }
  const given = { networkId, accountAddress, xpub }
  const account = await getApiAccount({ ...query, backgroundApi }).catch(() => given)
  const vault = await vaultFactory.getVault(query)
  const tx = await vault.buildOnChainHistoryTx({ ...account, accountId, onChainHistoryTx, tokens, nfts })
  return tx && (await markFilledOrders({ backgroundApi, txs: [tx] }))[0]
}
