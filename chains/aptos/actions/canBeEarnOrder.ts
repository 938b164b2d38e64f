import { ENTRY_FUNCTION_PAYLOAD } from '../transactions/encodedTx'
import type { AptosPayload } from '../transactions/encodedTx'

/** Of the network's own modules only this one takes a stake. The others give away what the account has. */
const stakingModule = '0x1::delegation_pool::'

/** Not what pays somebody: a provider's server may put that in an order's place. */
export const canBeEarnOrder = ({ type, function: id }: AptosPayload): boolean =>
  type === ENTRY_FUNCTION_PAYLOAD && (id.startsWith(stakingModule) || !/^0x[\da-f]::/i.test(id))
