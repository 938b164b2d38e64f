import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getApiAccount } from '../queries/getApiAccount'

/**
 * Whom the sender has paid before, if that address has the same ends as this one: in a history, the two look the same.
 * Thieves make such addresses and send a little from them, to be copied by mistake, often on a cheaper network than the
 * one where they saw the payment.
 */
export async function findLookAlike({
  backgroundApi,
  networkId,
  accountId,
  address,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  /** The sender. */
  accountId: string
  address: string
}): Promise<string | undefined> {
  const account = await getApiAccount({ backgroundApi, networkId, accountId })
  const impls = [networkHelpers.getNetworkImpl({ networkId })]
  const { networkIds } = await backgroundApi.serviceNetwork.getNetworkIdsByImpls({ impls })
  const accounts = [...new Set([networkId, ...networkIds])].map((id) => ({ ...account, networkId: id }))
  const { localHistory } = backgroundApi.simpleDb
  const txs = await Promise.all([
    localHistory.getAccountsLocalHistoryPendingTxs(accounts),
    localHistory.getAccountsLocalHistoryConfirmedTxs(accounts),
  ])
  const paid = txs
    .flat()
    .flatMap(({ decodedTx }) => decodedTx.actions)
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .flatMap(({ to, isUnsigned }) => (isUnsigned ? [] : [to]))
  const fold = (text: string) => foldEvmCase({ networkId, text })
  const shorten = (text: string) => accountHelpers.shortenAddress({ address: fold(text) })
  if (paid.some((to) => fold(to) === fold(address))) return undefined
  const known = paid.find((to) => shorten(to) === shorten(address))
  if (!known) return undefined
  // In the letter case in which it stands elsewhere.
  const query = { networkId, address: known }
  return (await backgroundApi.serviceValidator.localValidateAddress(query)).displayAddress || known
}
