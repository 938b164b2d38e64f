import { useEffect, useMemo, useState } from 'react'
import { useHyperliquidActions, usePerpsMarketsAtom } from '@kit/states/jotai/contexts/perps'

/** The markets that the user can choose from, and the search in them. */
export function usePerpTokenSelector() {
  const actions = useHyperliquidActions()
  const [markets] = usePerpsMarketsAtom()
  const [searchQuery, setSearchQuery] = useState('')
  useEffect(() => {
    // Offline, the stored list stays.
    actions.current.loadMarkets().catch(() => undefined)
  }, [actions])
  const assets = useMemo(() => {
    const query = searchQuery.trim().toLowerCase()
    return markets.filter(({ name, isDelisted }) => !isDelisted && name.toLowerCase().includes(query))
  }, [markets, searchQuery])
  return { assets, searchQuery, setSearchQuery }
}
