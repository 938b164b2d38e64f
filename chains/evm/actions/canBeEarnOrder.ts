import { EEarnLabels } from '@shared/enums/earnLabels'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { readEarnCall } from '../decoder/readEarnCall'
import { readSwapCall } from '../decoder/readSwapCall'
import type { ActionContext } from './ActionContext'

type StakedAmount = NonNullable<StakingInfo['send']>
type Order = { context: ActionContext; stakingInfo: StakingInfo }

const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

/**
 * Whether a transaction may be the order that the user gave. A provider's server could put in its place what pays somebody,
 * lets somebody take tokens or creates a contract, or an order for somebody else or of more.
 */
export async function canBeEarnOrder({ context, stakingInfo }: Order): Promise<boolean> {
  const { to, data } = context.tx
  if (!to || !data || checkIsEmptyData(data) || new EVMContractDecoder().isStandardCall({ data }))
    return false
  // The provider's contract takes a deposit. The token's own would only give it away, by whatever function.
  if (stakingInfo.send && isSame(stakingInfo.send.token.address, to)) return false
  // An exchange would sell it for whomever the call names.
  const buyer = readSwapCall({ to, data })?.recipient
  if (buyer && !isSame(buyer, context.accountAddress)) return false
  try {
    return await keepsToOrder({ data, context, stakingInfo })
  } catch {
    return false
  }
}

/** Functions that nobody knows can't be held against the order. */
async function keepsToOrder({
  data,
  context: { accountAddress, getToken, tx },
  stakingInfo: { label, send, receive, asked, withdrawAll },
}: Order & { data: string }): Promise<boolean> {
  // Whoever stakes coins pays with those of the transaction. Of fewer, it is something else.
  const staked = send?.token.isNative ? toDecimal(send.amount).shiftedBy(send.token.decimals) : undefined
  if (staked?.times(0.99).gt(String(tx.value))) return false
  const call = readEarnCall(data)
  if (!call) return true
  const { owner, token, amount, back, delay, isEnd, ended } = call
  if (owner && !isSame(owner, accountAddress)) return false
  // In the place of a withdrawal, it would lock the stake anew.
  if (delay !== undefined && !send) return false
  // In the place of a claim or another stake, it would end what brings the rewards.
  if (isEnd && (send || label === EEarnLabels.Claim)) return false
  const isOf = (ordered: StakedAmount) => !token || isSame(token, ordered.token.address)
  const count = async (ordered: StakedAmount) => {
    const known = ordered.token.address ? await getToken(ordered.token.address) : undefined
    return parseAmount({ amount: ordered.amount, decimals: (known ?? ordered.token).decimals })
  }
  // It may count shares, which are worth more than the token.
  if (ended !== undefined && asked && !withdrawAll && ended > (await count(asked))) return false
  if (amount !== undefined) return send !== undefined && isOf(send) && amount <= (await count(send))
  if (back === undefined || !receive) return true
  // What is claimed, and all there is, grows until then.
  const isExact = label === EEarnLabels.Withdraw && !withdrawAll
  return isOf(receive) && (!isExact || back === (await count(receive)))
}
