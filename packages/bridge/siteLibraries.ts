/** Large libraries that a page gets only once its site needs them. */
export type SiteLibraryName = 'alephium' | 'aptos' | 'tron'

/** An event of the page, by which a library hands itself over. */
export const getLibraryEvent = (name: SiteLibraryName): string => `kelvra-library-${name}`
