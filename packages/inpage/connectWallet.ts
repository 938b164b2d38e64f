import { JsBridgeIframe } from '@bridge/JsBridgeIframe'
import { siteChannel, type Farewell } from '@bridge/frameEnvelope'
import type { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'

const { channel, pageName, walletName } = siteChannel

/** Without a page's own id, it would take answers to the page before for its own. Some sites have no `randomUUID`. */
export const createId = (): string => {
  const hex = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) =>
    byte.toString(16).padStart(2, '0'),
  )
  return hex.join('')
}

export type ProviderRequest = {
  method: string
  params?: unknown
  /** Said by the exchange's page that the wallet shows for perpetuals. */
  $$isKelvraBuiltInPerpRequest?: boolean
}

export type Ask = (request: ProviderRequest) => Promise<unknown>

/** The way to the wallet around this page. */
export function connectWallet() {
  const bridge = new JsBridgeIframe({
    channel,
    selfFrameName: pageName,
    remoteFrameName: walletName,
    remoteFrame: window.parent,
    // The page around this one can't change while this one is there.
    targetOrigin: '*',
  })
  bridge.on('message', ({ scope = '', data }) => {
    for (const provider of bridge.providersHub[scope] ?? []) provider.hear(data)
  })
  const remoteId = createId()
  const farewell: Farewell = { leaving: remoteId }
  window.addEventListener('pagehide', () => bridge.sendPayload(farewell))
  return {
    /** Nobody answers. */
    tell: (scope: IInjectedProviderNames, data: unknown) => bridge.requestSync({ scope, data, remoteId }),
    openScope: <Event>(scope: IInjectedProviderNames) => ({
      ask: (data: ProviderRequest) => bridge.request({ scope, data, remoteId }),
      onEvent: (listener: (event: Event) => void) =>
        // Only the wallet speaks here.
        bridge.attachProviderInstance({ providerName: scope, hear: (event) => listener(event as Event) }),
    }),
  }
}

export type SiteWallet = ReturnType<typeof connectWallet>
