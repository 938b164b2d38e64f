import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createScriptedChain } from './createScriptedChain'

const refuse = (): never => {
  throw new Error('Nothing is sent on Nostr')
}

/** There is no chain behind it, only a network to have accounts on. */
export const createNostrChain = () =>
  createScriptedChain({
    networkId: presetNetworksMap.nostr.id,
    readAddress: (text) => text,
    estimateFee: refuse,
    accept: refuse,
  })
