import type { BackgroundApi } from '@background/api/BackgroundApi'
import { toDecimal } from '@shared/numbers/toDecimal'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { EarnProductQuery } from '@shared/types/earn'
import { getApiAccount } from '../../account/queries/getApiAccount'

const isSame = (address: string, other: string) => address.toLowerCase() === other.toLowerCase()

/**
 * How much of a token a contract may take, in token units, and whether an approval for it is on its way: one that was sent
 * before a reload must not be asked for again. A deposit that waits uses up what is approved now: the next one would fail,
 * and cost its fee.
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
}): Promise<{
  allowance: string
  isWaiting: boolean
  /** Another approval would fail as well before that deposit is in a block: its fee is estimated for the old state. */
  isBeingUsed: boolean
}> {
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
  // Before the allowance, so that a block in between is never forgotten.
  const spends = await serviceJournal.fetchWaitingSpends({ accountId, networkId })
  const { allowance } = await serviceStaking.fetchTokenAllowance({
    ...product,
    accountId,
    tokenAddress,
    spenderAddress,
  })
  const { left } = takeOffWaiting({ networkId, address: tokenAddress, balance: allowance, spends })
  return { allowance: left, isWaiting, isBeingUsed: left !== toDecimal(allowance).toFixed() }
}
