import { ENTRY_FUNCTION_PAYLOAD } from './encodedTx'
import type { AptosPayload } from './encodedTx'

const addStake = '0x1::delegation_pool::add_stake'
const stakingFunctions = [
  addStake,
  '0x1::delegation_pool::unlock',
  '0x1::delegation_pool::reactivate_stake',
  '0x1::delegation_pool::withdraw',
]

/** Of the network's own staking, whose stake nobody but the account gets back. Nothing for any other call. */
export function readStake({ type, function: id, arguments: [pool, units] }: AptosPayload) {
  if (type !== ENTRY_FUNCTION_PAYLOAD || !stakingFunctions.includes(id)) return undefined
  if (typeof pool !== 'string' || !/^\d+$/.test(String(units))) return undefined
  return { pool, units: String(units), isPaid: id === addStake }
}
