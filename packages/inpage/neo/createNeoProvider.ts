import { BridgeError, toPlainBridgeError } from '@bridge/bridgeErrors'
import type { NeoDApiError, NeoEvent } from '@bridge/neoMessages'
import type { Ask } from '../connectWallet'
import { isRefusal } from '../isRefusal'

const methods = [
  'getProvider',
  'getNetworks',
  'getAccount',
  'getPublicKey',
  'getBalance',
  'getStorage',
  'invokeRead',
  'invokeReadMulti',
  'verifyMessageV2',
  'getBlock',
  'getTransaction',
  'getApplicationLog',
  'pickAddress',
  'switchWalletAccount',
  'send',
  'invoke',
  'invokeMultiple',
  'signMessageV2',
  'signMessageWithoutSaltV2',
  'signTransaction',
] as const

const events = { READY: 'NEOLine.N3.EVENT.READY', ACCOUNT_CHANGED: 'NEOLine.N3.EVENT.ACCOUNT_CHANGED' }

const isNeoError = (value: unknown): value is NeoDApiError =>
  typeof value === 'object' && value !== null && 'type' in value && 'description' in value

/** Sites go by the type of a failure. */
const fail = (error: unknown): never => {
  const { code, message, data } = toPlainBridgeError(error)
  // This is how sites expect it.
  if (isNeoError(data)) throw data
  if (!isRefusal(error)) throw error
  const description = String(message)
  throw Object.assign(new BridgeError({ code: Number(code), message: description }), {
    type: 'CANCELED',
    description,
  })
}

/** What sites on NEO N3 look for in a page: each makes a provider of its own from it. */
export function createNeoProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: NeoEvent) => void) => void
}) {
  let address: string | undefined
  onEvent(({ params: { accounts } }) => {
    const isChange = address !== undefined && address !== accounts.address
    address = accounts.address
    if (isChange) window.dispatchEvent(new CustomEvent(events.ACCOUNT_CHANGED, { detail: accounts }))
  })

  const calls = methods.map((method) => {
    const call = (parameters?: unknown): Promise<unknown> => ask({ method, params: [parameters] }).catch(fail)
    return [method, call] as const
  })
  type Provider = Record<(typeof methods)[number], (parameters?: unknown) => Promise<unknown>>
  const provider = { EVENT: events, ...(Object.fromEntries(calls) as Provider) }

  // Sites begin by this event, and listen for it only once their own code has run.
  window.addEventListener('load', () => window.dispatchEvent(new Event(events.READY)))

  return {
    Init: function Init() {
      return provider
    } as unknown as new () => typeof provider,
  }
}
