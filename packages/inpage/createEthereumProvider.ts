/*
 * Fits Ethereum to the shared request provider, which keeps the accounts and the chain and decides
 * what counts as a change.
 */
import type { EthereumEvent } from '@bridge/ethereumEvents'
import type { Ask } from './connectWallet'
import { createRequestProvider, type RequestProvider } from './createRequestProvider'

export type EthereumProvider = RequestProvider

export const createEthereumProvider = ({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: EthereumEvent) => void) => void
}): EthereumProvider =>
  createRequestProvider({
    ask,
    // A chain event also carries `networkVersion`; only its `chainId` is passed on. Other params
    // go through as they are.
    onNews: (learn) =>
      onEvent(({ method, params }) =>
        learn(method === 'metamask_chainChanged' ? { chainId: params.chainId } : params),
      ),
    chainMethod: 'eth_chainId',
    accountMethods: ['eth_accounts', 'eth_requestAccounts'],
  })
