import type { ServedChain } from '../../chains/gatherChains'
import { readAddress, refuse } from '../wallet/readInput'

/** Whose money a request is about, as the chain writes the address. Nobody where it names none. */
export const findOwner = ({
  input: { accountAddress },
  served,
}: {
  input: Record<string, unknown>
  served: ServedChain
}): Promise<string | undefined> => readAddress({ chain: served, value: accountAddress })

export const readOwner = async (params: {
  input: Record<string, unknown>
  served: ServedChain
}): Promise<string> => (await findOwner(params)) ?? refuse('accountAddress must be an address')
