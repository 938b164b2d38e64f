/*
 * Fits Conflux to the shared request provider, which keeps the state: it names the methods to
 * watch and turns wallet events into news, with a chain event cut down to its `chainId`.
 */
import type { ConfluxEvent } from '@bridge/confluxMessages'
import type { Ask } from '../connectWallet'
import { createRequestProvider, type RequestProvider } from '../createRequestProvider'

export const createConfluxProvider = ({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: ConfluxEvent) => void) => void
}): RequestProvider =>
  createRequestProvider({
    ask,
    onNews: (learn) =>
      onEvent(({ method, params }) =>
        learn(method === 'wallet_events_chainChanged' ? { chainId: params.chainId } : params),
      ),
    chainMethod: 'cfx_chainId',
    accountMethods: ['cfx_accounts', 'cfx_requestAccounts'],
  })
