import type { Call } from '../Service'
import { findChain } from './readInput'

export const sendTransaction: Call<'sendTransaction'> = async ({ input, chains }) => {
  const chain = await findChain({ input, chains }).open()
  return { result: await chain.send({ tx: String(input.tx), isSent: input.disableBroadcast === true }) }
}
