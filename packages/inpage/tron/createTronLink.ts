import { createEmitter } from '@bridge/createEmitter'
import type { TronEvent, TronNodes } from '@bridge/tronMessages'
import type { Ask, ProviderRequest } from '../connectWallet'
import { isRefusal } from '../isRefusal'
import { refuseWithCode } from '../refuseWithCode'
import type { createSiteTronWeb } from './createSiteTronWeb'

export type TronLibrary = { createSiteTronWeb: typeof createSiteTronWeb }
type SiteTronWeb = ReturnType<typeof createSiteTronWeb>

type Events = { connect: { chainId: string }; chainChanged: { chainId: string }; accountsChanged: string[] }

/** Today's sites ask by Ethereum's names. */
const ownNames = new Map([
  ['eth_accounts', 'tron_accounts'],
  ['eth_chainId', 'tron_chainId'],
  ['eth_requestAccounts', 'tron_requestAccounts'],
])

/** By these messages in its own window, a site learns of changes. Many load their page anew then. */
const tellSite = (action: 'accountsChanged' | 'setNode', data: object) =>
  window.postMessage({ message: { action, data } })

/**
 * What sites look for in a page. The chain's library is large: it is loaded once a site wants to know more than
 * whether the wallet is there.
 */
export function createTronLink({
  ask,
  onEvent,
  load,
  reload,
}: {
  ask: Ask
  onEvent: (listener: (event: TronEvent) => void) => void
  load: () => Promise<TronLibrary>
  /** Only where sites have no other way to learn that their account is another one. */
  reload?: () => void
}) {
  const events = createEmitter<Events>()
  let site: SiteTronWeb | undefined
  let loading: Promise<SiteTronWeb> | undefined
  /** False without an account, nothing before the wallet's first word. */
  let address: string | false | undefined
  let chain: string | undefined

  const learnAccounts = ([next = false]: (string | false)[]) => {
    const before = address
    address = next
    site?.useAccount(next)
    if (before === undefined || next === before) return
    tellSite('accountsChanged', { address })
    events.emit('accountsChanged', next ? [next] : [])
    if (before) reload?.()
  }
  const learnNodes = ({ chainId, nodes }: { chainId: string; nodes: TronNodes }) => {
    const before = chain
    chain = chainId
    site?.useNodes(nodes)
    if (before === undefined) events.emit('connect', { chainId })
    if (before === undefined || chainId === before) return
    tellSite('setNode', { node: { chain, ...nodes } })
    events.emit('chainChanged', { chainId })
  }

  const loadSite = async () => {
    const [library, nodes] = await Promise.all([load(), ask({ method: 'tron_nodes' })])
    const loaded = library.createSiteTronWeb({
      nodes: nodes as TronNodes,
      signTransaction: (transaction) => ask({ method: 'tron_signTransaction', params: [transaction] }),
      signMessage: (message) => ask({ method: 'signMessageV2', params: [message] }),
    })
    learnAccounts((await ask({ method: 'tron_accounts' })) as string[])
    loaded.useAccount(address ?? false)
    site = loaded
    window.dispatchEvent(new Event('tronLink#initialized'))
    return loaded
  }
  const prepare = () => {
    loading ??= loadSite()
    loading.catch(() => (loading = undefined))
    return loading
  }
  const findTronWeb = () => {
    if (!site) void prepare()
    return site?.tronWeb
  }

  onEvent(({ method, params }) => {
    if (method === 'wallet_events_accountChanged') learnAccounts(params.accounts)
    else learnNodes(params)
  })

  /** Sites take a library that is there for a connected account. */
  const findConnected = () => {
    const tronWeb = findTronWeb()
    return address && tronWeb ? tronWeb : false
  }
  const connect = async () => {
    const accounts = (await ask({ method: 'tron_requestAccounts' })) as string[]
    await prepare()
    learnAccounts(accounts)
    return accounts
  }

  return {
    findTronWeb,
    tronLink: {
      get ready(): boolean {
        return Boolean(findConnected())
      },
      get tronWeb() {
        return findConnected()
      },
      request: async (request: ProviderRequest): Promise<unknown> => {
        if (request.method !== 'tron_requestAccounts') return ask(request)
        try {
          await connect()
          return { code: 200, message: 'The site is connected' }
        } catch (error) {
          // Sites expect a refusal as an answer.
          if (isRefusal(error)) return { code: 4001, message: 'The user refused' }
          throw error
        }
      },
    },
    /** The newer way, after EIP-1193. */
    tron: {
      isTronLink: true,
      get tronWeb() {
        return findConnected()
      },
      request: ({ method: name, params }: ProviderRequest): Promise<unknown> => {
        const method = ownNames.get(name) ?? name
        const answer = method === 'tron_requestAccounts' ? connect() : ask({ method, params })
        return answer.catch(refuseWithCode)
      },
      on: events.on,
      removeListener: events.off,
    },
  }
}
