import { createContext, use, type RefObject } from 'react'
import type { ScrollViewProps } from 'react-native'

export type PageContextValue = {
  /** The page's footer, which overlays opened from the page reach through here. */
  footerRef?: RefObject<unknown>
  /** The layer of the page's own dialogs. */
  pagePortalId?: string
  scrollEnabled?: boolean
  scrollProps?: ScrollViewProps
}

const none: PageContextValue = {}

export const PageContext = createContext<PageContextValue>(none)

export const usePageContext = (): PageContextValue => use(PageContext)
