import { getDefaultStore } from 'jotai'

/** Services and screens share this one store. */
export const jotaiDefaultStore = getDefaultStore()
