/*
 * Hands NodeProvider to the page by dispatching a window event that carries it.
 */
import { NodeProvider } from '@alephium/web3'
import { getLibraryEvent } from '@bridge/siteLibraries'

window.dispatchEvent(new CustomEvent(getLibraryEvent('alephium'), { detail: { NodeProvider } }))
