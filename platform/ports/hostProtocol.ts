import type { RequestFailure } from './requests'

/** The page's meta tag with the name of the device host's key and the challenge of this start. */
export const hostMeta = 'device-host'
/** The answer to the challenge: its HMAC-SHA-256 under the key, in hex. Every call carries it. */
export const hostTokenHeader = 'x-device-host-token'
/** Comes with each reply, since another start has another challenge. */
export const hostChallengeHeader = 'x-device-host-challenge'
/** Gives the key for a code. */
export const hostKeyPath = '/device/key'

/** The app's only service worker. No page lies below its path, so that it answers no requests and sees none. */
export const notificationWorkerPath = '/notifications/worker.js'
export const notificationScope = '/notifications/'

/** A window beside the wallet's. */
export const simulatedDevicePath = '/simulated-device.html'

/** At 127.0.0.1, which is another site than the wallet's "localhost". */
export const testSitePath = '/test-site/'

/** Before the path of a script: a page without storage and network that has the script within it. */
export const sealedPagePath = '/sealed'

/** Pictures from elsewhere, each by its address. */
export const picturePath = '/device/picture'
export const pictureField = 'address'

/** Begins the name of the file that draws strangers' pictures. It needs a security policy of its own. */
export const drawingWorkerStart = '/assets/drawStrangers-'

/** Where the simulated login provider mails its codes and takes them. */
export const simulatedLoginPaths = {
  sendCode: '/simulated-login/code',
  signIn: '/simulated-login/session',
} as const

/** Where the simulated Google Drive lets a test account in. */
export const simulatedDriveSignInPath = '/simulated-drive/session'
export const simulatedDriveAccounts = [
  { id: '100000000000000000001', email: 'first@drive.example' },
  { id: '100000000000000000002', email: 'second@drive.example' },
]

/** Web sockets to the device host. */
export const appSocketPath = '/notification/socket'

/** Where sites of this computer and the wallet leave each other sealed messages. */
export const walletConnectRelayPath = '/wallet-connect/relay'

/** Every call is a POST whose body is a packed message; so is every reply. */
export const devicePaths = {
  request: '/device/request',
  lookup: '/device/lookup',
  connect: '/device/connect',
  ping: '/device/ping',
  describeNetwork: '/device/network',
} as const

export type RelayRequest = {
  url: string
  method: string
  headers: Record<string, string>
  ip?: string
  serverName?: string
}

export type RelayReply = { status: number; headers: Record<string, string>; url: string }

/** The device's place in its own network; null where the system doesn't tell. */
export type NetworkEnvironment = {
  ipAddress: string | null
  gateway: string | null
  /** As a mask. */
  subnet: string | null
  broadcast: string | null
}

export type DeviceAnswer<T> = { ok: true; value: T } | { ok: false; failure: RequestFailure }

/** A length of four bytes, a JSON head of that length, then plain bytes to the end. */
export const packMessage = ({
  head,
  body,
}: {
  head: unknown
  body?: Uint8Array
}): Uint8Array<ArrayBuffer> => {
  const headBytes = new TextEncoder().encode(JSON.stringify(head))
  const message = new Uint8Array(4 + headBytes.length + (body?.length ?? 0))
  new DataView(message.buffer).setUint32(0, headBytes.length)
  message.set(headBytes, 4)
  if (body) message.set(body, 4 + headBytes.length)
  return message
}

export const unpackMessage = (message: Uint8Array): { head: unknown; body: Uint8Array } => {
  const end = 4 + new DataView(message.buffer, message.byteOffset, message.byteLength).getUint32(0)
  if (end > message.length) throw new RangeError('The message is cut short')
  return {
    head: JSON.parse(new TextDecoder().decode(message.subarray(4, end))),
    body: message.subarray(end),
  }
}

const tlsCodes =
  /^(ERR_TLS_|ERR_SSL_|CERT_|SELF_SIGNED_|DEPTH_ZERO_|UNABLE_TO_|EPROTO$|INVALID_CA$|HOSTNAME_MISMATCH$)/

/** What a failed connection of Node's network modules amounts to. */
export const failureOf = (error: unknown): RequestFailure => {
  const cause = error instanceof Error && error.cause instanceof Error ? error.cause : error
  const message = cause instanceof Error && cause.message ? cause.message : 'The connection failed'
  const code = cause instanceof Error && 'code' in cause ? String(cause.code) : undefined
  if (code && tlsCodes.test(code)) return { kind: 'tls', message, code }
  return { kind: 'network', message, ...(code && { code }) }
}
