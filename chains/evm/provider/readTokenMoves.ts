import { id } from 'ethers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { OnChainHistoryTransfer } from '@shared/types/onChainHistory'
import { readQuantity } from '../../base/numbers/readQuantity'

const transfer = id('Transfer(address,address,uint256)')
/** How wrapped coins come to be. */
const deposit = id('Deposit(address,uint256)')
/** How they vanish. */
const withdrawal = id('Withdrawal(address,uint256)')

const addressOf = (topic: string) => `0x${topic.slice(-40)}`.toLowerCase()

/** What the logs of a receipt say about who gave which tokens to whom. NFTs log one more topic and are left out. */
export function readTokenMoves(logs: unknown): OnChainHistoryTransfer[] {
  const moves = (Array.isArray(logs) ? logs : []).filter(isPlainObject).flatMap((log) => {
    const { address, topics, data } = log
    const [event, ...parties] = Array.isArray(topics) ? topics.map(String) : []
    const isTransfer = event === transfer
    const isMove = isTransfer
      ? parties.length === 2
      : (event === deposit || event === withdrawal) && parties.length === 1
    if (!isMove || typeof data !== 'string' || data.length !== 66) return []
    const token = String(address).toLowerCase()
    const [from = '', to = ''] = event === deposit ? [token, ...parties] : [...parties, token]
    const amount = readQuantity({ name: 'amount', value: data }).toString()
    const sides = { from: addressOf(from), to: addressOf(to) }
    return [{ isTransfer, move: { label: 'Transfer', key: token, token, ...sides, amount } }]
  })
  // Some wrapped coins log a transfer as well.
  const transferring = new Set(moves.flatMap(({ isTransfer, move }) => (isTransfer ? move.token : [])))
  return moves.flatMap(({ isTransfer, move }) => (isTransfer || !transferring.has(move.token) ? move : []))
}
