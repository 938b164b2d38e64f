/** What sites stored in the app's browser: their cookies, caches and databases. */
export type SiteData = {
  /** Of a page's frames, only the user can remove it, in the settings of the browser around it. */
  isSupported: () => Promise<boolean>
  clearAll: () => Promise<void>
}
