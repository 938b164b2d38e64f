/*
 * Serves the one page that an order has, whose look follows from how far the order has come:
 * unknown, without an amount, a sale to be paid in, or a purchase to be paid out. The query
 * carries the order's id and, once the form is sent, the amount. Each request reads the order anew
 * and keeps nothing between requests, so a reload goes on from whatever the orders hold.
 */
import type { ServedChain } from '../../chains/gatherChains'
import type { ShowPage } from '../Service'
import { findChain } from '../wallet/readInput'
import type { Orders } from './createOrders'
import { fiatProvider, leastAmount, mostAmount } from './settings'

const styles = `
:root { color-scheme: light dark; --quiet: light-dark(#55666a, #a3b4b8); --accent: light-dark(#24596a, #8fd0e3);
  font: 16px/1.5 system-ui, Roboto, 'Segoe UI', 'Noto Sans', sans-serif }
* { box-sizing: border-box; margin: 0 }
body { display: grid; gap: 16px; max-width: 32rem; margin: 0 auto; padding: 24px 20px; overflow-wrap: anywhere;
  background: light-dark(#f7fafa, #11181a); color: light-dark(#162225, #eef5f6) }
img { width: 48px; height: 48px; border-radius: 12px }
h1 { font-size: 1.5rem; line-height: 1.25; text-wrap: balance }
p { color: var(--quiet) }
code { display: block; text-wrap: balance; font: 0.875rem/1.5 ui-monospace, monospace }
form, label { display: grid; gap: 16px }
label { gap: 6px; font-weight: 600 }
input, button { width: 100%; min-height: 48px; padding: 0 14px; border-radius: 12px; font: inherit }
input { border: 1px solid var(--quiet); background: light-dark(#fff, #1b2528); color: inherit }
button { border: 0; background: var(--accent); color: light-dark(#fff, #10262d); font-weight: 600 }
:focus-visible { outline: 3px solid var(--accent); outline-offset: 2px }
[role='alert'] { color: light-dark(#a32a21, #ffaaa1) }`

/**
 * Nothing loads unless named here, so scripts are blocked. The page needs its inline style block,
 * and images have to be data URLs. The form may be sent to this host only.
 */
const policy = [
  "default-src 'none'",
  "style-src 'unsafe-inline'",
  'img-src data:',
  "form-action 'self'",
  "base-uri 'none'",
].join('; ')

/**
 * While waiting, the page reloads its own address after a second, with the same order and amount
 * in it, which asks for the payout again.
 */
const draw = ({ title, body, isWaiting }: { title: string; body: string; isWaiting?: boolean }) =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><title>${fiatProvider.name}</title>
<meta name="viewport" content="width=device-width, initial-scale=1">
${isWaiting ? '<meta http-equiv="refresh" content="1">' : ''}<style>${styles}</style>
<img src="${fiatProvider.logoURI}" alt=""><p>${fiatProvider.name}</p><h1>${title}</h1>${body}</html>`

/**
 * The form has no action, so it goes back to the page's own path. The hidden field is needed
 * because sending a GET form replaces the query, and the id would be lost with it.
 */
const drawForm = ({
  id,
  verb,
  symbol,
  isWrong,
}: Record<'id' | 'verb' | 'symbol', string> & { isWrong: boolean }) => {
  const range = `From ${leastAmount} to ${mostAmount} ${symbol}`
  return `<form><input type="hidden" name="order" value="${id}">
<label>Amount in ${symbol}<input name="amount" inputmode="decimal" autocomplete="off" required></label>
<p${isWrong ? ' role="alert"' : ''}>${range}</p><button>${verb}</button></form>`
}

/** The page of an order. Its form is a GET, as the host takes nothing else from sites: what it does, it does once. */
export const createOrderPage =
  ({ orders, chains }: { orders: Orders; chains: ServedChain[] }): ShowPage =>
  async ({ url, response }) => {
    const id = url.searchParams.get('order') ?? ''
    const text = url.searchParams.get('amount')
    const known = id ? await orders.read(id) : undefined
    // Without an amount in the query the order stays as it was read. With one, agree gives
    // undefined for an amount it can't take, which leaves known set and order empty. An order that
    // already has an amount keeps it, whatever the query says.
    const order = known && text !== null ? await orders.agree(id, text.trim()) : known

    const describe = async () => {
      if (!known) return { title: 'There is no such order', body: '<p>Begin again in your wallet.</p>' }
      const { symbol } = findChain({ input: known, chains }).network
      const verb = known.type === 'buy' ? 'Buy' : 'Sell'
      // Reached by a new order and by a refused amount. Only the second has no order at all, and
      // that turns the range into an alert.
      if (!order?.amount) {
        return { title: `${verb} ${symbol}`, body: drawForm({ id, verb, symbol, isWrong: !order }) }
      }
      const { amount } = order
      if (order.type === 'sell') {
        const address = await orders.findDeposit(id, order)
        const body = `<p>Your wallet has the payment ready. It goes to</p><code>${address}</code>`
        return { title: `Send ${amount} ${symbol}`, body }
      }
      // Runs at every load of an agreed purchase, so it relies on payOut to pay an order once.
      // False means that the coins are still on their way.
      const hasArrived = await orders.payOut(id, { ...order, amount })
      const title = `${amount} ${symbol} ${hasArrived ? 'sent' : 'on the way'}`
      return { title, body: `<p>To your address</p><code>${order.address}</code>`, isWaiting: !hasArrived }
    }

    response
      .writeHead(known ? 200 : 404, {
        'content-type': 'text/html; charset=utf-8',
        'cache-control': 'no-store',
        'content-security-policy': policy,
        // The address is all that it takes to go on with the order.
        'referrer-policy': 'no-referrer',
      })
      .end(draw(await describe()))
  }
