import { createAptosMethods } from './createAptosMethods'
import { writePayload } from './writePayload'

/** All that needs the chain's library, which only sites of this chain get. */
export const aptosLibrary = { createAptosMethods, writePayload }
export type AptosLibrary = typeof aptosLibrary
