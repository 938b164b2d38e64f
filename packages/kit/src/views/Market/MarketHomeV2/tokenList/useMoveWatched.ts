/*
 * Turns a move between two indexes into the moved item and its new neighbours, from which the
 * watch list action sorts.
 */
import { useWatchListV2Actions } from '@kit/states/jotai/contexts/marketV2'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'

/** Puts a followed token at another place. */
export function useMoveWatched() {
  const actions = useWatchListV2Actions()
  return (list: readonly MarketWatchListItemV2[], { from, to }: { from: number; to: number }) => {
    const target = list[from]
    if (!target || from === to) return undefined
    // With the target taken out first, `to` is its final index: moving 0 to 2 in A, B, C, D gives
    // prev C and next D.
    const others = list.toSpliced(from, 1)
    const neighbours = { prev: to > 0 ? others[to - 1] : undefined, next: others[to] }
    return tryWithToast(() => actions.current.sortWatchListV2Items({ target, ...neighbours }))
  }
}
