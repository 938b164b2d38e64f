import { EParseTxType } from '@shared/endpoints/serverEnums'
import type { Call } from '../Service'
import { findChain } from './readInput'

/** Tells what only the chain knows; the app builds the display itself. */
export const parseTransaction: Call<'parseTransaction'> = async ({ input, chains }) => {
  const chain = await findChain({ input, chains }).open()
  return {
    type: EParseTxType.Unknown,
    isConfirmationRequired: false,
    parsedTx: await chain.parseTransaction?.(input.encodedTx),
  }
}
