import { createContext, use } from 'react'
import { useDualScreenInfo } from '@shared/dualScreen/useDualScreenInfo'
import { platform } from '@platform/index'

export enum ETabletViewType {
  MAIN = 'main',
  DETAIL = 'detail',
  UNKNOWN = 'unknown',
}

/** A tablet shows two views side by side; on a phone the type stays unknown. */
export const TabletModeViewContext = createContext({ viewType: ETabletViewType.UNKNOWN })

export const useIsTabletMainView = (): boolean => use(TabletModeViewContext).viewType === ETabletViewType.MAIN
export const useIsTabletDetailView = (): boolean =>
  use(TabletModeViewContext).viewType === ETabletViewType.DETAIL

export function useIsNativeTablet(): boolean {
  const { isDualScreenDevice } = useDualScreenInfo()
  return isDualScreenDevice || platform.device.facts.type === 'tablet'
}
