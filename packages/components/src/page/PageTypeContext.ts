/*
 * Tells components which kind of page they stand in, through a context.
 */
import { createContext, use } from 'react'

export enum EPageType {
  modal = 'modal',
  fullScreen = 'fullScreen',
  stack = 'stack',
  onboarding = 'onboarding',
}

export const PageTypeContext = createContext<{ pageType?: EPageType }>({})

/** Missing outside of a page. */
export const usePageType = (): EPageType | undefined => use(PageTypeContext).pageType

/**
 * False outside of a page too: an undefined type is no modal.
 */
export function useIsModalPage(): boolean {
  const pageType = usePageType()
  return pageType !== undefined && pageType !== EPageType.stack
}
