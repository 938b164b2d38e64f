// Between the script in each site and the browser extension, which brings large libraries into a page on demand.

export type SiteLibraryName = 'aptos'

/** A function that the extension gives to each page: it takes the name of a library. */
export const libraryBinding = 'kelvraLibrary'

/** An event of the page, by which a library hands itself over. */
export const getLibraryEvent = (name: SiteLibraryName): string => `kelvra-library-${name}`
