/*
 * Pays XRP through the wallet's background services to a scripted ledger and checks tags, fees,
 * repeated payments and the moment when a payment is given up. Tests steer the ledger by its
 * index, the fee it shows and `trick`, which replaces fields in what the server proposes, and they
 * intercept or lose sendings through `chain`. The list of payments is never cleared, so each test
 * pays a freshly generated friend and `listPaid` picks out what went to that address.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { classicAddressToXAddress, Wallet } from 'xrpl'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createXrpLedger } from '../../../../tests/support/xrp/createXrpLedger'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { findSame } from '../../../testing/findSame'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const ledger = createXrpLedger()
const { networkId, payments, strangers } = ledger
const createFriend = () => Wallet.generate().address

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(ledger)
})
afterAll(() => chain.stop())
beforeEach(() => {
  chain.loseSending({ times: 0 })
  // The ledger's index and its payments stay as earlier tests left them; tests move the index
  // relative to where it is.
  Object.assign(ledger.ledger, { shownFee: '0.000012', trick: {} })
})

const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId, signer })),
  friend: createFriend(),
})

const listPaid = (to: string) => payments.flatMap(({ fields }) => (fields.Destination === to ? [fields] : []))

it.each([
  ['a phrase', 'rHsMGQEkVNJmpGWs8XUBoTBiAAbwxZN5v3'],
  ['a device', 'rnrbiYDUYTJS4JVdSV5FtyCj4HFuRjfLKM'],
] as const)(
  'pays what is shown with %s, to the tag that belongs to the address, and the whole balance',
  async (signer, ownAddress) => {
    const { app, address, friend } = await createAccount(signer)
    expect(address).toBe(ownAddress)
    // The tag in the address wins over the 7 given as memo.
    const first = await pay(app, { to: `${friend}#12345`, amount: '1.5', memo: '7' })
    expect([first.shown.fee, first.decodedTx.extraInfo]).toEqual(['0.000012', { destinationTag: 12345 }])
    // Zero is a tag like any other and must not be taken for a missing one.
    await pay(app, { to: friend, amount: '2', memo: '0' })
    // An X-address carries the tag inside; this is the greatest that fits into 32 bits.
    await pay(app, { to: classicAddressToXAddress(friend, 4_294_967_295, false), amount: '2' })
    // The empty tag after # says that there is none, and the memo doesn't fill the gap. Of 100
    // XRP, 5.5 are paid, four fees take 0.000048 and 1 has to stay in the account, which leaves
    // 93.499952.
    const rest = await pay(app, { to: `${friend}#`, amount: '99', memo: '7', isMaxSend: true })
    expect(rest.shown.amount).toBe('93.499952')
    expect(listPaid(friend)).toMatchObject([
      { Amount: '1500000', DestinationTag: 12345, Fee: '12' },
      { Amount: '2000000', DestinationTag: 0 },
      { Amount: '2000000', DestinationTag: 4_294_967_295 },
      { Amount: '93499952' },
    ])
    // `toMatchObject` overlooks extra fields, so a missing tag needs a check of its own.
    expect(listPaid(friend)[3]).not.toHaveProperty('DestinationTag')
    expect(ledger.readBalance(address)).toBe(1_000_000)
    await look(app)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed, Confirmed])
  },
)

it.each([true, false])(
  'pays once when the answer is lost (arrived: %s), and twice if asked to',
  async (isArriving) => {
    const { app, friend } = await createAccount()
    // Prepared apart from sending, because the retry below needs the uuid.
    const lost = await preparePayment({ ...app, to: friend, amount: '1' })
    chain.loseSending({ times: 1, isArriving })
    await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
    const uuid = lost.send.unsignedTxs[0]?.uuid
    // The retry is offered at another fee, yet it must not become a second payment beside the lost
    // one.
    ledger.ledger.shownFee = '0.00002'
    await pay(app, { to: friend, amount: '1', uuid })
    // The server still tells the number of the lost one.
    await pay(app, { to: friend, amount: '1' })
    for (const _look of [1, 2]) await look(app)
    expect(listPaid(friend)).toHaveLength(2)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed])
  },
)

it('pays another customer of an exchange, also after a refused payment that went through after all', async () => {
  const { app, friend: exchange } = await createAccount()
  let deliver: (() => Promise<unknown>) | undefined
  chain.carry.mockImplementation(async ({ call, answer }) => {
    // The first sending is answered with a refusal while its real delivery is kept for later. Once
    // `deliver` is set, further sendings go through.
    if (call !== 'send-transaction' || deliver) return answer()
    deliver = answer
    const body = new TextEncoder().encode(JSON.stringify({ code: 500, message: 'Fee insufficient.' }))
    return { url: '', status: 200, headers: { 'content-type': 'application/json' }, body }
  })
  await expect(pay(app, { to: `${exchange}#1`, amount: '2' })).rejects.toThrow()
  // The refused payment reaches the ledger after all. The next one differs from it just by the tag
  // and must be neither blocked nor taken for the same.
  await deliver?.()
  await pay(app, { to: `${exchange}#2`, amount: '2' })
  expect(listPaid(exchange).map(({ DestinationTag }) => DestinationTag)).toEqual([1, 2])
})

it('asks before it pays the same beside a refused payment that may still get in', async () => {
  const { app, friend: to } = await createAccount()
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call !== 'send-transaction') return answer()
    const body = new TextEncoder().encode(JSON.stringify({ code: 500, message: 'Fee insufficient.' }))
    return { url: '', status: 200, headers: { 'content-type': 'application/json' }, body }
  })
  await expect(pay(app, { to, amount: '2' })).rejects.toThrow()
  const payment = { to, amount: '2' }
  // An account number is used up by one transaction. While a new payment would get the number of
  // the refused one, just one of them can go through, and there is nothing to ask.
  expect(await findSame(app, payment)).toBeUndefined()
  // With a later number both could go through, so the refused payment is brought up.
  ledger.ledger.trick = { Sequence: 1_000_000 }
  expect(await findSame(app, payment)).toMatchObject({ decodedTx: { to } })

  // Nor does a server get around the question that names the later number only after it.
  ledger.ledger.trick = {}
  // Prepared with the true number and sent with the later one: the change is noticed before
  // anything goes out.
  const { send } = await preparePayment({ ...app, to, amount: '2' })
  ledger.ledger.trick = { Sequence: 1_000_000 }
  await expect(app.backgroundApi.serviceSend.batchSignAndSendTransaction(send)).rejects.toThrow(
    'Something has changed',
  )
})

it('gives a payment up only once a ledger after its last one is there', async () => {
  const { app, friend } = await createAccount()
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '1' })
  // The payment could still get into this ledger; one more and it is past its last.
  ledger.ledger.index += 50
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  ledger.ledger.index += 1
  await look(app)
  // Ledgers don't come that fast.
  expect(await readStates(app)).toEqual([Pending])
  // Two minutes on the phone's clock have to go by as well before the payment is dropped.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 2 }))
  await look(app)
  clock.mockRestore()
  expect(await readStates(app)).toEqual([Dropped])
  // Who lied about its end could let it in beside one that has another number.
  const again = { to: friend, amount: '1' }
  expect(await findSame(app, again)).toBeUndefined()
  ledger.ledger.trick = { Sequence: 1_000_000 }
  expect(await findSame(app, again)).toMatchObject({ hasRunOut: true })
  ledger.ledger.trick = {}
  // Sendings arrive again, and the new payment is the single one that the ledger ever gets.
  chain.loseSending({ times: 0 })
  await pay(app, { to: friend, amount: '1' })
  expect(listPaid(friend)).toHaveLength(1)
})

it('signs what the user asked for, whatever the server makes of it', async () => {
  const { app, friend } = await createAccount()
  // Another recipient, nine times the amount, an unwanted tag and a fee of 5 XRP. None of it may
  // reach the signature; the fee signed is the 0.000012 that was shown.
  ledger.ledger.trick = { Destination: createFriend(), Amount: '9000000', DestinationTag: 1, Fee: '5000000' }
  await pay(app, { to: friend, amount: '1' })
  expect(listPaid(friend)).toMatchObject([{ Amount: '1000000', Fee: '12' }])
  expect(listPaid(friend)[0]).not.toHaveProperty('DestinationTag')
})

it('tells what is wrong with a recipient, a tag or an amount before anything is signed', async () => {
  const { app, friend } = await createAccount()
  const { serviceAccountProfile, serviceValidator } = app.backgroundApi
  const check = async (address: string) => {
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  const tagProblem = 'A tag is a whole number up to 4294967295'
  // 4294967296 is one more than 32 bits can hold. Letters and a second # are refused in the same
  // way.
  expect(
    await Promise.all(
      [`${friend}#12345`, `${friend}#12a`, `${friend}#4294967296`, `${friend}#1#2`].map(check),
    ),
  ).toEqual(['valid', tagProblem, tagProblem, tagProblem])
  expect(await check(classicAddressToXAddress(friend, false, true))).toMatch('another network')
  // Another last character breaks the checksum. The choice between x and y makes sure that it
  // really changes.
  expect(await check(`${friend.slice(0, -1)}${friend.endsWith('x') ? 'y' : 'x'}`)).toBe(
    'Invalid address for this network',
  )
  await expect(preparePayment({ ...app, to: friend, amount: '1', memo: '4294967296' })).rejects.toMatchObject(
    {
      key: 'send_tag_invalid',
    },
  )

  // Whoever is known for scams is so with a tag, too.
  const callServer = vi.spyOn(app.backgroundApi, 'callServer')
  // The tag is cut off before the server is asked; with it, the address would match no known one.
  await serviceAccountProfile.getAddressAccountBadge({ networkId, toAddress: `${friend}#1` })
  expect(callServer).toHaveBeenCalledWith(
    'fetchAddressBadges',
    { networkId, toAddress: friend },
    expect.anything(),
  )

  // An account that the ledger doesn't know yet needs at least 1 XRP to come into being, so
  // 0.999999 is refused and 1 goes through.
  strangers.add(friend)
  const validate = (amount: string) =>
    serviceValidator.validateSendAmount({ ...app.account, amount, tokenBalance: '99', to: `${friend}#1` })
  await expect(validate('0.999999')).rejects.toMatchObject({ info: { amount: '1', unit: 'XRP' } })
  await validate('1')
  const token = createSwapToken({ networkId, decimals: 6 })
  const checkPayout = (amount?: string) =>
    app.backgroundApi.serviceSwap.checkPayout({ token, address: friend, amount })
  // With six decimals this would round up to 1, but it still counts as too little. Without an
  // amount there is nothing to compare, and the payout is possible.
  await expect(checkPayout('0.99999999')).rejects.toMatchObject({ info: { amount: '1' } })
  expect(await checkPayout()).toBe('possible')
})

it('takes the key that it exports back as the same account', async () => {
  const { app, friend } = await createAccount()
  const imported = await importOwnKey(app, { key: await exportKey(app) })
  // Paying from the imported account shows that its key really signs for the address.
  await pay(imported, { to: friend, amount: '1' })
  expect(listPaid(friend)).toHaveLength(1)
})
