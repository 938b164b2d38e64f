import type { TronEvent, TronNodes } from '@bridge/tronMessages'
import type { Ask } from '../connectWallet'
import { isRefusal } from '../isRefusal'
import type { createSiteTronWeb } from './createSiteTronWeb'

export type TronLibrary = { createSiteTronWeb: typeof createSiteTronWeb }
type SiteTronWeb = ReturnType<typeof createSiteTronWeb>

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
}: {
  ask: Ask
  onEvent: (listener: (event: TronEvent) => void) => void
  load: () => Promise<TronLibrary>
}) {
  let site: SiteTronWeb | undefined
  let loading: Promise<SiteTronWeb> | undefined
  /** False without an account, nothing before the wallet's first word. */
  let address: string | false | undefined
  let chain: string | undefined

  const learnAccounts = ([next = false]: (string | false)[]) => {
    const isChange = address !== undefined && next !== address
    address = next
    site?.useAccount(next)
    if (isChange) tellSite('accountsChanged', { address })
  }
  const learnNodes = ({ chainId, nodes }: { chainId: string; nodes: TronNodes }) => {
    const isChange = chain !== undefined && chainId !== chain
    chain = chainId
    site?.useNodes(nodes)
    if (isChange) tellSite('setNode', { node: { chain, ...nodes } })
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

  return {
    get ready(): boolean {
      return findTronWeb() !== undefined && Boolean(address)
    },
    get tronWeb() {
      return findTronWeb() ?? false
    },
    request: async (request: { method: string; params?: unknown }): Promise<unknown> => {
      if (request.method !== 'tron_requestAccounts') return ask(request)
      try {
        const accounts = (await ask(request)) as string[]
        await prepare()
        learnAccounts(accounts)
        return { code: 200, message: 'The site is connected' }
      } catch (error) {
        // Sites expect a refusal as an answer.
        if (isRefusal(error)) return { code: 4001, message: 'The user refused' }
        throw error
      }
    },
  }
}
