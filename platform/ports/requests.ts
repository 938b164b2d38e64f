import type { NetworkEnvironment } from './hostProtocol'

export type RequestOptions = {
  url: string
  method?: string
  headers?: Record<string, string>
  body?: string | Uint8Array
  /** Covers the whole request with its reply; none when missing or 0. */
  timeoutMs?: number
  /** Of the reply's body, unpacked. A longer one fails the request; by default, one beyond any node's longest list. */
  maxBytes?: number
  signal?: AbortSignal
  /** Connects to this address instead of looking the URL's host up. Redirects are then not followed. */
  ip?: string
  /** The name that the server's certificate must carry, when `ip` is given; the URL's host by default. */
  serverName?: string
}

export type Reply = {
  status: number
  /** Names in lower case. */
  headers: Record<string, string>
  /** The final URL, after redirects. */
  url: string
  body: Uint8Array
}

/** For whole files: backups and firmware. */
export const longestFile = 64 * 1024 * 1024

type RequestFailureKind = 'timeout' | 'aborted' | 'network' | 'tls' | 'unsupported'

export type RequestFailure = {
  kind: RequestFailureKind
  message: string
  /** The system's own name of the failure, such as ECONNREFUSED. */
  code?: string
}

/** No reply came. Any reply that did come, whatever its status, is a `Reply`. */
export class RequestError extends Error {
  readonly kind: RequestFailureKind
  readonly code: string | undefined

  constructor({ kind, message, code }: RequestFailure) {
    super(message)
    this.name = 'RequestError'
    this.kind = kind
    this.code = code
  }
}

export type Requests = {
  /** Whether the device host serves this browser. Without one, there is nobody to ask. */
  isLetIn: () => Promise<boolean>
  /** After this browser's storage was erased, and with it what lets it in at the next start. */
  stayLetIn: () => Promise<void>
  /** What a web socket to the device host names to be let in: the answer to a challenge, at first to the page's. */
  answerHost: (options: { challenge?: string }) => Promise<string | undefined>
  send: (options: RequestOptions) => Promise<Reply>
  /** The addresses behind a host name. */
  lookup: (options: { hostname: string; timeoutMs?: number }) => Promise<{ addresses: string[] }>
  /** Opens a TCP connection, closes it, and tells how long the opening took. */
  connect: (options: { host: string; port: number; timeoutMs?: number }) => Promise<{ elapsedMs: number }>
  ping: (options: { host: string; timeoutMs?: number }) => Promise<{ elapsedMs: number }>
  describeNetwork: (options: { timeoutMs?: number }) => Promise<NetworkEnvironment>
}
