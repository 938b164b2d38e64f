/*
 * Passes a site's Lightning calls to the wallet, each as one request whose failures refuseWithCode
 * shapes. Whatever event the wallet sends reaches the site's listeners as accountChanged, without
 * content.
 */
import { createEmitter } from '@bridge/createEmitter'
import type { WeblnEvent } from '@bridge/weblnMessages'
import type { Ask } from '../connectWallet'
import { refuseWithCode } from '../refuseWithCode'

type Events = { accountChanged: void }
type Listener = () => void

/** In satoshis. */
type InvoiceRequest = {
  /**
   * A bare amount ends up here: makeInvoice(500) sends { amount: 500 }, and makeInvoice() sends an
   * empty object. Numbers and text go on unconverted.
   */
  amount?: number | string
  defaultAmount?: number | string
  /**
   * Neither limit is compared with the amount here; both are only passed on.
   */
  minimumAmount?: number | string
  maximumAmount?: number | string
  defaultMemo?: string
}

/** Lightning by the WebLN standard. */
export function createWeblnProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: WeblnEvent) => void) => void
}) {
  const events = createEmitter<Events>()
  onEvent(() => events.emit('accountChanged', undefined))
  const call = (method: string, params?: unknown) => ask({ method, params }).catch(refuseWithCode)
  return {
    enable: () => call('enable'),
    getInfo: () => call('getInfo'),
    /** An amount alone will do. */
    makeInvoice: (asked: InvoiceRequest | number | string = {}) =>
      call('makeInvoice', typeof asked === 'object' ? asked : { amount: asked }),
    sendPayment: (paymentRequest: string) => call('sendPayment', paymentRequest),
    signMessage: (message: string) => call('signMessage', message),
    // Two values have to share the single params, so they travel as an object, while sendPayment
    // and signMessage send bare text.
    verifyMessage: (signature: string, message: string) => call('verifyMessage', { signature, message }),
    lnurl: (lnurl: string) => call('lnurl', lnurl),
    getBalance: () => call('getBalance'),
    on: (name: keyof Events, listener: Listener) => events.on(name, listener),
    off: (name: keyof Events, listener: Listener) => events.off(name, listener),
  }
}
