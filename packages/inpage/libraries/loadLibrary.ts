/*
 * Brings a chain's library into the page at most once per name: it asks the parent window and
 * waits for the window event whose detail is the library. The promise itself is kept, so calls
 * made while it is pending share the one request.
 */
import { getLibraryEvent, type SiteLibraryName } from '@bridge/siteLibraries'
import { wrapForView } from '@bridge/siteView'
import type { AlephiumLibrary } from '../alephium/createAlephiumWallet'
import type { AptosLibrary } from '../aptos/aptosLibrary'
import type { TronLibrary } from '../tron/createTronLink'

type SiteLibraries = { alephium: AlephiumLibrary; aptos: AptosLibrary; tron: TronLibrary }

const loaded: { [Name in SiteLibraryName]?: Promise<unknown> } = {}

/** The wallet has the browser extension bring it: the site's own rules for scripts would often forbid it. */
const load = (library: SiteLibraryName) =>
  new Promise<unknown>((resolve) => {
    const receive = (event: Event) => {
      if (event instanceof CustomEvent) resolve(event.detail)
    }
    // Listening begins before the request is posted, so the answer can't come too early.
    window.addEventListener(getLibraryEvent(library), receive, { once: true })
    window.parent.postMessage(wrapForView({ kind: 'needsLibrary', library }), '*')
  })

export const loadLibrary = <Name extends SiteLibraryName>(library: Name): Promise<SiteLibraries[Name]> =>
  (loaded[library] ??= load(library)) as Promise<SiteLibraries[Name]>
