import { getLibraryEvent, libraryBinding, type SiteLibraryName } from '@bridge/siteLibraries'
import type { AptosLibrary } from '../aptos/aptosLibrary'

type SiteLibraries = { aptos: AptosLibrary } & Record<SiteLibraryName, object>

const request: unknown = Reflect.get(window, libraryBinding)
// Sites need it as little as the rest of the window's new names.
Reflect.deleteProperty(window, libraryBinding)

const loaded: { [Name in SiteLibraryName]?: Promise<SiteLibraries[Name]> } = {}

/** Most sites never need it, so the page gets it from the browser extension only now. */
export const loadLibrary = <Name extends SiteLibraryName>(name: Name): Promise<SiteLibraries[Name]> =>
  (loaded[name] ??= new Promise<SiteLibraries[Name]>((resolve, reject) => {
    const receive = (event: Event) => {
      if (event instanceof CustomEvent) resolve(event.detail as SiteLibraries[Name])
    }
    window.addEventListener(getLibraryEvent(name), receive, { once: true })
    if (typeof request === 'function') request(name)
    else reject(new Error('The wallet can’t be used on this page'))
  }))
