import { useSyncExternalStore } from 'react'
import type { BoxSettings } from '../style/settings'
import { coveredHeight } from './coveredHeight'

/** Settings for a box at the window's lower edge: what it holds stays above the soft keyboard and the phone's own bar. */
export function useSafeKeyboardAnimationStyle(): Pick<BoxSettings, 'paddingBottom'> {
  const cover = coveredHeight()
  const height = useSyncExternalStore(cover.subscribe, cover.get)
  return { paddingBottom: height || 'env(safe-area-inset-bottom)' }
}
