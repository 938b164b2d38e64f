import { id } from 'ethers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { OnChainHistoryTransfer } from '@shared/types/onChainHistory'
import { readQuantity } from '../../base/numbers/readQuantity'

const transfer = id('Transfer(address,address,uint256)')
/** How wrapped coins vanish. */
const withdrawal = id('Withdrawal(address,uint256)')

const addressOf = (topic: string) => `0x${topic.slice(-40)}`.toLowerCase()

/** What the logs of a receipt say about who gave which tokens to whom. NFTs log one more topic and are left out. */
export const readTokenMoves = (logs: unknown): OnChainHistoryTransfer[] =>
  (Array.isArray(logs) ? logs : []).filter(isPlainObject).flatMap(({ address, topics, data }) => {
    const texts: string[] = Array.isArray(topics) ? topics.map(String) : []
    const [event, from = '', to = String(address)] = texts
    const isMove = (event === transfer && texts.length === 3) || (event === withdrawal && texts.length === 2)
    if (!isMove || typeof data !== 'string' || data.length !== 66) return []
    const token = String(address).toLowerCase()
    const amount = readQuantity({ name: 'amount', value: data }).toString()
    return [{ label: 'Transfer', key: token, token, from: addressOf(from), to: addressOf(to), amount }]
  })
