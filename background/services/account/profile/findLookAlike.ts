import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { getApiAccount } from '../queries/getApiAccount'

/**
 * Whom the sender has paid before, if that address has the same ends as this one: in a history, the two look the same.
 * Thieves make such addresses and send a little from them, to be copied by mistake.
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
  const { pendingTxs, confirmedTxs } = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const paid = [...pendingTxs, ...confirmedTxs]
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
