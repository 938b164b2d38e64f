import { createContext, use } from 'react'
import { platform } from '@platform/index'

export enum ETabletViewType {
  MAIN = 'main',
  DETAIL = 'detail',
  UNKNOWN = 'unknown',
}

/** A tablet shows two views side by side; on a phone the type stays unknown. */
export const TabletModeViewContext = createContext({ viewType: ETabletViewType.UNKNOWN })

export const useIsTabletMainView = (): boolean => use(TabletModeViewContext).viewType === ETabletViewType.MAIN
export const useIsTabletDetailView = (): boolean => use(TabletModeViewContext).viewType === ETabletViewType.DETAIL

export const useIsNativeTablet = (): boolean => platform.device.facts.type === 'tablet'
