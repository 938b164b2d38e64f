import { BridgeError } from '@bridge/bridgeErrors'
import { createEmitter } from '@bridge/createEmitter'
import type { Ask, ProviderRequest } from './connectWallet'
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
) => RequestProvider

/** What EIP-1193 asks of a wallet. */
export type RequestProvider = {
  request: (args: ProviderRequest) => Promise<unknown>
  on: AddOrRemove
  removeListener: AddOrRemove
}

/** For the chains whose sites ask the wallet in the way of EIP-1193. */
export function createRequestProvider({
  ask,
  onNews,
  chainMethod,
  accountMethods,
}: {
  ask: Ask
  /** What the wallet tells by itself. */
  onNews: (learn: (news: { accounts?: string[]; chainId?: string }) => void) => void
  /** Whose answer is the chain. */
  chainMethod: string
  /** Whose answers are the accounts: the first only tells them, the second asks the user for one. */
  accountMethods: readonly [string, string]
}): RequestProvider {
  const events = createEmitter<Events>()
  /** Nothing until the page knows them. */
  let accounts: string[] | undefined
  let chainId: string | undefined

  const learnChain = (next: string) => {
    const before = chainId
    chainId = next
    if (before === undefined) events.emit('connect', { chainId })
    else if (before !== next) events.emit('chainChanged', next)
  }
  const learnAccounts = (next: string[]) => {
    const isChange = accounts !== undefined && String(accounts) !== String(next)
    accounts = next
    if (isChange) events.emit('accountsChanged', [...next])
  }

  const [lookUpMethod, connectMethod] = accountMethods
  /** Many sites load their page anew with each change: what was so before must not count as one. */
  const lookUpAccounts = async () => {
    if (accounts) return
    const found = await ask({ method: lookUpMethod }).catch(() => undefined)
    if (!accounts && Array.isArray(found)) accounts = found.map(String)
  }
  const lookUpChain = async () => {
    if (chainId !== undefined) return
    const found = await ask({ method: chainMethod }).catch(() => undefined)
    if (chainId === undefined && typeof found === 'string') learnChain(found)
  }

  onNews((news) => {
    if (news.chainId !== undefined) learnChain(news.chainId)
    if (news.accounts) learnAccounts(news.accounts)
  })

  const provider: RequestProvider = {
    request: async (args) => {
      if (typeof args?.method !== 'string' || !args.method) {
        throw new BridgeError({ code: -32600, message: 'A request names its method' })
      }
      const { method, params, $$isKelvraBuiltInPerpRequest } = args
      if (method === connectMethod) await lookUpAccounts()
      const answer =
        (await ask({ method, params, $$isKelvraBuiltInPerpRequest }).catch(refuseWithCode)) ?? null
      // What the site knows from an answer has to count, or a later change would be none.
      if (method === chainMethod) learnChain(String(answer))
      if (accountMethods.includes(method) && Array.isArray(answer)) learnAccounts(answer.map(String))
      return answer
    },
    on: (name, listener) => {
      events.on(name, listener)
      if (name === 'accountsChanged') void lookUpAccounts()
      if (name === 'chainChanged') void lookUpChain()
      return provider
    },
    removeListener: (name, listener) => {
      events.off(name, listener)
      return provider
    },
  }
  return provider
}
