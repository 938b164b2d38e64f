import type { EarnProductQuery } from '@shared/types/earn'

type Kind = 'deposit' | 'airdrop'

/**
 * Gifts have a key of their own: they often come in the deposited token, and would replace the deposit. They are a
 * provider's, and not a vault's.
 */
export const createInvestmentKey = (
  { networkId, provider, symbol, vault = '' }: EarnProductQuery,
  kind: Kind = 'deposit',
): string => [kind, provider.toLowerCase(), symbol, kind === 'deposit' ? vault : '', networkId].join('_')
