/**
 * Takes errors apart into plain objects that can cross a bridge, and builds errors from them again
 * on the other side. This list decides which fields are sent at all; of those, BridgeError takes
 * up only code, message and data.
 */
const fields = [
  'constructorName',
  'name',
  'message',
  'stack',
  'code',
  'data',
  'key',
  'info',
  'className',
  'autoToast',
  'requestId',
  'reconnect',
  'payload',
] as const

/** An error on its way over a bridge. */
export type PlainBridgeError = { [Field in (typeof fields)[number]]?: unknown }

/** An error as it reaches whoever asked over a bridge. */
export class BridgeError extends Error {
  readonly code?: number | string
  readonly data?: unknown

  constructor({ code, message, data }: { code?: number | string; message: string; data?: unknown }) {
    super(message)
    if (code !== undefined) this.code = code
    if (data !== undefined) this.data = data
  }
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null

/**
 * Each field is read by name, because JSON would leave out an error's message and stack, which
 * aren't enumerable, and a name that is inherited. Undefined values are dropped, null is kept, and
 * a thrown text becomes the message.
 */
export const toPlainBridgeError = (error: unknown): PlainBridgeError => {
  if (!isRecord(error)) return { message: String(error) }
  const found = fields.map((field) => [field, Reflect.get(error, field)] as const)
  return Object.fromEntries(found.filter(([, value]) => value !== undefined))
}

/**
 * What arrives may have any shape: a code that is neither number nor text is dropped, and a
 * message that isn't text becomes empty.
 */
export const toNativeErrorObject = ({ code, message, data }: PlainBridgeError): BridgeError =>
  new BridgeError({
    code: typeof code === 'number' || typeof code === 'string' ? code : undefined,
    message: typeof message === 'string' ? message : '',
    data,
  })

/** Nobody answered in time. */
export const requestTimeoutCode = 4008
export const createTimeoutError = (): BridgeError =>
  new BridgeError({ code: requestTimeoutCode, message: 'The wallet did not answer in time' })
