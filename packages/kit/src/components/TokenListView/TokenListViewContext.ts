import { createContext, use } from 'react'
import type { AccountToken } from '@shared/types/serverToken'

type TokenListViewContextValue = {
  /** All that an aggregate token stands for, by its `$key`, whether the account holds it or not. */
  allAggregateTokenMap: Readonly<Record<string, { tokens: AccountToken[] }>>
}

/** The list that draws the rows provides it. */
export const TokenListViewContext = createContext<TokenListViewContextValue>({ allAggregateTokenMap: {} })

export const useTokenListViewContext = () => use(TokenListViewContext)
