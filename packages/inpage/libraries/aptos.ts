import { getLibraryEvent } from '@bridge/siteLibraries'
import { createAptosMethods } from '../aptos/createAptosMethods'

const library = { createAptosMethods }
export type AptosLibrary = typeof library

window.dispatchEvent(new CustomEvent(getLibraryEvent('aptos'), { detail: library }))
