import type { Call } from '../Service'
import { fetchNetworks } from './fetchNetworks'

export const searchChainList: Call<'searchChainList'> = async (context) => {
  const wanted = String(context.input.keywords ?? '').toLowerCase()
  const networks = await fetchNetworks(context)
  return networks.filter(({ chainId, name }) => chainId === wanted || name.toLowerCase().includes(wanted))
}
