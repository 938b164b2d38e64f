/*
 * Checks that a payment carries the address of the service that was asked, and a Lightning address
 * only if that address leads to the same service. The background is replaced, so no request goes
 * out.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { orderInvoice } from './orderInvoice'

afterEach(() => vi.restoreAllMocks())

it.each([
  ['barista@pay.example', 'https://pay.example/.well-known/lnurlp/barista', 'barista@pay.example'],
  // What is left of "lnurlp:thief.example/?@pay.example".
  ['thief.example/?@pay.example', 'https://thief.example/?@pay.example', undefined],
])('of %s, names the service that was asked', async (to, url, lightningAddress) => {
  // Both calls of `orderInvoice` pass through here: the check of the invoice is told apart by its
  // name, and the other gets a short invoice.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('verifyInvoice') ? true : { pr: 'lnbc1' },
  )
  const payment = await orderInvoice({
    accountId: 'a',
    networkId: 'lightning--0',
    lnurlDetails: { tag: 'payRequest', url, callback: url },
    transferInfo: { from: '', to, amount: '' },
    sats: '5',
    comment: '',
  })
  expect(payment).toMatchObject({ payService: url, lightningAddress })
})
