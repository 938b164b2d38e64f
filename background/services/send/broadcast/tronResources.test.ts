/*
 * Checks how a Tron payment gets its energy before it goes out: claimed for free when the user
 * confirms, or rented for coins or tokens when the payment is sent. The provider is replaced by a
 * spy that records requests in `asked` and replies through `answer`, which the tests swap as they
 * go. A test prepares a payment on the scripted chain, passes it to the hook before confirming or
 * before sending, and compares the result with what was asked. The chain is shared by the whole
 * file, while the account, its address and `asked` are new for each test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { createTronChain, usdt } from '../../../../tests/support/createTronChain'
import { createWalletTestSet } from '../../../testing/createWalletTestSet'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'
const provider = 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf'
const { Native, Token } = ETronResourceRentalPayType

const tron = createTronChain()
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(tron)
})
afterAll(() => chain.stop())
afterEach(() => void vi.useRealTimers())

let app: Awaited<ReturnType<Awaited<ReturnType<typeof createWalletTestSet>>['addAccount']>>
let address: string
/** What the provider of resources was asked for, and what it answers. */
let asked: { url: string; data: Record<string, unknown> }[]
let answer: (url: string) => unknown
beforeEach(async () => {
  // The chain outlives a test, so energy that one test has changed is put back before the next
  // account is opened.
  Object.assign(tron.script, { ownEnergy: 0, requiredEnergy: 65_000 })
  app = await (await createWalletTestSet(tron)).addAccount()
  address = (await app.backgroundApi.serviceAccount.getAccount(app.account)).address
  asked = []
  const { serviceAccountProfile } = app.backgroundApi
  // The request is recorded before `answer` runs, so one that fails is still counted. As the
  // function is async, an error thrown by `answer` reaches the caller as a rejected promise, like
  // a broken connection.
  vi.spyOn(serviceAccountProfile, 'sendProxyRequestWithTrxRes').mockImplementation(async ({ body }) => {
    const { url, data } = body
    asked.push({ url, data })
    return answer(url)
  })
})
const prepare = async (tokenAddress?: string) => {
  const { send } = await preparePayment({ ...app, to: friend, amount: '1', tokenAddress })
  return { ...app.account, unsignedTxs: send.unsignedTxs }
}

it('claims free energy once a day, for what needs more than there is', async () => {
  // With just `Date` faked, the daily limit can be crossed by moving the clock while real timers
  // go on working. The clock also stands still in between, which lets `Date.now()` below match the
  // timestamp exactly.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { serviceSignatureConfirm } = app.backgroundApi
  const [coins, tokens] = [await prepare(), await prepare(usdt.address)]
  const claim = (send = tokens) => serviceSignatureConfirm.preActionsBeforeConfirm(send)
  answer = () => ({ code: 1, message: 'Sold out', data: null })

  expect(await claim(coins)).toBeUndefined()
  tron.script.ownEnergy = 65_001
  expect(await claim()).toBeUndefined()
  expect(asked).toEqual([])

  // The boundary: 65,001 units for a call that takes 65,000 stop the claim, exactly 65,000 don't.
  tron.script.ownEnergy = 65_000
  const txOriginalFee = { totalNative: '0.345', totalFiat: '0' }
  expect(await claim()).toEqual({ isTronResourceAutoClaimed: false, txOriginalFee })
  expect(asked).toEqual([
    {
      url: '/api/tronRent/addFreeTronRentRecord',
      data: {
        fromAddress: address,
        sourceFlag: 'kelvra',
        timestamp: Date.now(),
        signed: expect.stringMatching(/^[0-9a-f]{32}$/),
      },
    },
  ])
  // A refused claim uses up the day as well: after 23 hours nothing is asked, after 24 the next
  // claim goes out.
  vi.advanceTimersByTime(getTimeDurationMs({ hour: 23 }))
  expect(await claim()).toBeUndefined()
  vi.advanceTimersByTime(getTimeDurationMs({ hour: 1 }))
  answer = () => ({ code: 0, message: '', data: {} })
  expect(await claim()).toEqual({ isTronResourceAutoClaimed: true, txOriginalFee })

  // A claim is due again by now, so the undefined result comes from the failure. A provider that
  // can't be reached doesn't keep the user from confirming.
  vi.advanceTimersByTime(getTimeDurationMs({ day: 1 }))
  answer = () => {
    throw new Error('Offline')
  }
  expect(await claim()).toBeUndefined()
})

/** The user agreed to pay 3 TRX or, for the energy alone, 2 USDT. */
const rental: TronResourceRentalInfo = {
  isResourceRentalNeeded: true,
  isResourceRentalEnabled: true,
  payType: Native,
  createOrderParams: { energy: 65_000, extraTrxNum: 4 },
  payTokenInfo: { symbol: 'USDT', totalAmount: '3', payTxFeeAmount: '2' },
}
/**
 * Builds the payment that the provider hands over, with the agreed terms as defaults so that a
 * case can change just one. Amounts become millionths: 2 turns into 2,000,000.
 */
const payToken = async ({ to = provider, amount = 2, from = address, token = usdt.address }) => {
  const args = [
    { type: 'address', value: to },
    { type: 'uint256', value: amount * 1e6 },
  ]
  const { transactionBuilder } = tron.tronWeb
  const options = { txLocal: true }
  const signature = 'transfer(address,uint256)'
  return (await transactionBuilder.triggerSmartContract(token, signature, options, args, from)).transaction
}
const payCoins = (amount: number, from = address) =>
  tron.tronWeb.transactionBuilder.sendTrx(provider, amount * 1e6, from)

it('rents energy once per send, and pays what was agreed', async () => {
  const { serviceSignatureConfirm } = app.backgroundApi
  const send = await prepare(usdt.address)
  const rent = (tronResourceRentalInfo?: TronResourceRentalInfo) =>
    serviceSignatureConfirm.preActionsBeforeSending({ ...send, tronResourceRentalInfo })
  expect(await rent()).toBeUndefined()
  expect(await rent({ ...rental, isResourceRentalEnabled: false })).toBeUndefined()

  const transaction = await payCoins(3)
  let hasAnswered = false
  // The order succeeds, the first upload breaks off, and later uploads go through.
  answer = (url) => {
    if (url === '/api/v1/order/create') return { orderId: 'order', transaction }
    if (hasAnswered) return { tx_ids: ['paid'] }
    hasAnswered = true
    throw new Error('Offline')
  }
  await expect(rent(rental)).rejects.toThrow('Offline')
  // The retry uploads the payment that was signed before instead of ordering again. The call after
  // it returns the kept result without a request.
  expect(await rent(rental)).toEqual({ preSendTx: { txid: 'paid' } })
  expect(await rent(rental)).toEqual({ preSendTx: { txid: 'paid' } })
  const signedData = { txID: transaction.txID, signature: [expect.any(String)] }
  const upload = {
    url: '/api/tronRent/uploadHash',
    data: { orderId: 'order', fromHash: transaction.txID, signedData, sourceFlag: 'kelvra' },
  }
  // `toMatchObject` compares the length of arrays too, so these are all the requests there were:
  // one order and two uploads of the same hash. The calls without a rental or with a disabled one
  // asked for nothing.
  expect(asked).toMatchObject([
    { url: '/api/v1/order/create', data: { energy: 65_000, extraTrxNum: 4, sourceFlag: 'kelvra' } },
    upload,
    upload,
  ])
})

it('rents anew once the first payment can’t get into a block any more', async () => {
  const send = await prepare(usdt.address)
  const rent = () =>
    app.backgroundApi.serviceSignatureConfirm.preActionsBeforeSending({
      ...send,
      tronResourceRentalInfo: { ...rental, payType: Token },
    })
  let transaction = await payToken({})
  answer = (url) => {
    if (url === '/api/v1/order/create') return { orderId: 'order', transaction }
    throw new Error('The order is over')
  }
  // A device was read for longer than the payment lasts.
  const { serviceSend } = app.backgroundApi
  const sign = serviceSend.signTransaction.bind(serviceSend)
  // The clock moves before the original signs, and just for the first signing. The original has to
  // be bound beforehand, since the spy takes the method's place.
  vi.spyOn(serviceSend, 'signTransaction').mockImplementationOnce(async (params) => {
    tron.script.timeMs += getTimeDurationMs({ minute: 1 })
    return sign(params)
  })
  await expect(rent()).rejects.toThrow('nothing was sent')
  transaction = await payToken({})
  // This payment was signed in time, so it might still get into a block although the upload
  // failed. Four minutes later that is over, and a new order can be paid.
  await expect(rent()).rejects.toThrow('The order is over')
  tron.script.timeMs += getTimeDurationMs({ minute: 4 })
  transaction = await payToken({})
  // An upload answered without `tx_ids` still counts as done and gives an empty id.
  answer = (url) => (url === '/api/v1/order/create' ? { orderId: 'order', transaction } : {})
  expect(await rent()).toEqual({ preSendTx: { txid: '' } })
  // Without TRX beside the energy.
  expect(asked[0]?.data.extraTrxNum).toBe(0)
  expect(asked.at(-1)?.data.fromHash).toBe(transaction.txID)
})

it('signs nothing else for the provider', async () => {
  const { serviceSend, serviceSignatureConfirm } = app.backgroundApi
  const sign = vi.spyOn(serviceSend, 'signTransaction')
  // Each row breaks the agreement in its own way: 3.000001 coins instead of 3, a foreign payer,
  // tokens instead of coins, coins instead of tokens, 3 tokens instead of 2, another token
  // contract, no agreed amount, and no transaction.
  const cases: [TronResourceRentalInfo, unknown][] = [
    [rental, await payCoins(3.000001)],
    [rental, await payCoins(3, friend)],
    [rental, await payToken({})],
    [{ ...rental, payType: Token }, await payCoins(1)],
    [{ ...rental, payType: Token }, await payToken({ amount: 3 })],
    [{ ...rental, payType: Token }, await payToken({ token: friend })],
    [{ ...rental, payTokenInfo: undefined }, await payCoins(1)],
    [rental, undefined],
  ]
  for (const [tronResourceRentalInfo, transaction] of cases) {
    answer = () => ({ orderId: 'order', transaction })
    // A rental is kept per send, so every case prepares its own and can't fall back on the order
    // of the case before.
    const send = await prepare(usdt.address)
    const rent = serviceSignatureConfirm.preActionsBeforeSending({ ...send, tronResourceRentalInfo })
    await expect(rent).rejects.toThrow()
  }
  // Any error satisfies the loop above; this proves that the refusals came before signing.
  expect(sign).not.toHaveBeenCalled()
})
