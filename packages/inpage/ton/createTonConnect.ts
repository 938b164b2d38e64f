/*
 * Builds the object through which TON Connect's libraries talk to the wallet. Connecting and
 * restoring set the shared account and resolve to a connect event, or to connect_error when
 * something fails; send likewise answers with an error instead of rejecting. While an account is
 * known, changes reported by the wallet go to listeners as connect or disconnect events. All
 * events draw their ids from one counter.
 */
import type { ConnectEvent, ConnectItemReply, ConnectRequest, DeviceInfo, WalletEvent } from '@tonconnect/sdk'
import { toPlainBridgeError } from '@bridge/bridgeErrors'
import { createEmitter } from '@bridge/createEmitter'
import { tonDevice } from '@bridge/tonMessages'
import type { TonDevice, TonEvent, TonProof, TonSiteAccount } from '@bridge/tonMessages'
import type { Ask } from '../connectWallet'
import { walletIcon } from '../walletIcon'

type Request = { method: string; params?: unknown[]; id: string }

/** Numbers of TON Connect. */
const unknownApp = 100
/**
 * The wallet's codes stand on the left, those of TON Connect on the right.
 */
const codes: Record<number, number> = {
  1: 1,
  2: 2,
  3: 3,
  4001: 300,
  4100: unknownApp,
  [-32_004]: 400,
  [-32_600]: 1,
  [-32_601]: 400,
  [-32_602]: 1,
}

/**
 * Code 4001 becomes 300. A missing code turns into NaN, finds no entry and gives 0, as does any
 * unlisted number.
 */
const readError = (error: unknown) => {
  const { code, message } = toPlainBridgeError(error)
  return { code: codes[Number(code)] ?? 0, message: String(message) }
}

const writeAddressItem = (account: TonSiteAccount): ConnectItemReply => ({ name: 'ton_addr', ...account })

/** The wallet as TON Connect's libraries look for it in a page. */
export function createTonConnect({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: TonEvent) => void) => void
}) {
  const events = createEmitter<{ event: WalletEvent }>()
  const deviceInfo: DeviceInfo = {
    ...tonDevice,
    platform: 'browser',
    // Known from the first connection on.
    appVersion: '',
  }
  // Raised by one before each event. Starting from the clock keeps ids rising across reloads too,
  // provided events come slower than one a millisecond.
  let id = Date.now()
  /** Nothing for a site that isn't connected, or that doesn't know. */
  let account: TonSiteAccount | undefined

  const call = async <Answer>(method: string, ...params: unknown[]): Promise<Answer> =>
    (await ask({ method, params })) as Answer

  const describeConnection = async (...items: ConnectItemReply[]): Promise<ConnectEvent> => {
    // Fills the shared object in place, so a site already holding deviceInfo sees the app's
    // version as well. The id is taken only after this answer has come.
    Object.assign(deviceInfo, await call<TonDevice>('getDeviceInfo'))
    return { event: 'connect', id: ++id, payload: { items, device: deviceInfo } }
  }
  const describeFailure = (payload: { code: number; message: string }): ConnectEvent => ({
    event: 'connect_error',
    id: ++id,
    payload,
  })

  // The site's payload is written last, so the proof carries exactly what was asked for.
  const prove = async (payload: string): Promise<ConnectItemReply> => ({
    name: 'ton_proof',
    proof: { ...(await call<TonProof>('signProof', { payload })), payload },
  })

  onEvent(async (event) => {
    // With account A known, an event for A ends at the next check, one for B emits connect, and
    // one without an account emits disconnect. After that, events are ignored until the site
    // connects again.
    if (event.method !== 'wallet_events_accountChanged' || !account) return
    if (event.params?.address === account.address) return
    // Set before anything is awaited, so an event that arrives meanwhile is compared with the new
    // account.
    account = event.params
    events.emit(
      'event',
      account
        ? await describeConnection(writeAddressItem(account))
        : { event: 'disconnect', id: ++id, payload: {} },
    )
  })

  const disconnect = async () => {
    // Libraries also call it once the wallet has ended the connection, and by then there may be a new one.
    if (!account) return
    // Cleared before the request, so a second call returns at once, and an account event that
    // follows doesn't emit another disconnect.
    account = undefined
    await call('disconnect')
  }

  return {
    deviceInfo,
    walletInfo: {
      name: 'Kelvra',
      app_name: 'kelvra',
      image: walletIcon,
      about_url: 'https://kelvra.example',
      platforms: ['ios', 'android', 'chrome'],
      features: tonDevice.features,
    },
    protocolVersion: tonDevice.maxProtocolVersion,
    isWalletBrowser: true,

    connect: async (protocolVersion: number, request: ConnectRequest): Promise<ConnectEvent> => {
      try {
        const found = await call<TonSiteAccount>('connect', protocolVersion, request)
        // The proof is optional, and without such an item the connect event holds the address
        // alone.
        const wanted = request.items.find((item) => item.name === 'ton_proof')
        const proofs = wanted ? [await prove(wanted.payload)] : []
        // Set only once the proof is signed: if that fails, the site gets connect_error and the
        // earlier state stays.
        account = found
        return await describeConnection(writeAddressItem(found), ...proofs)
      } catch (error) {
        return describeFailure(readError(error))
      }
    },

    /** After the page was loaded anew. */
    restoreConnection: async (): Promise<ConnectEvent> => {
      try {
        // No proof is made here. Without an account the answer is a connect_error with code 100.
        account = await call<TonSiteAccount | undefined>('restoreConnection')
        if (!account) return describeFailure({ code: unknownApp, message: 'The site is not connected' })
        return await describeConnection(writeAddressItem(account))
      } catch (error) {
        return describeFailure(readError(error))
      }
    },

    send: async ({ method, params = [], id: requestId }: Request) => {
      try {
        // Parameters may come as JSON text: '{"a":1}' becomes an object, while values that aren't
        // strings pass as they are. Text that can't be parsed throws and ends as an error answer.
        const read = params.map((value): unknown => (typeof value === 'string' ? JSON.parse(value) : value))
        // Disconnecting takes the local way so that the account is forgotten too. It returns
        // nothing, which is answered as an empty object.
        const result = method === 'disconnect' ? await disconnect() : await call(method, ...read)
        return { id: requestId, result: result ?? {} }
      } catch (error) {
        return { id: requestId, error: readError(error) }
      }
    },

    listen: (listener: (event: WalletEvent) => void): (() => void) => {
      events.on('event', listener)
      return () => events.off('event', listener)
    },

    disconnect,
  }
}
