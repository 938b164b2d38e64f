/*
 * Runs the Lightning services, from checking a recipient to reading the history, against a server
 * and an LNURL shop that the tests can steer. Before each test `set` is replaced, and the helpers
 * read it at the time of the call, so they work on the current one. A test sets a mood or ends
 * open payments, then compares statuses, orders and balance. The balances follow from a start of
 * 100,000 sats.
 */
import { bech32 } from '@scure/base'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createLightningTestSet, prepareLightningPayment } from '@background/testing/createLightningTestSet'
import { platform } from '@platform/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { createInvoice } from '../../../tests/support/lightning/createInvoice'

const { Confirmed, Failed, Pending } = EDecodedTxStatus
let set: Awaited<ReturnType<typeof createLightningTestSet>>

beforeEach(async () => {
  set = await createLightningTestSet()
})
// The spy on `platform.requests` sits on an imported object that outlives the set, so it has to be
// taken off here.
afterEach(() => void vi.restoreAllMocks())

/**
 * 1,500,000 millisatoshis are 1,500 sats, so one paid invoice takes the balance from 100,000 to
 * 98,500. Terms given by a test replace these.
 */
const bread = (terms: Partial<Parameters<typeof createInvoice>[0]> = {}) =>
  createInvoice({ millisatoshis: 1_500_000, description: 'Bread', ...terms }).paymentRequest

/**
 * Prepares a payment from the recipient's text, then signs and sends it, so a rejection may come
 * from either step. The payment is returned as well, for tests that send or check the very same
 * one again.
 */
async function pay(to: string, { backgroundApi } = set) {
  const payment = await prepareLightningPayment({ ...set, backgroundApi }, { to })
  const [result] = await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  return { payment, result }
}

const readHistory = async ({ backgroundApi } = set) => {
  const { txs } = await backgroundApi.serviceHistory.fetchAccountHistory({
    ...set.account,
    isManualRefresh: true,
  })
  return txs.map(({ decodedTx }) => decodedTx.status)
}

it('pays an invoice, once, with the key of a Bitcoin account', async () => {
  const { lightning, backgroundApi, account } = set
  const { address, addressDetail, pub, path } = await backgroundApi.serviceAccount.getAccount(account)
  expect([address, addressDetail.normalizedAddress, path]).toEqual([
    '',
    'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
    "m/44'/1280197187'/0'",
  ])
  // As the published test vectors of native segwit accounts have it.
  expect(pub).toMatch(
    /^zpub6rFR7y4Q2AijBEqTUquhVz398htDFrtymD9xYYfG1m4wAcvPhXNfE3EfH1r1ADqtfSdVCToUG868RvUUkgDKf31/,
  )

  const invoice = bread()
  const { payment } = await pay(invoice)
  expect(await readHistory()).toEqual([Confirmed])
  // Sending the same prepared payment again resolves without a second order, while starting over
  // from the invoice rejects. The balance falls by 1,500 just once.
  await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  await expect(pay(invoice)).rejects.toThrow('InvoiceAlreadPaid')
  expect([lightning.getBalance(), lightning.orders.length]).toEqual([98_500, 1])
})

it('takes an invoice that is tried again for no thief’s address', async () => {
  const { backgroundApi, account } = set
  const coin = { address: '', name: 'Bitcoin', symbol: 'sats', decimals: 0, isNative: true }
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockResolvedValue({
    ...coin,
    networkId: account.networkId,
  })
  const address = bread()
  await pay(address)
  const query = { ...account, address, checkInteractionStatus: true }
  expect(await backgroundApi.serviceAccountProfile.queryAddress(query)).not.toHaveProperty('lookAlike')
})

it('follows a slow payment that nobody waits for any more, whatever answers get lost, also after a restart', async () => {
  const { lightning, startApp } = set
  lightning.mood = 'slow'
  lightning.lostAnswers = 2
  const invoice = bread({ expiresIn: 3 })
  const { payment } = await pay(invoice)
  expect(await readHistory()).toEqual([Pending])
  await expect(pay(invoice)).rejects.toThrow('being paid already')
  // Confirmed once more, it is still the same payment, although the invoice has expired meanwhile.
  const precheckTiming = ESendPreCheckTimingEnum.Confirm
  await set.backgroundApi.serviceSend.precheckUnsignedTxs({ ...payment, precheckTiming })

  // The app is new, while server, account and invoice stay. The payment must still turn up as
  // pending, and reading the history must get past the expired tokens.
  const restarted = { ...set, backgroundApi: await startApp() }
  lightning.expireTokens()
  expect(await readHistory(restarted)).toEqual([Pending])
  lightning.finishPayments()
  expect(await readHistory(restarted)).toEqual([Confirmed])
  expect([lightning.getBalance(), lightning.orders.length]).toEqual([98_500, 1])
})

it('says why a payment failed, and lets the same invoice be paid after that', async () => {
  const { lightning } = set
  lightning.mood = { failure: 'no_route' }
  const invoice = bread()
  await expect(pay(invoice)).rejects.toThrow('No Lightning route')
  // A payment refused at once leaves no entry in the history, whereas the slow one below is
  // already recorded when it fails and shows as Failed.
  expect(await readHistory()).toEqual([])
  lightning.mood = 'slow'
  await pay(invoice)
  lightning.finishPayments('no_route')
  expect(await readHistory()).toEqual([Failed])
  lightning.mood = 'paying'
  // The history then holds a single entry, so the retry takes the place of the failed one. Only
  // this third attempt costs anything: 100,000 − 1,500 = 98,500.
  await pay(invoice)
  expect(await readHistory()).toEqual([Confirmed])
  expect(lightning.getBalance()).toBe(98_500)
})

it('takes as recipients what it can pay', async () => {
  const { networkId } = set.account
  const { serviceAccountProfile } = set.backgroundApi
  const query = async (address: string) => {
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  const lnurl =
    'LNURL1DP68GURN8GHJ7UM9WFMXJCM99E3K7MF0V9CXJ0M385EKVCENXC6R2C35XVUKXEFCV5MKVV34X5EKZD3EV56NYD3HXQURZEPEXEJXXEPNXSCRVWFNV9NXZCN9XQ6XYEFHVGCXXCMYXYMNSERXFQ5FNS'
  // Each text with what `query` tells of it. The replaced last character always differs from the
  // old one, which breaks the invoice's checksum. The amount of 1,000,001,000 millisatoshis is
  // 1,000,001 sats, one over the limit.
  const cases: [string, string][] = [
    [bread(), 'valid'],
    [`lightning:${bread().toUpperCase()}`, 'valid'],
    ['barista@pay.example.com', 'valid'],
    [` ${lnurl} `, 'valid'],
    ['LNURLP://pay.example.com/x', 'valid'],
    ['lightning:barista@pay.example.com', 'valid'],
    ['barista@localhost', 'Invalid Lightning payment request'],
    ['barista@[93.184.215.14]', 'Invalid Lightning payment request'],
    ['my lnurl1234', 'Invalid Lightning payment request'],
    [bread().replace(/.$/, (last) => (last === 'x' ? 'q' : 'x')), 'Invalid Lightning payment request'],
    // Made up to be read for seconds.
    [bech32.encode('lnbc', new Uint8Array(80_000), false), 'Invalid Lightning payment request'],
    [bread({ network: 'tb' }), 'This invoice belongs to another network'],
    [bread({ expiresIn: -10 }), 'This invoice has expired'],
    [bread({ millisatoshis: 1_000_001_000 }), 'The amount can’t be more than 1,000,000 sats'],
    [
      'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
      'Lightning can’t pay a Bitcoin address. Ask for an invoice or a Lightning address.',
    ],
  ]
  expect(await Promise.all(cases.map(([address]) => query(address)))).toEqual(cases.map(([, told]) => told))
})

it.each([
  [{ network: 'tb' }, 'This invoice belongs to another network'],
  [{ expiresIn: -10 }, 'This invoice has expired'],
] as const)('signs nothing for an invoice that got past the field: %o', async (terms, told) => {
  await expect(prepareLightningPayment(set, { to: bread(terms) })).rejects.toThrow(told)
})

it('pays a Lightning address only for the amount and the text that were agreed on', async () => {
  const { shop, account, backgroundApi } = set
  const { serviceLightning } = backgroundApi
  const { networkId } = account
  const details = await serviceLightning.findAndValidateLnurl({ networkId, toVal: shop.lightningAddress })
  const { callback = '', metadata } = details ?? {}
  // Each call orders afresh, so a cheat set later reaches the next invoice. The amount is 2,000
  // sats in millisatoshis, and verifyInvoice gets the metadata read at the start, not anything
  // from the pay answer.
  const order = async () => {
    const params = { amount: 2_000_000, comment: 'No sugar' }
    const paymentInfo = await serviceLightning.fetchLnurlPayRequestResult({ callback, params })
    const isValid = await serviceLightning.verifyInvoice({
      ...account,
      paymentInfo,
      metadata,
      amount: 2_000_000,
    })
    return { isValid, to: String(paymentInfo.pr) }
  }
  const { isValid, to } = await order()
  expect([isValid, shop.comments]).toEqual([true, ['No sugar']])
  await pay(to)
  expect(set.lightning.getBalance()).toBe(98_000)
  // One millisatoshi too many fails the exact comparison of amounts; the other metadata gives a
  // description hash that differs from that of the agreed text.
  for (const cheat of [{ millisatoshis: 2_000_001 }, { metadata: 'Something else' }]) {
    shop.cheat = cheat
    expect((await order()).isValid).toBe(false)
  }
})

it('asks whoever orders the same again, though each order has an invoice of its own', async () => {
  const { lightning, account, backgroundApi } = set
  const { serviceSend, serviceJournal } = backgroundApi
  // Amount and description are equal in every order, so only the pay service can tell two of them
  // apart on purpose.
  const order = (payService: string) => prepareLightningPayment(set, { to: bread(), payService })
  const findSame = async (payService: string) => {
    const [unsignedTx] = (await order(payService)).unsignedTxs
    const decodedTxs = [await serviceSend.buildDecodedTx({ ...account, unsignedTx })]
    return serviceJournal.findSameTransfer({ ...account, decodedTxs, uuids: [] })
  }
  lightning.mood = 'slow'
  // Not awaited yet: the first round below has to look while the payment is still open, the second
  // after it has finished.
  const paying = serviceSend.batchSignAndSendTransaction(await order('https://bakery.example'))
  for (const end of [() => undefined, () => lightning.finishPayments()]) {
    end()
    await readHistory()
    // Polled because the payment runs alongside and may be recorded a moment later. The other
    // service gets no match although amount and description are equal.
    await expect.poll(() => findSame('https://bakery.example')).toBeDefined()
    expect(await findSame('https://butcher.example')).toBeUndefined()
  }
  // Keeps the payment from outliving the test and lets a rejection fail it.
  await paying
})

it('is paid by an invoice or a voucher, and logs in with a key for each service', async () => {
  const { shop, lightning, account, backgroundApi } = set
  const { serviceLightning } = backgroundApi
  const { networkId } = account
  const voucher = await serviceLightning.findAndValidateLnurl({ networkId, toVal: shop.withdrawUrl })
  // The amount has a trailing point, and the check below wants it ordered as "700".
  const invoice = await serviceLightning.createInvoice({ ...account, amount: '700.', description: '' })
  const { payment_request: pr, payment_hash: paymentHash } = invoice
  expect(invoice.is_paid).toBe(false)
  const isOrdered = ({ body }: { body?: unknown }) => String(body).includes('"amount":"700"')
  expect(set.send.mock.calls.some(([request]) => isOrdered(request))).toBe(true)
  const { callback = '', k1 } = voucher ?? {}
  await serviceLightning.fetchLnurlWithdrawRequestResult({ callback, k1, pr })
  // The service's answer to the withdrawal may come before the invoice is paid, so this asks again
  // until it is. The 700 sats then bring the balance to 100,700.
  await vi.waitFor(async () =>
    expect((await serviceLightning.fetchSpecialInvoice({ ...account, paymentHash })).is_paid).toBe(true),
  )
  expect(lightning.getBalance()).toBe(100_700)
  expect(await readHistory()).toEqual([Confirmed])

  // Two separate logins at the same service leave one distinct visitor, so the key does not change
  // from login to login.
  for (const toVal of [shop.createLogin(), shop.createLogin()]) {
    const lnurlDetails = await serviceLightning.findAndValidateLnurl({ networkId, toVal })
    if (!lnurlDetails) throw new Error('The login was not found')
    await serviceLightning.lnurlAuth({ ...account, lnurlDetails })
  }
  expect(new Set(shop.visitors).size).toBe(1)
  const { promptPasswordVerify } = backgroundApi.servicePassword
  expect(promptPasswordVerify).toHaveBeenLastCalledWith({ reason: EReasonForNeedPassword.PayAnybody })
})

it.each(['127.0.0.1', '192.168.1.1', '172.31.0.1', '169.254.169.254', '::1', 'fd00::1', '::ffff:10.0.0.1'])(
  'asks nothing of %s for a stranger',
  async (address) => {
    const { shop, send, backgroundApi, account } = set
    // A public address stands beside the forbidden one, so a single such address among the results
    // is enough to refuse.
    vi.spyOn(platform.requests, 'lookup').mockResolvedValue({ addresses: ['93.184.215.14', address] })
    // Drops the calls recorded so far, so that the last check counts this question alone.
    send.mockClear()
    const { networkId } = account
    const asking = backgroundApi.serviceLightning.findAndValidateLnurl({ networkId, toVal: shop.withdrawUrl })
    await expect(asking).rejects.toThrow('pay.example.com gives no usable answer')
    expect(send).not.toHaveBeenCalled()
  },
)

it('keeps no login of an account that was removed', async () => {
  await pay(bread())
  const { serviceAccount, simpleDb } = set.backgroundApi
  const listTokens = async () => Object.values((await simpleDb.lightning.getRawData())?.tokens ?? {})
  // Paying is what left a token here. Without this check, the empty list at the end would prove
  // nothing.
  expect(await listTokens()).toHaveLength(1)
  await serviceAccount.removeWallet({ walletId: 'hd-1' })
  expect(await listTokens()).toEqual([])
})
