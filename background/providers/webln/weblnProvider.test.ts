/*
 * Drives a WebLN provider end to end against a test Lightning set. `openSite` joins the two sides:
 * a site's call goes through the provider to the background, a page that opens there is handed to
 * `user.onPage`, and the answer given there settles the call. The tests judge by what a call
 * resolves or rejects with, by the list of opened pages and by the balance. A site has to be
 * connected through `enable` or `connect` first, as the refusal at the start shows.
 */
import { createHash } from 'node:crypto'
import { beforeEach, afterEach, expect, it, vi } from 'vitest'
import { createWeblnProvider } from '../../../packages/inpage/webln/createWeblnProvider'
import { createInvoice } from '../../../tests/support/lightning/createInvoice'
import type { WeblnEvent } from '@bridge/weblnMessages'
import { createLightningTestSet, prepareLightningPayment } from '../../testing/createLightningTestSet'
import { playSites } from '../../testing/playSites'

const origin = 'https://shop.example.com'
let set: Awaited<ReturnType<typeof createLightningTestSet>>
beforeEach(async () => {
  set = await createLightningTestSet()
})
afterEach(() => void vi.restoreAllMocks())

/** The user pays what a page asks for, and writes invoices. */
async function openSite() {
  const sites = await playSites(set)
  const { serviceLightning, servicePromise, serviceSend } = set.backgroundApi
  type Page = (typeof sites.opened)[number]
  const answers: Partial<Record<string, (page: Page) => unknown>> = {
    WeblnSendPayment: async ({ params, sourceInfo }) => {
      const payment = await prepareLightningPayment(set, { to: String(params.paymentRequest) })
      // Unlike the invoice answer below, this one resolves no callback itself, so `sourceInfo` has
      // to travel with the payment for the waiting call to be found.
      await serviceSend.batchSignAndSendTransaction({ ...payment, sourceInfo })
    },
    MakeInvoice: async ({ params, sourceInfo: { id } }) => {
      const { amount, defaultMemo: description } = params
      const asked = { ...set.account, amount: String(amount), description: String(description) }
      const { payment_request: paymentRequest, payment_hash: paymentHash } =
        await serviceLightning.createInvoice(asked)
      servicePromise.resolveCallback({ id, data: { paymentRequest, paymentHash } })
    },
  }
  // A page without an entry in `answers` is simply approved. The handler is read from `user` for
  // each page, so a test can swap it midway.
  sites.user.onPage = (page) => (answers[page.name] ?? sites.approve)(page)
  const openWebln = (site: string) => createWeblnProvider(sites.openSite(site).openScope<WeblnEvent>('webln'))
  return { ...sites, openWebln, webln: openWebln(origin) }
}

const bread = () => createInvoice({ millisatoshis: 1_500_000, description: 'Bread' })

it('connects, is paid, pays and proves it', async () => {
  const { webln, opened } = await openSite()
  await expect(webln.getBalance()).rejects.toMatchObject({ code: 4100 })
  expect([await webln.enable(), await webln.enable()]).toEqual([{ enabled: true }, { enabled: true }])
  expect(opened.map(({ name }) => name)).toEqual(['ConnectionModal'])
  expect(await webln.getBalance()).toEqual({ balance: 100_000, currency: 'sats' })

  const { paymentRequest, preimage, paymentHash } = bread()
  expect(await webln.sendPayment(paymentRequest)).toEqual({ preimage, paymentHash })
  // The hash is taken over the 32 bytes of the preimage, not over its hex text.
  expect(createHash('sha256').update(Buffer.from(preimage, 'hex')).digest('hex')).toBe(paymentHash)
  expect(opened.at(-1)?.params).toMatchObject({ amount: '1500', accountId: set.account.accountId })

  const asked = { amount: 700, defaultMemo: 'Lunch', accountId: 'another account' }
  const invoice = (await webln.makeInvoice(asked)) as { paymentRequest: string; rHash: string }
  expect(invoice).toMatchObject({ paymentHash: invoice.rHash })
  await set.lightning.payInvoice(invoice.paymentRequest)
  // 100 000 at the start, less 1500 for the bread, plus 700 for the lunch, makes 99 200 sats.
  expect(await webln.getBalance()).toMatchObject({ balance: 99_200 })

  const signed = (await webln.signMessage('Good day')) as { message: string; signature: string }
  expect(await webln.verifyMessage(signed.signature, signed.message)).toBe(true)
  await expect(webln.verifyMessage(signed.signature, 'Good night')).rejects.toThrow('Invalid signature')
})

it('gives the site its payment’s hash when nothing can be looked up, and says when one fails late', async () => {
  const { webln } = await openSite()
  await webln.enable()
  // Only `setTimeout` is faked. The interval below stays real, and each of its ticks moves the
  // faked time on by 100 ms.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Nobody has to wait for the pauses between questions.
  const clock = setInterval(() => vi.advanceTimersByTime(100), 1)
  const lookUp = vi.spyOn(set.backgroundApi.serviceLightning, 'fetchSpecialInvoice')
  lookUp.mockRejectedValue(new Error('Offline'))
  const { paymentRequest, paymentHash } = bread()
  expect(await webln.sendPayment(paymentRequest)).toEqual({ paymentHash })

  // It still runs when it is looked up first.
  lookUp.mockImplementation(async () => {
    // The payment fails only inside the look-up, so the first answer still says unpaid and the
    // failure has to be noticed afterwards.
    set.lightning.finishPayments('no_route')
    return { payment_request: '', payment_hash: '', is_paid: false }
  })
  set.lightning.mood = 'slow'
  await expect(webln.sendPayment(bread().paymentRequest)).rejects.toMatchObject({ code: -32603 })
  // The interval is real and would outlive the test, still advancing faked timers that are no
  // longer installed. Restoring mocks in `afterEach` doesn't bring the real timers back, hence the
  // next line.
  clearInterval(clock)
  vi.useRealTimers()
})

it('opens the page that an LNURL asks for, and answers what is wrong with others', async () => {
  const { webln, openWebln, opened, user, close, connect } = await openSite()
  const { shop } = set
  // The second one has its name from whom the shop has it, too.
  for (const thief of ['https://thief.example', 'https://thief.example.com']) {
    await connect(thief)
    const stolen = await openWebln(thief).lnurl(shop.createLogin())
    expect([stolen, opened]).toEqual([{ error: 'The login is to another site' }, []])
  }
  await webln.enable()
  const refused = [
    [shop.lightningAddress, 'Invalid LNURL'],
    ['Good day', 'Invalid LNURL'],
    [shop.withdrawUrl.replace('withdraw', 'nothing'), 'Failed to parse LNURL'],
  ] as const
  for (const [text, error] of refused) expect(await webln.lnurl(text)).toEqual({ error })
  // The one page is the connection from `enable`: none of the three refusals opened another.
  expect(opened).toHaveLength(1)

  const home = 'https://www.example.com'
  await connect(home)
  expect(await openWebln(home).lnurl(`Come in: ${shop.createLogin()}`)).toBeUndefined()
  const pay = 'lnurlp://pay.example.com/.well-known/lnurlp/barista'
  expect(await webln.lnurl(pay)).toEqual({ status: 'OK' })
  // Cutting the 7 characters of `lnurlp:` leaves `//pay.example.com/.well-known/lnurlp/barista` as
  // the recipient.
  expect(opened.at(-1)?.params).toMatchObject({ transfersInfo: [{ to: pay.slice('lnurlp:'.length) }] })
  user.onPage = close
  await expect(webln.lnurl(shop.withdrawUrl)).rejects.toMatchObject({ code: 4001 })
  // `slice(1)` drops the connection page. The withdrawal counts although the user closed it.
  expect(opened.map(({ name }) => name).slice(1)).toEqual(['LnurlAuth', 'LnurlPayRequest', 'LnurlWithdraw'])
})
