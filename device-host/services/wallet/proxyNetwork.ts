/*
 * Passes node requests on and returns the raw answers.
 */
import type { Call } from '../Service'
import { passOn } from './passOn'

export const proxyNetwork: Call<'proxyNetwork'> = async (context) => ({ data: await passOn(context) })
