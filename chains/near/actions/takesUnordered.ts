import type { Transaction } from '@near-js/transactions'

/**
 * Whether an order changes the account itself, as by a new key with full rights, or gives NFTs or leave to take them. To
 * trade takes payments and calls of contracts only, and the page names what they take.
 */
export const takesUnordered = ({ actions }: Pick<Transaction, 'actions'>): boolean =>
  actions.some(
    ({ transfer, functionCall }) =>
      !transfer && (!functionCall || functionCall.methodName.startsWith('nft_')),
  )
