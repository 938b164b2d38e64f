/*
 * Carries requests, responses and errors between two sides, over whatever transport a subclass
 * supplies as sendPayload. A request gets a number and waits in callbacks until receive brings a
 * response with that number, or until the sweep finds it too old. An incoming request becomes a
 * message event; the configured receiveHandler listens there, and its result or error is sent
 * back. Failures that have no caller to reach become error events. Unless the timeout is 0, the
 * constructor starts the sweep, which repeats until close.
 */
import { createEmitter } from './createEmitter'
import { createTimeoutError, toNativeErrorObject, toPlainBridgeError } from './bridgeErrors'
import { IJsBridgeMessageTypes, type JsBridgeMessage, type JsBridgeRequest } from './messages'

export type JsBridgeConfig = {
  /** Answers the requests of the other side. */
  receiveHandler?: (message: JsBridgeRequest, bridge: JsBridgeBase) => unknown
  /** Milliseconds after which a request counts as unanswered, 0 for never. */
  timeout?: number
  /** Is told of every message. */
  debugLogger?: (event: 'sent' | 'received', message: unknown) => void
  /**
   * JSON text is the default. With false, the transport gets the message object itself.
   */
  sendAsString?: boolean
}

/** What only the transport knows of a message's sender. */
type JsBridgeSender = { origin?: string; internal?: boolean }

type Callback = {
  id: number
  remoteId?: string
  /**
   * Read from performance.now(), which a change of the system clock doesn't move.
   */
  created: number
  resolve: (data: unknown) => void
  reject: (error: unknown) => void
}
type Request = { data: unknown; scope?: string; remoteId?: string }
type Notice = Request & { peerOrigin?: string }
type Answered = Pick<JsBridgeMessage, 'id' | 'scope' | 'remoteId' | 'peerOrigin'>
/** In a page: hears what the wallet tells its scope. */
type Provider = { providerName?: string; hear: (event: unknown) => void }

const fail: (reason: string) => never = (reason) => {
  throw new Error(`JsBridge ERROR: ${reason}`)
}

const legacyExtNames = new Set<unknown>(['kelvra-provider-eth', 'kelvra-provider-cfx', 'publicConfig'])

/**
 * Lists are left out, so a payload that is one isn't read as a message.
 */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * An empty text or a value of another type counts as missing.
 */
const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** One side of a conversation by requests and responses. Each transport brings its own `sendPayload`. */
export abstract class JsBridgeBase {
  readonly callbacks = new Map<number, Callback>()
  /**
   * Raised before it is used, so the first request has the id 2.
   */
  callbackId = 1
  /**
   * Read anew at each sweep, so a subclass can still set it to 0 after this constructor has run:
   * the next sweep then ends without planning another.
   */
  callbacksExpireTimeout: number
  sendAsString: boolean
  /** In a site's page, where everything that comes is the wallet's. */
  isInjected = false
  isExtUi = false
  /** While it is off, requests are heard but not answered. */
  globalOnMessageEnabled = true
  readonly providersHub: Record<string, Provider[] | undefined> = {}
  remoteInfo = { origin: '', remoteId: '' }

  private readonly events = createEmitter<{ message: JsBridgeRequest; error: unknown }>()
  private sweep?: ReturnType<typeof setTimeout>
  readonly on = this.events.on
  readonly off = this.events.off

  constructor(readonly config: JsBridgeConfig = {}) {
    this.callbacksExpireTimeout = config.timeout ?? 600_000
    this.sendAsString = config.sendAsString ?? true
    const { receiveHandler } = config
    if (receiveHandler) {
      this.on('message', (message) => {
        // Gets here when even the refusal couldn't be sent.
        this.answer({ message, receiveHandler }).catch((error) => this.events.emit('error', error))
      })
    }
    if (import.meta.env.DEV) {
      this.on('error', (error) => {
        // oxlint-disable-next-line no-console
        console.error('JsBridge ERROR: ', error, isRecord(error) ? error.code : undefined)
      })
    }
    this.rejectExpiredCallbacks()
  }

  protected abstract sendPayload(payload: string | JsBridgeMessage): void

  /** Ends the bridge with its transport. */
  close(): void {
    // Only the expiry stops. Requests that are still open stay in callbacks, neither resolved nor
    // rejected.
    clearTimeout(this.sweep)
  }

  request({ data, scope, remoteId }: Request): Promise<unknown> {
    const id = ++this.callbackId
    return new Promise((resolve, reject) => {
      if (this.callbacks.has(id)) fail(`callback exists, id=${id}`)
      // Stored before sending, because a failure to send is reported through rejectCallback, which
      // needs to find the entry.
      this.callbacks.set(id, { id, remoteId, resolve, reject, created: performance.now() })
      try {
        this.send({ id, data, scope, remoteId, type: IJsBridgeMessageTypes.REQUEST })
      } catch (error) {
        this.rejectCallback(id, error)
      }
    })
  }

  /** Nobody answers it. */
  requestSync({ data, scope, remoteId, peerOrigin }: Notice): void {
    try {
      this.send({ data, scope, remoteId, peerOrigin, type: IJsBridgeMessageTypes.REQUEST })
    } catch (error) {
      this.events.emit('error', error)
    }
  }

  response({ id, data, scope, remoteId, peerOrigin }: Answered & { data: unknown }): void {
    this.send({ id, data, scope, remoteId, peerOrigin, type: IJsBridgeMessageTypes.RESPONSE })
  }

  responseError({ id, error, scope, remoteId, peerOrigin }: Answered & { error: unknown }): void {
    const plain = toPlainBridgeError(error)
    this.send({ id, error: plain, scope, remoteId, peerOrigin, type: IJsBridgeMessageTypes.RESPONSE })
  }

  /** Takes what the transport brought. Throws where it can't be a message. */
  receive(payload: unknown, sender: JsBridgeSender = {}): void {
    if (payload === undefined || payload === null || payload === '') fail('receive() payload is empty')
    const parsed = typeof payload === 'string' ? this.parse(payload) : payload
    // Anything but an object, such as the number that the text 7 parses to, goes on without a type
    // or scope and fails at one of the checks below.
    const message = isRecord(parsed) ? parsed : { data: null }
    this.config.debugLogger?.('received', message)
    const { type, data } = message
    // This flag and the origin are taken from the transport's sender. Fields of the same name
    // inside the message are not used.
    const { internal = false } = sender
    const id = typeof message.id === 'number' ? message.id : undefined
    const scope = textOf(message.scope)
    const remoteId = textOf(message.remoteId)
    const origin = textOf(sender.origin)

    // Comes before the checks, so these messages are dropped silently even without a scope.
    if (this.isExtUi && internal && this.isLegacyExtMessage(message)) return
    if (!origin && !this.isInjected) fail('receive message [payload.origin] is required.')
    if (!scope && !internal) {
      fail('receive message [payload.scope] is required for non-internal method call.')
    }
    this.remoteInfo = { origin: origin ?? '', remoteId: remoteId ?? '' }

    if (type === IJsBridgeMessageTypes.RESPONSE) {
      if (id === undefined) return fail('a response needs an id')
      // Each page numbers its requests anew: this answers one of the page before.
      if (this.callbacks.get(id)?.remoteId !== remoteId) return
      // An id that nobody waits for also gets here if the response has no remoteId. It is ignored
      // then, as takeCallback finds nothing.
      if (message.error) this.rejectCallback(id, toNativeErrorObject(toPlainBridgeError(message.error)))
      else this.resolveCallback(id, data)
    } else if (type === IJsBridgeMessageTypes.REQUEST) {
      const created = Date.now()
      this.events.emit('message', { id, type, scope, data, origin, remoteId, internal, created })
    } else fail(`payload type not support yet (type=${String(type)})`)
  }

  /** The same for transports that nobody could tell of a failure. */
  hear(payload: unknown, sender?: JsBridgeSender): void {
    try {
      this.receive(payload, sender)
    } catch (error) {
      this.events.emit('error', error)
    }
  }

  resolveCallback(id: number, data?: unknown): void {
    this.takeCallback(id)?.resolve(data)
  }

  /**
   * Tells the error listeners as well as whoever asked. For an id that isn't waiting, it does
   * neither.
   */
  rejectCallback(id: number, error: unknown): void {
    const callback = this.takeCallback(id)
    if (!callback) return
    callback.reject(error)
    this.events.emit('error', error)
  }

  /**
   * Several providers may share a name, and they are kept in the order they came. One without a
   * name isn't kept.
   */
  attachProviderInstance(provider: Provider): void {
    const { providerName } = provider
    if (providerName) (this.providersHub[providerName] ??= []).push(provider)
  }

  isLegacyExtMessage({ name }: { name?: unknown }): boolean {
    return legacyExtNames.has(name)
  }

  /**
   * Looking up and removing go together, so a request is settled once and a second answer to it
   * finds nothing.
   */
  private takeCallback(id: number) {
    const callback = this.callbacks.get(id)
    this.callbacks.delete(id)
    return callback
  }

  private parse(text: string): unknown {
    try {
      return JSON.parse(text)
    } catch (error) {
      // Listeners get the parser's own error, while the caller gets the bridge's.
      this.events.emit('error', error)
      return fail('JSON.parse payloadReceived failed')
    }
  }

  private send(message: JsBridgeMessage): void {
    // The origin is set last, so it replaces any that the message had. It is empty where there is
    // no location.
    const payload = { ...message, origin: globalThis.location?.origin ?? '' }
    this.config.debugLogger?.('sent', payload)
    this.sendPayload(this.sendAsString ? JSON.stringify(payload) : payload)
  }

  private async answer({
    message,
    receiveHandler,
  }: {
    message: JsBridgeRequest
    receiveHandler: NonNullable<JsBridgeConfig['receiveHandler']>
  }): Promise<void> {
    // Decided when the request comes in: switching this on later doesn't answer those heard
    // before.
    if (!this.globalOnMessageEnabled) return
    const { id, scope, remoteId, origin } = message
    const answered = { id, scope, remoteId, peerOrigin: origin }
    try {
      const data = await receiveHandler(message, this)
      // Inside the try, because sending can fail on the result itself, for example on an object
      // that contains itself when JSON is made of it. The asker then gets that failure as the
      // answer.
      if (id !== undefined) this.response({ ...answered, data })
    } catch (error) {
      this.events.emit('error', error)
      if (id !== undefined) this.refuse({ ...answered, error })
    }
  }

  /** Whatever can't be sent, an answer or an error with all it holds: nobody should wait for it. */
  private refuse({ error, ...answered }: Answered & { error: unknown }): void {
    try {
      this.responseError({ ...answered, error })
    } catch {
      // The first attempt may have failed on data or another extra field, so the second carries
      // only the code and the message.
      const { code, message } = toPlainBridgeError(error)
      this.responseError({ ...answered, error: { code, message } })
    }
  }

  private rejectExpiredCallbacks(): void {
    const { callbacksExpireTimeout } = this
    if (callbacksExpireTimeout === 0) return
    const now = performance.now()
    for (const { id, created } of this.callbacks.values()) {
      // The sweep runs once per timeout and the comparison is strict, so a request can wait for up
      // to about two timeouts. With 600000, one made right at the start is exactly 600000 old at
      // the first sweep, stays, and is rejected at 1200000.
      if (now - created > callbacksExpireTimeout) this.rejectCallback(id, createTimeoutError())
    }
    this.sweep = setTimeout(() => this.rejectExpiredCallbacks(), callbacksExpireTimeout)
  }
}
