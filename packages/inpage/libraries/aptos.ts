/*
 * Hands the Aptos library to the page by dispatching a window event that carries it.
 */
import { getLibraryEvent } from '@bridge/siteLibraries'
import { aptosLibrary } from '../aptos/aptosLibrary'

window.dispatchEvent(new CustomEvent(getLibraryEvent('aptos'), { detail: aptosLibrary }))
