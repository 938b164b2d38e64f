import { useMemo, useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useTokenListStateAtom } from '@kit/states/jotai/contexts/tokenList'
import type { AllAggregateTokenMap } from '@shared/types/aggregateToken'
import { TokenListViewContext } from './TokenListViewContext'

/** Goes around a list of tokens: its rows then know on which networks an asset can be. */
export function TokenListViewProvider({ children }: { children: ReactNode }) {
  // The first load of the tokens asks the server for it.
  const [{ isRefreshing }] = useTokenListStateAtom()
  const [known, setKnown] = useState<AllAggregateTokenMap>()
  usePromiseResult(async () => {
    if (known) return
    setKnown((await backgroundApiProxy.simpleDb.aggregateToken.getRawData())?.allAggregateTokenMap)
  }, [isRefreshing])
  const value = useMemo(() => ({ allAggregateTokenMap: known ?? {} }), [known])
  return <TokenListViewContext value={value}>{children}</TokenListViewContext>
}
