import { parseAmount } from '@shared/numbers/parseAmount'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { readEarnCall } from '../decoder/readEarnCall'
import type { ActionContext } from './ActionContext'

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
  try {
    return await keepsToOrder({ data, context, stakingInfo })
  } catch {
    return false
  }
}

/** Functions that nobody knows can't be held against the order. */
async function keepsToOrder({
  data,
  context: { accountAddress, getToken },
  stakingInfo: { send },
}: Order & { data: string }): Promise<boolean> {
  const call = readEarnCall(data)
  if (!call) return true
  const { owner, token, amount } = call
  if (owner && !isSame(owner, accountAddress)) return false
  if (amount === undefined) return true
  if (!send || (token && !isSame(token, send.token.address))) return false
  const { decimals } = (await getToken(send.token.address)) ?? send.token
  return amount <= parseAmount({ amount: send.amount, decimals })
}
