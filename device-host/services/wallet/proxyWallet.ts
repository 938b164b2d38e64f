/*
 * Passes requests on like proxyNetwork, but wraps each answer, so one failed request doesn't hide
 * the others.
 */
import type { Call } from '../Service'
import { passOn } from './passOn'

export const proxyWallet: Call<'proxyWallet'> = async (context) => {
  const answers = await passOn(context)
  return {
    data: answers.map(({ error, result }) =>
      error ? { success: false, error: error.message } : { success: true, data: result },
    ),
  }
}
