import type { Socket } from 'socket.io'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { gatherChains } from '../chains/gatherChains'
import type { LocalChain } from '../chains/LocalChain'
import { createStore } from '../store/createStore'
import { describeFailure } from './describeFailure'
import { services } from './index'
import type { Answer, CallContext, Caller, Home, OpenSocket, ShowPage } from './Service'

type ServerRequest = {
  method: string
  path: string
  query?: Record<string, string>
  /** Parsed JSON. */
  body?: unknown
  /** The page's own address. */
  origin?: string
  /** The id of the one in which the page shows values. */
  currency?: string
  /** Of the user's language. */
  locale?: string
  /** The language and country by which figures are written. */
  figureLocale?: string
  caller?: Caller
}

export type RunningServices = {
  /** Whether it belongs to one of our servers, also to one that nothing here stands in for. */
  isServerPath: (path: string) => boolean
  answerCall: (request: ServerRequest) => Promise<ServerApiEnvelope>
  /** For requests of another form, by path. */
  answers: Partial<Record<string, Answer>>
  /** Pages for sites, by path. */
  pages: Partial<Record<string, ShowPage>>
  /** Web sockets for sites, by path. */
  sockets: Partial<Record<string, OpenSocket>>
  /** For each page that opens the app's socket. */
  connect: (socket: Socket) => void
  stop: () => Promise<void>
}

const families = new Set<string>(Object.values(EServiceEndpointEnum))

const isServerPath = (path: string) => {
  const [, family = ''] = /^\/([a-z]+)\/v\d+\//i.exec(path) ?? []
  return families.has(family)
}

const routes = Object.entries(serverCalls).map(([name, { method, path: address }]) => {
  const [path, query] = address.split('?')
  const pattern = new RegExp(`^${path.replaceAll(/:(\w+)/g, '(?<$1>[^/]+)')}$`)
  return { name, method, pattern, fixed: [...new URLSearchParams(query)] }
})

/** The call, and the fields that its path names. */
const findCall = ({ method, path, query }: ServerRequest) => {
  for (const { name, pattern, fixed, ...route } of routes) {
    const match = route.method === method && pattern.exec(path)
    if (!match || fixed.some(([key, value]) => query?.[key] !== value)) continue
    const named = Object.entries(match.groups ?? {}).map(([key, text]) => [key, decodeURIComponent(text)])
    return { name, named: Object.fromEntries(named) }
  }
  return undefined
}

/** Shares the page's requests out among the services. */
export const startServices = ({
  chains,
  stateDir,
  ca,
}: {
  chains: readonly LocalChain[]
  /** Holds what they keep. */
  stateDir: string
  ca?: string
}): RunningServices => {
  const served = gatherChains({ chains, stateDir })
  const store = createStore({ stateDir })
  const home: Home = { chains: served.list, openStore: store.open, ca }
  const running = Object.values(services).map((start) => start(home))
  const calls: Record<string, ((context: CallContext) => Promise<unknown>) | undefined> = Object.assign(
    {},
    ...running.map((service) => service.calls),
  )

  const answerCall = async (request: ServerRequest): Promise<ServerApiEnvelope> => {
    const { method, path, query, body, origin, currency, locale, figureLocale, caller } = request
    const { name = '', named } = findCall(request) ?? {}
    const call = calls[name]
    if (!call) {
      const message = `The local server has no answer to ${method} ${path}`
      return { code: 404, message, disableAutoToast: true, data: null }
    }
    const fields = typeof body === 'object' ? body : {}
    try {
      const input = { ...query, ...fields, ...named }
      const data = await call({ ...home, input, origin, currency, locale, figureLocale, caller })
      return { code: 0, message: 'success', data }
    } catch (error) {
      // Reads come again by themselves; what the user sent must not fail in silence.
      return { ...describeFailure(error), disableAutoToast: name !== 'sendTransaction', data: null }
    }
  }

  return {
    isServerPath,
    answerCall,
    answers: Object.assign({}, ...running.map(({ answers }) => answers)),
    pages: Object.assign({}, ...running.map(({ pages }) => pages)),
    sockets: Object.assign({}, ...running.map(({ sockets }) => sockets)),
    connect: (socket) => running.forEach((service) => service.connect?.(socket)),
    stop: async () => {
      await Promise.all([...running.map((service) => service.stop?.()), served.stop()])
      await store.stop()
    },
  }
}
