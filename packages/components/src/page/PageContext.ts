import { createContext, use, type RefObject } from 'react'
import type { ScrollViewProps } from 'react-native'

/** What is known of how a page was closed: `flag` tells that it was answered. */
export type PageCloseExtra = { flag?: string }

export type PageContextValue = {
  /** Where the page's footer is drawn; overlays opened from the page hand it on. */
  footerRef?: RefObject<unknown>
  /** The layer of the page's own dialogs, from the `PageLayer` around the page. */
  pagePortalId?: string
  scrollEnabled?: boolean
  scrollProps?: ScrollViewProps
  /** What the page's `onClose` will get. */
  closeExtraRef?: RefObject<PageCloseExtra | undefined>
}

const none: PageContextValue = {}

export const PageContext = createContext<PageContextValue>(none)

export const usePageContext = (): PageContextValue => use(PageContext)
