/*
 * Wraps what `passOn` gives for the request in `data`.
 */
import type { Call } from '../Call'
import { passOn } from '../passOn'

export const proxyNetwork: Call<'proxyNetwork'> = async (context) => ({ data: await passOn(context) })
