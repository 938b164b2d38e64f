import type { Transaction } from '@near-js/transactions'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { Order } from '../../base/actions/readOrder'
import { readArgs } from './readArgs'

/** The contract of wrapped NEAR, in which exchanges count the coin. */
const wrappedCoins = ['wrap.near', 'wrap.testnet']

/**
 * Whether an order changes the account itself, as by a new key with full rights, or gives NFTs or tokens that it doesn't
 * trade. To trade takes payments and calls of contracts only.
 */
export const takesUnordered = ({
  transaction: { receiverId: contract, actions },
  order: { sold, units },
}: {
  transaction: Pick<Transaction, 'receiverId' | 'actions'>
  order: Order
}): boolean =>
  actions.some(({ transfer, functionCall }) => {
    if (transfer) return false
    if (!functionCall || functionCall.methodName.startsWith('nft_')) return true
    if (sold === undefined || !functionCall.methodName.startsWith('ft_transfer')) return false
    const isTraded = sold ? contract === sold : wrappedCoins.includes(contract)
    const { amount } = readArgs(functionCall.args)
    // No fee is as high as what is sold.
    return !isTraded || toDecimal(String(amount)).gt((units * 2n).toString())
  })
