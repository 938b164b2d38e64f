import type { Call } from '../Service'

/** All of them, whatever was asked for: a local start's list also tells which preset networks there are. */
export const fetchNetworks: Call<'fetchNetworks'> = async ({ chains }) => chains.map(({ network }) => network)
