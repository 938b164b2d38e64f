/*
 * Drives Nexa payments through the background services against a scripted ledger that hands out
 * coins and records what was paid. Ledger and server are shared, so recorded payments and lost
 * sending are reset before each test, and every test creates an account. Most tests fund an
 * address, prepare or pay, look at the network and then compare amounts, fees and states. Amounts
 * on the ledger have two decimals, so 100 units are one NEXA.
 */
import { HDPrivateKey } from 'libnexa-ts'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { createFriend, createNexaLedger } from '../../../../tests/support/nexa/createNexaLedger'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const ledger = createNexaLedger()
const { networkId, payments } = ledger

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(ledger)
})
afterAll(() => chain.stop())
beforeEach(() => {
  chain.loseSending({ times: 0 })
  payments.length = 0
})

const createAccount = (signer?: Signer) => createSignerAccount({ networkId, signer })

/**
 * Picks outputs by recipient, which leaves out the change, and turns units into coins: 90055 reads
 * as 900.55.
 */
const listPaid = (to: string) =>
  payments.flatMap(({ outputs }) =>
    outputs.filter(({ address }) => address === to).map(({ amount }) => Number(amount) / 100),
  )

it('pays what is shown, and the whole balance, also from the account that its exported key opens', async () => {
  const { app, address } = await createAccount('a phrase')
  expect(address).toBe('nexa:nqtsq5g5708sj8l4c30ask04kn8vtv5a5y9rrm5xj734u82q')
  const { xprvt } = ECoreApiExportedSecretKeyType
  const key = await exportKey(app, xprvt)
  // Nexa's own library derives the first key from the exported text, so the export is checked by
  // code other than the app's.
  const { privateKey } = HDPrivateKey.fromString(key).deriveChild('m/0/0')
  expect(privateKey.toString()).toBe('d1d45858f3741738ffe42632761b25a4abffad860f43850397b228f1696c0bb9')
  const imported = await importOwnKey(app, { key })
  expect(await exportKey(imported, xprvt)).toBe(key)

  for (const coins of ['1000', '600', '300']) ledger.fund(address, coins)
  const to = createFriend()
  // The entries are awaited in order, so the last one reads the balance that the first two left.
  // Paying them side by side would break this.
  const sent = [
    await pay(app, { to, amount: '900.55', feeLevel: 2 }),
    await pay(imported, { to, amount: '20' }),
    await pay(app, { to, amount: ledger.readBalance(address), isMaxSend: true }),
  ]
  const rest = sent[2]?.shown.amount
  expect(sent.map(({ amounts }) => amounts)).toEqual([['900.55 NEXA'], ['20 NEXA'], [`${rest} NEXA`]])
  expect(listPaid(to)).toEqual([900.55, 20, Number(rest)])
  expect(ledger.readBalance(address)).toBe('0')
  // Rounding removes the floating-point remainder of the multiplication before units are compared.
  expect(payments.map(({ fee }) => Number(fee))).toEqual(
    sent.map(({ shown }) => Math.round(Number(shown.fee) * 100)),
  )
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it('pays with a device, which signs for each coin', async () => {
  const { app, address } = await createAccount('a device')
  for (const coins of ['1000', '600', '300']) ledger.fund(address, coins)
  const to = createFriend()
  // The two largest coins make 1600, so 1800 needs all three, and the device has to sign for each.
  await pay(app, { to, amount: '1800' })
  const rest = await pay(app, { to, amount: ledger.readBalance(address), isMaxSend: true })
  expect(listPaid(to)).toEqual([1800, Number(rest.shown.amount)])
})

it('signs no fee that nobody was shown', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '500')
  const { unsignedTxs, feeInfos } = (await preparePayment({ ...app, to: createFriend(), amount: '100' })).send
  // Keeps the common part of the fee and drops the rest, price included. Sending must then fail
  // instead of falling back to a price of its own.
  const withoutPrice = feeInfos.map((fee) => ({ ...fee, feeInfo: { common: fee.feeInfo.common } }))
  const update = { ...app.account, unsignedTxs, feeInfos: withoutPrice }
  await expect(app.backgroundApi.serviceSend.updateUnSignedTxBeforeSending(update)).rejects.toThrow(
    'no price',
  )
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  ledger.fund(address, '500')
  const to = createFriend()
  const lost = await preparePayment({ ...app, to, amount: '100' })
  chain.loseSending({ times: 1, isArriving })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
  // Another coin would make it a second payment.
  ledger.fund(address, '900')
  // Asks for another fee and could use the larger coin of 900, but the uuid makes it a repeat, so
  // the recipient must end up with 100 once.
  await pay(app, { to, amount: '100', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  for (const _look of [1, 2]) await look(app)
  expect(listPaid(to)).toEqual([100])
  expect(await readStates(app)).toEqual([Confirmed])
})

it('gives a payment up once another one has its coin', async () => {
  const { app, address } = await createAccount()
  const to = createFriend()
  ledger.fund(address, '50')
  await pay(app, { to, amount: '20' })
  await look(app)
  // The first payment left less than 30, so the 300 below can't do without this coin. Marking it
  // as spent is therefore sure to hit that payment.
  const coin = ledger.fund(address, '500')
  chain.loseSending({ times: Infinity })
  await pay(app, { to, amount: '300' })
  await look(app)
  // The newest payment comes first.
  expect(await readStates(app)).toEqual([Pending, Confirmed])
  coin.spentBy = '12'.repeat(32)
  // Only Date is faked. Real timers keep running, so the requests that look awaits can still
  // finish. The second look happens six minutes after the first.
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const _look of [1, 2]) {
    await look(app)
    vi.setSystemTime(Date.now() + 360_000)
  }
  vi.useRealTimers()
  expect(await readStates(app)).toEqual([Dropped, Confirmed])
})

it('tells what is missing before anything is signed, and takes no more coins than fit', async () => {
  const { app, address } = await createAccount()
  const to = createFriend()
  const prepare = (amount: string, recipient = to) => preparePayment({ ...app, to: recipient, amount })
  await expect(prepare('10')).rejects.toMatchObject({ key: 'feedback_failed_to_get_utxos' })
  ledger.fund(address, '200')
  await expect(prepare('201')).rejects.toMatchObject({ key: 'send_amount_invalid' })
  // 10 would remain before the fee, and the fee takes more than 4.54 of it, which leaves less than
  // the 5.46 required.
  await expect(prepare('190')).rejects.toThrow('At least 5.46 NEXA must be left over.')
  // One unit below the least amount.
  await expect(prepare('5.45')).rejects.toMatchObject({ info: { 0: '5.46 NEXA' } })
  await expect(prepare('10', to.slice(0, -1))).rejects.toThrow('InvalidAddress')
  chain.control.hold = true
  // The single coin of 200 is now in use and its change unconfirmed, so nothing is free until the
  // hold ends and the app has looked.
  await pay(app, { to, amount: '100' })
  await expect(prepare('10')).rejects.toThrow('Payments on their way use a part of your balance.')
  chain.control.hold = false
  await look(app)
  for (let count = 0; count < 260; count += 1) ledger.fund(address, '100')
  // The balance covers 26000, as 260 coins of 100 and the change are there. The number of coins is
  // what fails.
  await expect(prepare('26000')).rejects.toThrow('too many small amounts')
  const all = { to, amount: ledger.readBalance(address), isMaxSend: true }
  // Prepared apart from the payment below, just to read what it says it will leave behind.
  const { unsignedTxs } = (await preparePayment({ ...app, ...all })).send
  await pay(app, all)
  // The change, which is the smallest, and some others.
  expect(Number(ledger.readBalance(address))).toBeCloseTo(400 + 93.43, 2)
  expect(unsignedTxs[0]?.leftBehind?.tooMany).toBe(ledger.readBalance(address))
})

it('pays to addresses of all kinds, and explains those that can’t be paid', async () => {
  const { app, address: own } = await createAccount()
  const check = async (address: string) => {
    const { serviceAccountProfile } = app.backgroundApi
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  const keyHash = 'nexa:qq4vfepf6tsnsp9dzcmvxsqr9uhhpssquy0dvshvcd'
  const friend = 'nexa:nqtsq5g5708sj8l4c30ask04kn8vtv5a5y9rrm5xj734u82q'
  // A valid address with its last character changed fails the checksum. The test network's address
  // is recognised and gets its own text.
  const texts = {
    [friend]: 'valid',
    [keyHash]: 'valid',
    [`${friend.slice(0, -1)}p`]: 'Invalid address for this network',
    // To no key at all.
    'nexa:nqpsq5gqjx65805r': 'Invalid address for this network',
    'nexatest:nqtsq5g5708sj8l4c30ask04kn8vtv5a5y9rrm5xazpm849k': 'This address belongs to another network',
  }
  expect(
    Object.fromEntries(await Promise.all(Object.keys(texts).map(async (text) => [text, await check(text)]))),
  ).toEqual(texts)
  ledger.fund(own, '100')
  // Being called valid isn't enough: a payment to this other kind of address has to reach it as
  // well.
  await pay(app, { to: keyHash, amount: '10' })
  expect(listPaid(keyHash)).toEqual([10])
})
