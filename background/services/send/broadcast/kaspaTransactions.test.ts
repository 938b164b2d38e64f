/*
 * Drives Kaspa payments and krc-20 token transfers through the app's background services against a
 * scripted ledger, from preparing to the state that the history shows. One ledger and one chain
 * server serve the whole suite, while each test creates its own account. A test usually funds the
 * address, pays, lets the app look at the network, and then compares what reached the ledger with
 * what was shown and with the states read back. A token transfer takes two ledger payments, and
 * the second goes out later than the first, so tests with tokens have to look, or run the step
 * after sending, before they check the transfer.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createKaspaLedger, nacho } from '../../../../tests/support/kaspa/createKaspaLedger'
import { checkMessage, createFriend, getScript } from '../../../../tests/support/kaspa/kaspaPeer'
import { countFeesInCoins } from '../../../testing/countFeesInCoins'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const ledger = createKaspaLedger()
const { networkId, payments, tokenTransfers } = ledger
/**
 * Also the address of the phrase account with deriveType kaspaOfficial. The tests of account types
 * and of message signing depend on that match, so it can't be swapped for another valid address.
 */
const friend = 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh'

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(ledger)
})
afterAll(() => chain.stop())
// The switches and lists outlive a test, and some tests leave sending lost or blocks held. The
// lists are emptied in place, because a new array would not be the one that the ledger writes to.
beforeEach(() => {
  chain.loseSending({ times: 0 })
  chain.control.hold = false
  payments.length = 0
  tokenTransfers.length = 0
})

const createAccount = (options: { signer?: Signer; deriveType?: string } = {}) =>
  createSignerAccount({ networkId, ...options })

/**
 * Finds outputs by script, so change that returns to the sender is left out. Amounts become coins:
 * 200000000 units read as 2.
 */
const listPaid = (to: string) => {
  const script = getScript(to)
  return payments.flatMap(({ outputs }) =>
    outputs.filter((output) => output.script === script).map(({ amount }) => Number(amount) / 1e8),
  )
}

it.each([
  ['default', 'kaspa:qqhn4wqjhza6anql6k2v9cwez23jatxvygv9dc0qs799evcjkgmsqjd7yc593'],
  ['kaspaOfficial', friend],
])('pays from a %s account, and from the one that its exported key opens', async (deriveType, expected) => {
  const { app, address } = await createAccount({ signer: 'a phrase', deriveType })
  expect(address).toBe(expected)
  const imported = await importOwnKey(app, { key: await exportKey(app), deriveType })

  const to = createFriend()
  // Both senders own the same address, so each gets a fresh 10 and settles its token transfer
  // before the other one pays.
  for (const sender of [app, imported]) {
    ledger.fund(address, '10')
    await pay(sender, { to, amount: '2' })
    await pay(sender, { to, amount: '0.5', tokenAddress: nacho.address })
    await look(sender)
  }
  expect(listPaid(to)).toEqual([2, 2])
  expect(tokenTransfers).toHaveLength(2)
})

it('pays the fee that is shown, whatever unit a server counts it in', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '5000')
  countFeesInCoins(app)
  const { shown } = await pay(app, { to: createFriend(), amount: '1' })
  // Comparing with a list of one also proves that a single payment went out.
  expect(payments.map(({ fee }) => Number(fee) / 1e8)).toEqual([Number(shown.fee)])
})

it.each<Parameters<typeof createAccount>[0]>([
  {},
  { signer: 'a device' },
  { signer: 'a device', deriveType: 'kaspaOfficial' },
])(
  'pays what is shown, a token with the coins that have to go along, and the whole balance: %j',
  async (account) => {
    const { app, address } = await createAccount(account)
    // The two largest coins, 5 and 4, make 9, which is 0.21 more than the 8.79 below. As 0.2 must
    // be left over, a fee above 0.01 needs the 3 as well.
    for (const coins of ['3', '5', '4']) ledger.fund(address, coins)
    const to = createFriend()
    // The fee takes so much that a third coin has to help.
    const first = await pay(app, { to, amount: '8.79', feeLevel: 2 })
    expect(first.amounts).toEqual(['8.79 KAS'])
    await look(app)
    const second = await pay(app, { to, amount: '2.5', tokenAddress: nacho.address })
    expect(second.amounts).toEqual(['2.5 NACHO'])
    await look(app)
    // The amount is a string of whole units with eight decimals: 2.5 becomes 250000000.
    expect(tokenTransfers).toEqual([{ p: 'krc-20', op: 'transfer', tick: 'NACHO', amt: '250000000', to }])
    const third = await pay(app, { to, amount: ledger.readBalance(address), isMaxSend: true })
    expect(third.amounts).toEqual([`${third.shown.amount} KAS`])
    // Two entries for three sends, since the token transfer pays its recipient no coins.
    expect(listPaid(to)).toEqual([8.79, Number(third.shown.amount)])
    expect(ledger.readBalance(address)).toBe('0')

    // Four ledger payments stand for three sends. The fee shown for the token has to cover both of
    // its halves, so commit and reveal are added up before comparing.
    const [coins, commit, reveal, rest] = payments.map(({ fee }) => Number(fee))
    expect([coins, Number(commit) + Number(reveal), rest]).toEqual(
      [first, second, third].map(({ shown }) => Math.round(Number(shown.fee) * 1e8)),
    )
    await look(app)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
  },
)

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  ledger.fund(address, '10')
  const to = createFriend()
  const lost = await preparePayment({ ...app, to, amount: '2' })
  chain.loseSending({ times: 1, isArriving })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
  // Another coin would make it a second payment.
  ledger.fund(address, '20')
  // The uuid marks this as a repeat of the lost payment. A fresh one would prefer the coin of 20,
  // as the largest go first, and both could then be paid.
  await pay(app, { to, amount: '2', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  for (const _look of [1, 2]) await look(app)
  expect(listPaid(to)).toEqual([2])
  expect(await readStates(app)).toEqual([Confirmed])
})

it('brings tokens to their recipient once, though the app ends before their second half', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '10')
  const to = createFriend()
  // While held, the first half reaches the ledger but stays unconfirmed, and the second half waits
  // for it.
  chain.control.hold = true
  await pay(app, { to, amount: '7', tokenAddress: nacho.address })
  await look(app)
  expect([payments.length, tokenTransfers]).toEqual([1, []])

  const { simpleDb, localDb, serviceSetting } = app.backgroundApi
  // What the second half needs stays.
  await serviceSetting.clearPendingTransaction()
  // A new BackgroundApi on the same databases acts as the restarted app: what was kept in memory
  // is gone, what was stored remains.
  const next = { ...app, backgroundApi: new BackgroundApi({ simpleDb, localDb }) }
  await look(next)
  expect([payments.length, await readStates(next)]).toEqual([1, [Pending]])
  chain.control.hold = false
  // The second half arrives but its answer is lost, so the looks that follow must not bring the
  // tokens twice.
  chain.loseSending({ times: 1, isArriving: true })
  // Who put the phone away at once may come back after days.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ day: 2 }))
  for (const _look of [1, 2, 3]) await look(next)
  clock.mockRestore()
  // Matching an array also checks its length, so a second transfer would fail here.
  expect(tokenTransfers).toMatchObject([{ tick: 'NACHO', amt: '700000000', to }])
  expect([payments.length, await readStates(next)]).toEqual([2, [Confirmed]])
})

it.each([undefined, nacho.address])(
  'gives a payment of %s up once another has its coin',
  async (tokenAddress) => {
    const { app, address } = await createAccount()
    // The coin is kept so that the test can later mark it as spent.
    const coin = ledger.fund(address, '10')
    chain.loseSending({ times: Infinity })
    await pay(app, { to: friend, amount: '2', tokenAddress })
    await look(app)
    expect(await readStates(app)).toEqual([Pending])
    // Takes the shape of a transaction id, 64 hex digits, but names no payment of this app. With
    // its coin gone, the pending payment can't go through any more.
    coin.spentBy = '12'.repeat(32)
    await look(app)
    expect(await readStates(app)).toEqual([Dropped])
  },
)

it('sends tokens with what little there is, most of which comes back', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '0.25')
  const { result } = await pay(app, { to: friend, amount: '1', tokenAddress: nacho.address })
  await app.backgroundApi.serviceSignatureConfirm.afterSendTxAction({ ...app.account, result })
  // The second half is started without a look here and may land after the call has returned, hence
  // the polling.
  await vi.waitFor(() => expect(tokenTransfers).toHaveLength(1))
  // Of 0.25, less than 0.0001 may go to the fees of both halves.
  expect(Number(ledger.readBalance(address))).toBeGreaterThan(0.2499)
})

it('tells what is missing before anything is signed', async () => {
  const { app, address } = await createAccount()
  const prepare = (amount: string, to = friend) => preparePayment({ ...app, to, amount })
  await expect(prepare('1')).rejects.toMatchObject({ key: 'feedback_failed_to_get_utxos' })
  ledger.fund(address, '3')
  await expect(prepare('3.5')).rejects.toMatchObject({ key: 'send_amount_invalid' })
  // 2.9 of 3 would leave 0.1, less than the smallest change allowed.
  await expect(prepare('2.9')).rejects.toThrow(
    'At least 0.2 KAS must be left over. Send less, or everything.',
  )
  // One unit below the least amount that can be sent.
  await expect(prepare('0.19999999')).rejects.toMatchObject({ info: { 0: '0.2 KAS' } })
  await expect(prepare('2', friend.slice(0, -1))).rejects.toThrow('InvalidAddress')
  ledger.fund(address, '20')
  const token = { to: friend, amount: '1', tokenAddress: nacho.address, feeLevel: 3 }
  await expect(preparePayment({ ...app, ...token })).rejects.toMatchObject({
    key: 'send_refused_fee_too_high',
  })
  chain.control.hold = true
  // 20 and its fee need both coins, 20 and 3, so until the change confirms nothing is free for
  // another payment.
  await pay(app, { to: friend, amount: '20' })
  await expect(prepare('1')).rejects.toThrow('Payments on their way use a part of your balance.')
})

it('takes the largest coins, and tells how much goes at once where they are too many', async () => {
  const { app, address } = await createAccount()
  // 90 coins of 0.3 make 27, enough for 26.5. What stops that payment is the number of coins, and
  // the 26 named in the error is then really paid.
  for (let count = 0; count < 90; count += 1) ledger.fund(address, '0.3')
  const to = createFriend()
  await expect(preparePayment({ ...app, to, amount: '26.5' })).rejects.toMatchObject({
    info: { amount: '26', symbol: 'KAS' },
  })
  await pay(app, { to, amount: '26' })
  expect(listPaid(to)).toEqual([26])
})

it('signs messages as other wallets check them', async () => {
  const { app } = await createAccount({ signer: 'a phrase', deriveType: 'kaspaOfficial' })
  // Letters beyond ASCII make sure that signer and checker turn the text into the same bytes.
  const message = 'Grüße'
  const signature = await app.backgroundApi.serviceSend.signMessage({
    ...app.account,
    unsignedMessage: { type: 'PERSONAL_SIGN', message },
  })
  expect(checkMessage({ message, signature, address: friend })).toBe(true)
})

it('explains addresses that can’t be paid', async () => {
  const { app } = await createAccount()
  const check = async (address: string) => {
    const { serviceAccountProfile } = app.backgroundApi
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  // A changed last character breaks the checksum, and a missing prefix counts as invalid too. An
  // address of the test network gets a text of its own.
  const texts = {
    [friend]: 'valid',
    [`${friend.slice(0, -1)}a`]: 'Invalid address for this network',
    [friend.replace('kaspa:', '')]: 'Invalid address for this network',
    'kaspatest:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9ssxd5s7gn':
      'This address belongs to another network',
  }
  expect(
    Object.fromEntries(await Promise.all(Object.keys(texts).map(async (text) => [text, await check(text)]))),
  ).toEqual(texts)
})
