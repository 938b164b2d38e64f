export enum ESiteMode {
  desktop = 'desktop',
  mobile = 'mobile',
}

/** A tab of the browser. */
export type WebTab = {
  id: string
  /** Where the tab was sent to. */
  url: string
  /** What the page itself last reported. */
  displayUrl?: string
  title?: string
  /** The user's own name for it, shown in place of the title. */
  customTitle?: string
  favicon?: string
  /** File of the last picture of it. */
  thumbnail?: string
  isBookmark?: boolean
  isPinned?: boolean
  /** "home" shows the browser's own first page. */
  type: 'normal' | 'home'
  siteMode?: ESiteMode
  canGoBack?: boolean
  canGoForward?: boolean
  loading?: boolean
  timestamp?: number
}

/** A site of which only the address is known. */
export type WebSiteItem = { url: string; title?: string; logo?: string; sortIndex?: number }
