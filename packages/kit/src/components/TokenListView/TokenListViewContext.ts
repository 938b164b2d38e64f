/*
 * Carries the map of tokens of several networks down to the rows; without a provider, readers get
 * an empty map.
 */
import { createContext, use } from 'react'
import type { AllAggregateTokenMap } from '@shared/types/aggregateToken'

type TokenListViewContextValue = { allAggregateTokenMap: AllAggregateTokenMap }

export const TokenListViewContext = createContext<TokenListViewContextValue>({ allAggregateTokenMap: {} })

export const useTokenListViewContext = () => use(TokenListViewContext)
