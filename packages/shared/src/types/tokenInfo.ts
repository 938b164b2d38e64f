import type { TokenRecord } from '@shared/types/serverToken'

/** What a transaction has to know of a token, with whatever else its list knew. */
export type TokenInfo = Pick<TokenRecord, 'address' | 'symbol' | 'name' | 'decimals' | 'isNative'> &
  Partial<TokenRecord>
