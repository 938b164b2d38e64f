import { libraryBinding, type SiteLibraryName } from '@bridge/siteLibraries'
import aptosUrl from '../packages/inpage/libraries/aptos?worker&url'
import type { Concern } from './Concern'

const urls: Record<SiteLibraryName, string> = { aptos: aptosUrl }

const ignore = () => undefined

/**
 * Brings a large library into a page once the wallet's script there asks for it. The site's own rules for scripts would
 * often forbid it.
 */
export const addLibraries = (): Concern => ({
  prepare: (session) => {
    if (session.parent) session.send('Runtime.addBinding', { name: libraryBinding }).catch(ignore)
  },
  hear: async ({ session, method, params }) => {
    if (method !== 'Runtime.bindingCalled' || params.name !== libraryBinding) return
    const { payload: name, executionContextId: contextId } = params
    if (!Object.hasOwn(urls, name)) return
    const library = await fetch(urls[name as SiteLibraryName])
    // The page may be gone by now.
    session.send('Runtime.evaluate', { expression: await library.text(), contextId }).catch(ignore)
  },
})
