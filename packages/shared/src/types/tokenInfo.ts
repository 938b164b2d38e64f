import type { TokenRecord } from '@shared/types/serverToken'

type Needed = 'address' | 'symbol' | 'name' | 'decimals' | 'isNative'

/** What a transaction has to know of a token, with whatever else its list knew. */
export type TokenInfo = Pick<TokenRecord, Needed> & Partial<Omit<TokenRecord, Needed>>
