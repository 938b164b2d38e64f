import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EarnProductQuery } from '@shared/types/earn'
import { getApiAccount } from '../../account/queries/getApiAccount'

const isSame = (address: string, other: string) => address.toLowerCase() === other.toLowerCase()

/**
 * How much of a token a contract may take, in token units, and whether an approval for it is on its way: one that was sent
 * before a reload must not be asked for again.
 */
export async function fetchApprovalState({
  backgroundApi,
  accountId,
  tokenAddress,
  spenderAddress,
  ...product
}: EarnProductQuery & {
  backgroundApi: BackgroundApi
  accountId: string
  tokenAddress: string
  spenderAddress: string
}): Promise<{ allowance: string; isWaiting: boolean }> {
  const { serviceHistory, serviceJournal, serviceStaking } = backgroundApi
  const { networkId } = product
  const account = await getApiAccount({ backgroundApi, accountId, networkId })
  await serviceJournal.look({ accounts: [account], toldTxs: [] })
  const waiting = await serviceHistory.getAccountLocalHistoryPendingTxs(account)
  const isWaiting = waiting.some(({ decodedTx: { actions } }) =>
    actions.some(
      ({ tokenApprove }) =>
        tokenApprove &&
        isSame(tokenApprove.spender, spenderAddress) &&
        isSame(tokenApprove.tokenIdOnNetwork, tokenAddress),
    ),
  )
  const { allowance } = await serviceStaking.fetchTokenAllowance({
    ...product,
    accountId,
    tokenAddress,
    spenderAddress,
  })
  return { allowance, isWaiting }
}
