import type { Call } from '../Service'
import { findChain } from './readInput'

export const sendTransaction: Call<'sendTransaction'> = async ({ input, chains }) => {
  const chain = await findChain({ input, chains }).open()
  const { tx, signature, disableBroadcast } = input
  const result = await chain.send({
    tx: String(tx),
    signature: typeof signature === 'string' ? signature : undefined,
    isSent: disableBroadcast === true,
  })
  return { result }
}
