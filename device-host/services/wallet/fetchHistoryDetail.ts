import type { Call } from '../Service'
import { findChain, readAccount } from './readInput'

export const fetchHistoryDetail: Call<'fetchHistoryDetail'> = async ({ input, chains }) => {
  const served = findChain({ input, chains })
  const account = await readAccount({ chain: served, input })
  const chain = await served.open()
  return chain.readTransaction({ txid: String(input.txid), account })
}
