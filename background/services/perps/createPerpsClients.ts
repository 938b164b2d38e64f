import type {
  ExchangeClient,
  ExchangeSingleWalletConfig,
  InfoClient,
  IRequestTransport,
  SubscriptionClient,
  WebSocketTransport,
} from '@nktkas/hyperliquid'
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { HYPERLIQUID_API_URL, HYPERLIQUID_MAINNET_API_URL } from '@shared/constants/buildSettings'
import { PERPS_EVM_CHAIN_ID_HEX } from '@shared/constants/perps'
import { getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { readFields } from '@shared/helpers/readFields'
import { ExchangeReplyError } from './ExchangeReplyError'
import { refuseWrongClock } from './refuseWrongClock'
import { toHex } from './toHex'

const REQUEST_TIMEOUT_MS = 10_000

const loadLibrary = () => import('@nktkas/hyperliquid')

/** What is signed for any other exchange than the real one must not count there. */
export const isTestnet = HYPERLIQUID_API_URL !== HYPERLIQUID_MAINNET_API_URL

/** In a local start the page's host has the exchange, whichever servers a developer uses. */
const getExchangeUrl = () => HYPERLIQUID_API_URL || getEndpointsMapByDevSettings({ enabled: false }).utility

/** The library's own requests can't leave the page. */
export const exchangeTransport: IRequestTransport = {
  isTestnet,
  async request<T>(endpoint: string, payload: unknown, signal?: AbortSignal) {
    const reply = await platform.requests.send({
      url: `${getExchangeUrl()}/${endpoint}`,
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(payload),
      timeoutMs: REQUEST_TIMEOUT_MS,
      ...(signal && { signal }),
    })
    const text = replyText(reply)
    if (reply.status !== 200) throw new ExchangeReplyError({ status: reply.status, text })
    let body: T
    try {
      body = JSON.parse(text)
    } catch {
      throw new ExchangeReplyError({ status: reply.status, text })
    }
    const { type, message } = readFields(body)
    if (type === 'error') throw new ExchangeReplyError({ status: reply.status, text: String(message) })
    refuseWrongClock({ payload, reply: body, exchangeTime: Date.parse(reply.headers.date ?? '') })
    return body
  },
}

export async function createPerpsInfoClient(): Promise<InfoClient> {
  const library = await loadLibrary()
  return new library.InfoClient({ transport: exchangeTransport })
}

/** Signs with the wallet, whose prompts it waits for. */
export async function createPerpsExchangeClient(
  signer: Pick<ExchangeSingleWalletConfig, 'wallet' | 'nonceManager'>,
): Promise<ExchangeClient> {
  const library = await loadLibrary()
  const signatureChainId = toHex(PERPS_EVM_CHAIN_ID_HEX)
  return new library.ExchangeClient<ExchangeSingleWalletConfig>({
    ...signer,
    transport: exchangeTransport,
    signatureChainId,
  })
}

/** With a socket of its own. Whoever listens subscribes again after each connect. */
export async function createPerpsFeedClient(): Promise<{
  client: SubscriptionClient
  transport: WebSocketTransport
}> {
  const library = await loadLibrary()
  const socket = new library.WebSocketTransport({
    url: `${getExchangeUrl().replace(/^http/, 'ws')}/ws`,
    isTestnet,
    // By default it gives up for good after a few seconds offline.
    reconnect: { maxRetries: Infinity },
    resubscribe: false,
  })
  return { client: new library.SubscriptionClient({ transport: socket }), transport: socket }
}
