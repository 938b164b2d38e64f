import { createBrowserPlatform } from './browser/index'
import { createMemoryPlatform } from './memory/index'
import type { Platform } from './ports/index'

export type { Platform } from './ports/index'
export { FileError } from './ports/FileError'
export { NotAvailable } from './ports/NotAvailable'

/** Tests run in Node, also those with a simulated page. A build is for a page always, and leaves memory/ out. */
const isPage = import.meta.env.PROD || typeof process === 'undefined' || !process.versions?.node

/** The phone's facilities as this environment has them. */
export const platform: Platform = isPage ? createBrowserPlatform() : createMemoryPlatform()
