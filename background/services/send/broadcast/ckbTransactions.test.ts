/*
 * Pays through the wallet against an in-memory CKB ledger and compares three views of each
 * payment: what the user was shown, what the ledger took in, and what the wallet's own records
 * say. A test funds an address with cells, prepares or pays, then looks at the chain so that
 * waiting payments get a final state. One ledger and one scripted chain serve all tests here, so
 * the list of payments is emptied before each of them, while cells funded earlier stay in the
 * ledger.
 */
import { encodeToAddress } from '@ckb-lumos/helpers'
import { predefined } from '@ckb-lumos/config-manager'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import '@background/api/markBackground'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import {
  createCkbLedger,
  createFriend,
  createLock,
  old,
  seal,
} from '../../../../tests/support/ckb/createCkbLedger'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const ledger = createCkbLedger()
/**
 * `payments` is the ledger's own array. It has to be emptied in place, as `beforeEach` does,
 * because a new array would cut this reference off from what the ledger records.
 */
const { networkId, payments, readLock } = ledger

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(ledger)
})
afterAll(() => chain.stop())
beforeEach(() => {
  // Some tests lose one sending or all of them, and the setting lives in the shared chain. Without
  // this reset the next test would inherit it.
  chain.loseSending({ times: 0 })
  payments.length = 0
})

const createAccount = (signer?: Signer) => createSignerAccount({ networkId, signer })

/**
 * Reads from the ledger what reached one recipient, so change that goes back to the sender is left
 * out. Coins are given in CKB (25,000,000,000 units become '250'), tokens in their smallest unit
 * before the coins that hold them, as in '250000000 in 142'.
 */
const listPaid = (to: string) => {
  const { args } = readLock(to)
  return payments.flatMap(({ outputs }) =>
    outputs
      .filter(({ lock }) => lock.args === args)
      .map(({ capacity, amount }) => (amount === undefined ? '' : `${amount} in `) + Number(capacity) / 1e8),
  )
}

it.each([
  ['a phrase', '0x196f6c1f21f7dbf0df814539b840059facbafc24'],
  ['a device', '0xf55f519a13150562d4b45931fe7767687ead7e31'],
] as const)(
  'pays with %s what is shown, tokens with the coins that have to go along, and the whole balance',
  async (signer, keyHash) => {
    const { app, address } = await createAccount(signer)
    expect(address).toMatch(/^ckb1qyq/)
    expect(readLock(address).args).toBe(keyHash)
    // Plain coins come to 590.5 CKB in three cells, so the 250 CKB below need more than the first
    // cell. The two token cells hold 142 CKB each on top of that.
    for (const coins of ['200', '300', '90.5']) ledger.fund(address, coins)
    ledger.fund(address, '142', { id: seal.address, amount: 900_000_000n })
    ledger.fund(address, '142', { id: old.address, amount: 500n, isOld: true })
    const to = createFriend()
    // The awaits run one after another, so each payment works with what the one before has left.
    // The balance for the last one is therefore read after three payments and their fees.
    const sent = [
      await pay(app, { to, amount: '250', feeLevel: 2 }),
      await pay(app, { to, amount: '2.5', tokenAddress: seal.address }),
      await pay(app, { to, amount: '5', tokenAddress: old.address }),
      await pay(app, { to, amount: ledger.readBalance({ address }), isMaxSend: true }),
    ]
    // The whole balance depends on the fees paid before, so the amount shown is taken as the
    // measure and then compared with the ledger.
    const rest = sent[3]?.shown.amount
    expect(sent.map(({ amounts }) => amounts)).toEqual([
      ['250 CKB'],
      ['2.5 SEAL', '142 CKB'],
      ['5 OLD', '142 CKB'],
      [`${rest} CKB`],
    ])
    expect(new Set(sent.flatMap(({ sends }) => sends.map((send) => send.to)))).toEqual(new Set([to]))
    expect(listPaid(to)).toEqual(['250', '250000000 in 142', '500 in 142', rest])
    // The ledger counts fees in the smallest unit and the wallet shows them in CKB. Rounding
    // removes the float error of multiplying by 1e8.
    expect(payments.map(({ fee }) => Number(fee))).toEqual(
      sent.map(({ shown }) => Math.round(Number(shown.fee) * 1e8)),
    )
    // What holds the rest of the tokens stays.
    expect(ledger.readBalance({ address })).toBe('142')
    await look(app)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed, Confirmed])
  },
)

it('pays a token as its network counts it, also once the fee is chosen', async () => {
  const { app, address } = await createAccount()
  for (const coins of ['200', '300']) ledger.fund(address, coins)
  ledger.fund(address, '142', { id: seal.address, amount: 900_000_000n })
  // The network's answer is the true number of decimals, while the token service below claims one
  // more. With 8 decimals, 0.5 SEAL is 50,000,000 units; with 9 it would be 500,000,000, ten times
  // as much as the user typed.
  Object.assign(await vaultFactory.getVault(app.account), { readTokenDecimals: async () => seal.decimals })
  const { serviceToken } = app.backgroundApi
  // Taken before the spy replaces the method, as the mock would otherwise call itself. Binding
  // keeps the service as `this`.
  const getToken = serviceToken.getToken.bind(serviceToken)
  vi.spyOn(serviceToken, 'getToken').mockImplementation(async (query) => {
    const token = await getToken(query)
    return token && { ...token, decimals: token.decimals + 1 }
  })
  const to = createFriend()
  const { amounts } = await pay(app, { to, amount: '0.5', tokenAddress: seal.address })
  expect([amounts[0], ...listPaid(to)]).toEqual(['0.5 SEAL', '50000000 in 142'])
})

it('spends the change of a payment that still waits for its block', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '500')
  const to = createFriend()
  // No block takes the payments in from here on. The account has a single cell of 500 CKB, so the
  // second payment can only be made from the change of the first.
  chain.control.hold = true
  await pay(app, { to, amount: '100' })
  await pay(app, { to, amount: '150' })
  // All 500 units are sent below, so their cell is used up and its 142 CKB can travel with them.
  ledger.fund(address, '142', { id: old.address, amount: 500n })
  await pay(app, { to, amount: '5', tokenAddress: old.address })
  const { serviceJournal } = app.backgroundApi
  const fees = payments.reduce((sum, { fee }) => sum + Number(fee) / 1e8, 0)
  // The last one's coins lay with its token.
  const spends = await serviceJournal.fetchWaitingSpends(app.account)
  expect(spends).toMatchObject({ [old.address]: '5' })
  // Only 100 + 150 CKB and the three fees count as spent from the coins. If the 142 CKB that go
  // along with the token were counted too, the sum would be about 392.
  expect(Number(spends[''])).toBeCloseTo(250 + fees, 8)
  chain.control.hold = false
  expect(listPaid(to)).toEqual(['100', '150', '500 in 142'])
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it('signs no fee that nobody was shown', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '500')
  const { unsignedTxs, feeInfos } = (await preparePayment({ ...app, to: createFriend(), amount: '100' })).send
  // Keeps only the common part of the fee and drops the price itself. The update must fail here,
  // before signing, and not fill in a price of its own.
  const withoutPrice = feeInfos.map((fee) => ({ ...fee, feeInfo: { common: fee.feeInfo.common } }))
  const update = { ...app.account, unsignedTxs, feeInfos: withoutPrice }
  await expect(app.backgroundApi.serviceSend.updateUnSignedTxBeforeSending(update)).rejects.toThrow(
    'no price',
  )
})

// In one run the node takes the payment and only its answer is lost, in the other the payment
// never gets there. The wallet can't tell the two apart, so the same steps must end in one payment
// either way.
it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  ledger.fund(address, '500')
  const to = createFriend()
  const lost = await preparePayment({ ...app, to, amount: '100' })
  chain.loseSending({ times: 1, isArriving })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
  // Another cell would make it a second payment.
  ledger.fund(address, '900')
  // The uuid marks this as another try of the lost payment, even with a different fee. Both tries
  // must spend the same cell, so that the ledger can accept no more than one of them.
  await pay(app, { to, amount: '100', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  for (const _look of [1, 2]) await look(app)
  expect(listPaid(to)).toEqual(['100'])
  expect(await readStates(app)).toEqual([Confirmed])
})

it('tells what is missing before anything is signed', async () => {
  const { app, address } = await createAccount()
  // Passing `undefined` for `to` picks a new friend, which lets a case name a token without naming
  // a recipient.
  const prepare = (amount: string, to = createFriend(), tokenAddress?: string) =>
    preparePayment({ ...app, to, amount, tokenAddress })
  // One of the five units is sent, so the sender's token cell has to stay for the other four. The
  // recipient's cell needs another 142 CKB plus the fee, and the account has no plain coins at
  // all.
  ledger.fund(address, '142', { id: seal.address, amount: 5n })
  await expect(prepare('0.00000001', undefined, seal.address)).rejects.toThrow(/^You need 142\.0\d+ CKB more/)
  ledger.fund(address, '200')
  await expect(prepare('201')).rejects.toMatchObject({ key: 'send_amount_invalid' })
  // 150 of 200 CKB would leave less than 50, too little for a cell of change.
  await expect(prepare('150')).rejects.toThrow('At least 61 CKB must be left over. Send less, or everything.')
  // Here the recipient's side is too small: a cell with this kind of lock takes at least 61 CKB.
  await expect(prepare('60.9')).rejects.toMatchObject({ info: { 0: '61 CKB' } })
  await expect(prepare('1', undefined, seal.address)).rejects.toMatchObject({ key: 'send_amount_invalid' })
  await expect(prepare('100', address.slice(0, -1))).rejects.toThrow('InvalidAddress')
})

it('burns neither coins nor tokens that a node keeps quiet about', async () => {
  const { app, address } = await createAccount()
  const prepare = () => preparePayment({ ...app, to: createFriend(), amount: '100' })
  const rich = ledger.fund(address, '9000')
  // The cell was funded with 9000 CKB but is now told as 20,000,000,000 units, which is 200. What
  // inputs hold beyond the outputs goes to the fee, so believing this would burn 8800 CKB.
  rich.cellOutput = { ...rich.cellOutput, capacity: `0x${(20_000_000_000).toString(16)}` }
  await expect(prepare()).rejects.toMatchObject({ key: 'feedback_failed_to_get_utxos' })
  // Takes the first cell out of play, so that the second refusal can only come from the token
  // cell.
  rich.spentBy = `0x${'12'.repeat(32)}`
  const sealed = ledger.fund(address, '200', { id: seal.address, amount: 900n })
  // Without type and data the cell looks like 200 plain CKB. Spending it as such would destroy the
  // 900 units of the token.
  Object.assign(sealed, { data: '0x', cellOutput: { ...sealed.cellOutput, type: undefined } })
  await expect(prepare()).rejects.toMatchObject({ key: 'feedback_failed_to_get_utxos' })
})

it('gives a payment up once another one has its cell', async () => {
  const { app, address } = await createAccount()
  const cell = ledger.fund(address, '500')
  ledger.fund(address, '200')
  chain.loseSending({ times: Infinity })
  // The 200 CKB cell can't cover this alone, so the payment depends on the 500 CKB cell that is
  // taken away below.
  await pay(app, { to: createFriend(), amount: '300' })
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  cell.spentBy = `0x${'12'.repeat(32)}`
  // Only the date is faked. Real timers keep running, as the awaited calls may need them.
  vi.useFakeTimers({ toFake: ['Date'] })
  // The second look comes six minutes (360,000 ms) after the first one that finds the cell spent,
  // and by then the payment is given up.
  for (const _look of [1, 2]) {
    await look(app)
    vi.setSystemTime(Date.now() + 360_000)
  }
  vi.useRealTimers()
  expect(await readStates(app)).toEqual([Dropped])
})

it('leaves cells alone that hold something else, and finds coins among hundreds of cells', async () => {
  const { app, address } = await createAccount()
  // A cell with data but no type may mean something to somebody, so its 1000 CKB must not be spent
  // as coins.
  ledger.fund(address, '1000').data = '0x01'
  for (let count = 0; count < 510; count += 1) ledger.fund(address, '61')
  const to = createFriend()
  await pay(app, { to, amount: ledger.readBalance({ address }), isMaxSend: true })
  // 510 cells of 61 CKB make 31,110, and the fee has to stay below half a hundredth. Had the cell
  // with data been spent as well, it would be 1000 more; had some cells been missed, it would be
  // less.
  expect(Number(listPaid(to)[0])).toBeCloseTo(510 * 61, 2)
})

it('lets coins go along with a token where too few are left for a cell', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '142', { id: seal.address, amount: 7n })
  ledger.fund(address, '61')
  const to = createFriend()
  // Both cells hold 203 CKB together. After 142 for the recipient's token cell and the fee,
  // slightly less than 61 is left, which can't form a cell, so it goes to the recipient too and
  // must be shown.
  const { amounts } = await pay(app, { to, amount: '0.00000007', tokenAddress: seal.address })
  expect(amounts[1]).toMatch(/^202\.9999\d+ CKB$/)
  expect(`7 in ${amounts[1]}`).toBe(`${listPaid(to)[0]} CKB`)
})

it('explains addresses that can’t be paid, and amounts that are too small for longer locks', async () => {
  const { app, address: own } = await createAccount()
  const { OMNILOCK } = predefined.LINA.SCRIPTS
  // A cell has to pay for its own bytes, one CKB each: 8 for the capacity, 33 for the lock's code
  // hash and hash type, and the args. With 22 bytes of args that makes 63 CKB, against 61 for the
  // usual 20.
  const long = encodeToAddress(createLock(OMNILOCK.CODE_HASH, 22), { config: predefined.LINA })
  const { serviceAccountProfile, serviceValidator } = app.backgroundApi
  const check = async (address: string) => {
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  const texts = {
    [long]: 'valid',
    // The examples of the format's own text.
    ckb1qzda0cr08m85hc8jlnfp3zer7xulejywt49kt2rr0vthywaa50xwsqdnnw7qkdnnclfkg59uzn8umtfd2kwxceqxwquc4:
      'valid',
    ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5v: 'valid',
    ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5w: 'Invalid address for this network',
    ckt1qyqvsv5240xeh85wvnau2eky8pwrhh4jr8ts8vyj37: 'This address belongs to another network',
  }
  // Each address is checked at once and put beside its result, so a failure names the address that
  // was judged wrongly.
  expect(
    Object.fromEntries(await Promise.all(Object.keys(texts).map(async (text) => [text, await check(text)]))),
  ).toEqual(texts)
  // 62.9 CKB lies between the two minimums: enough for a friend's short lock, too little for the
  // long one.
  const send = { ...app.account, tokenBalance: '500', isNative: true, amount: '62.9' }
  await serviceValidator.validateSendAmount({ ...send, to: createFriend() })
  await expect(serviceValidator.validateSendAmount({ ...send, to: long })).rejects.toMatchObject({
    info: { 0: '63 CKB' },
  })
  ledger.fund(own, '500')
  const { sends } = await pay(app, { to: long, amount: '63' })
  expect(sends).toMatchObject([{ amount: '63', symbol: 'CKB', to: long }])
})
