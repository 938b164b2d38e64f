import { useMemo } from 'react'
import { usePerpTokenSortConfigPersistAtom, type PerpsUniverseItem } from '@background/states/atoms'
import {
  perpsAllAssetCtxsAtom,
  useHasAssetCtxsAtom,
  usePerpsContextData,
} from '@kit/states/jotai/contexts/perps'
import { sortPerpsAssetIndices } from '@shared/perps/assets'

/** As the user sorts them. New figures move no row: whoever is about to press one would hit another market. */
export function useSortedAssets(assets: readonly PerpsUniverseItem[]): readonly PerpsUniverseItem[] {
  const [sorting] = usePerpTokenSortConfigPersistAtom()
  const [hasCtxs] = useHasAssetCtxsAtom()
  const { store } = usePerpsContextData()
  return useMemo(() => {
    const assetCtxs = hasCtxs ? store.get(perpsAllAssetCtxsAtom()).assetCtxs : []
    return sortPerpsAssetIndices({
      assets,
      assetCtxs,
      sortField: sorting?.field,
      sortDirection: sorting?.direction,
    }).map((index) => assets[index])
  }, [assets, sorting, hasCtxs, store])
}
