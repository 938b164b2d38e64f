import { BridgeError } from '@bridge/bridgeErrors'
import { createEmitter } from '@bridge/createEmitter'
import type { EthereumEvent } from '@bridge/ethereumEvents'
import type { Ask } from './connectWallet'
import { refuseWithCode } from './refuseWithCode'

type Events = {
  connect: { chainId: string }
  disconnect: Error
  chainChanged: string
  accountsChanged: string[]
  message: { type: string; data: unknown }
}
type AddOrRemove = <Name extends keyof Events>(
  name: Name,
  listener: (value: Events[Name]) => void,
) => EthereumProvider

/** What EIP-1193 asks of a wallet. */
export type EthereumProvider = {
  request: (args: { method: string; params?: unknown }) => Promise<unknown>
  on: AddOrRemove
  removeListener: AddOrRemove
}

export function createEthereumProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: EthereumEvent) => void) => void
}): EthereumProvider {
  const events = createEmitter<Events>()
  let accounts: string[] = []
  let chainId: string | undefined

  const learnChain = (next: string) => {
    const before = chainId
    chainId = next
    if (before === undefined) events.emit('connect', { chainId })
    else if (before !== next) events.emit('chainChanged', next)
  }
  const learnAccounts = (next: string[]) => {
    const isNew = String(accounts) !== String(next)
    accounts = next
    if (isNew) events.emit('accountsChanged', [...next])
  }

  onEvent((event) => {
    if (event.method === 'metamask_chainChanged') learnChain(event.params.chainId)
    if (event.method === 'wallet_events_accountChanged') learnAccounts(event.params.accounts)
  })

  const provider: EthereumProvider = {
    request: async (args) => {
      if (typeof args?.method !== 'string' || !args.method) {
        throw new BridgeError({ code: -32600, message: 'A request names its method' })
      }
      const { method, params } = args
      const answer = (await ask({ method, params }).catch(refuseWithCode)) ?? null
      // What the site knows from an answer has to count, or a later change would be none.
      if (method === 'eth_chainId') learnChain(String(answer))
      const isOfAccounts = method === 'eth_accounts' || method === 'eth_requestAccounts'
      if (isOfAccounts && Array.isArray(answer)) learnAccounts(answer.map(String))
      return answer
    },
    on: (name, listener) => {
      events.on(name, listener)
      return provider
    },
    removeListener: (name, listener) => {
      events.off(name, listener)
      return provider
    },
  }
  return provider
}
