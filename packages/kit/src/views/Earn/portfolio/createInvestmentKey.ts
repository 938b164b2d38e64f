import type { EarnProductQuery } from '@shared/types/earn'

type Kind = 'deposit' | 'airdrop'

/** Gifts have a key of their own: they often come in the deposited token, and would replace the deposit. */
export const createInvestmentKey = (
  { networkId, provider, symbol, vault = '' }: EarnProductQuery,
  kind: Kind = 'deposit',
): string => [kind, provider.toLowerCase(), symbol, vault, networkId].join('_')
