/*
 * Hands createSiteTronWeb to the page by dispatching a window event that carries it.
 */
import { getLibraryEvent } from '@bridge/siteLibraries'
import { createSiteTronWeb } from '../tron/createSiteTronWeb'

window.dispatchEvent(new CustomEvent(getLibraryEvent('tron'), { detail: { createSiteTronWeb } }))
