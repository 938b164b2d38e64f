import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import type { Socket } from 'socket.io'
import type { ServerCallName, ServerReply } from '@shared/endpoints/serverCalls'
import type { ServedChains } from '../chains/gatherChains'
import type { Store } from '../store/createStore'

/** What the host gives its services. */
export type Home = {
  chains: ServedChains['list']
  /** Holds what a service has to keep. */
  openStore: Store['open']
  /** Trusted in place of the system's authorities where the address of a server is chosen. */
  ca?: string
}

/** Which member asks, and from which installation. What the page doesn't say is empty. */
export type Caller = {
  token: string
  instanceId: string
  deviceName: string
  platform: string
  version: string
}

export type CallContext = Home & {
  /** Query and body in one, as they came, with the fields that the path names. */
  input: Record<string, unknown>
  /** The page's own address. */
  origin?: string
  /** The id of the currency in which the page shows values. */
  currency?: string
  /** Of the user's language. */
  locale?: string
  /** The language and country by which figures are written. */
  figureLocale?: string
  caller?: Caller
}

/** Answers a call of our servers. */
export type Call<Name extends ServerCallName> = (context: CallContext) => Promise<ServerReply<Name>>

/** Answers a request of another form, which the guard has let in. */
export type Answer = (exchange: { request: IncomingMessage; response: ServerResponse }) => Promise<void>

/** Shows a page of a site that the wallet doesn't trust: at 127.0.0.1, where it can't reach the wallet. */
export type ShowPage = (exchange: { url: URL; response: ServerResponse }) => Promise<void>

/** Takes a web socket that any page of this machine's user may open. */
export type OpenSocket = (request: IncomingMessage, socket: Duplex, head: Buffer) => Promise<void>

export type Service = {
  /** By their names in `serverCalls`. */
  calls?: { [Name in ServerCallName]?: Call<Name> }
  /** By path. One with a slash at its end answers for all that lies right below it. */
  answers?: Record<string, Answer>
  /** Pages for sites, by path. */
  pages?: Record<string, ShowPage>
  /** Web sockets for sites, by path. */
  sockets?: Record<string, OpenSocket>
  /** For each page that opens the app's socket. */
  connect?: (socket: Socket) => void
  stop?: () => Promise<void>
}

/** Costs nothing: what takes time begins with the first call. */
export type StartService = (home: Home) => Service
