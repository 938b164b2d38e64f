import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import type { ServedChain } from '../../chains/gatherChains'
import { readFields } from '../../readFields'
import { findChain, refuse } from './readInput'

/** Hands a list of requests to the node; the answers come in the same order. */
export const passOn = async ({
  input,
  chains,
}: {
  input: Record<string, unknown>
  chains: ServedChain[]
}): Promise<JsonRpcAnswer[]> => {
  const chain = await findChain({ input, chains }).open()
  const requests = Array.isArray(input.body) ? input.body : refuse('A list of requests is needed')
  return Promise.all(requests.map((item) => chain.callNode(readFields(readFields(item).params))))
}
