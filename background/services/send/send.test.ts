/*
 * Sends payments from a test wallet to a local Anvil node and checks above all that money moves
 * once, whatever goes wrong on the way. Calls to the server pass through chain.carry, which a test
 * replaces to lose, forge or count answers, while chain.mine decides when something gets into a
 * block. Most checks then compare three things: the entries of the local history, what the journal
 * says of a payment, and the balance on the chain. The chain is started once and shared, whereas
 * each test creates its own app set.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  formatEther,
  JsonRpcProvider,
  parseEther,
  parseUnits,
  toQuantity,
  Transaction,
  verifyMessage,
  Wallet,
} from 'ethers'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import type { Reply } from '@platform/ports/requests'
import { settingsLastActivityAtom } from '@background/states/atoms'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { ESendingState } from '@shared/enums/sendingState'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { appResetState } from '@shared/storage/appResetState'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { findSame } from '../../testing/findSame'
import { preparePayment } from '../../testing/preparePayment'
import {
  createSendTestSet,
  networkId,
  prepareEvmPayment,
  startSendTestChain,
} from '../../testing/createSendTestSet'

const { Pending, Confirmed } = EDecodedTxStatus
/**
 * Assigned in beforeAll, so only code that runs inside a hook or a test may read it. The tables of
 * it.each are built before that.
 */
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The reset drops what the last test left, its recorded calls included; a server left silent would
// otherwise spoil the next test. `void` keeps the hook from returning the mock, because Vitest
// takes a function returned by beforeEach for a cleanup and would call it.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

type App = Awaited<ReturnType<typeof createSendTestSet>>

/**
 * With this error the sender can't know whether the payment arrived, unlike with a refusal, which
 * comes as a reply with a code.
 */
const lost = new RequestError({ kind: 'network', message: 'The connection broke off' })
/**
 * The HTTP status is 200 also for a refusal, which lies in `code` of the body: here 0 stands for
 * an answer with data, 400 and 502 for errors.
 */
const replyWith = (envelope: object): Reply => ({
  url: '',
  status: 200,
  headers: {},
  body: new TextEncoder().encode(JSON.stringify(envelope)),
})
/**
 * Says nothing about the payment. That differs from knowsNothing below, which claims that there is
 * no such transaction.
 */
const nodeIsSilent = replyWith({ code: 502, message: 'The node is silent' })
/** A machine that is behind: it has no such transaction. */
const knowsNothing = replyWith({ code: 0, data: { data: [{ success: true, data: null }] } })

/** Lets something else happen to payments on their way to the server. Gives how many there were. */
const carryPayments = (carry: (answer: () => Promise<Reply>) => Promise<Reply>) => {
  // A mock, so that a test can count the sends. It sees 'send-transaction' alone, and only until a
  // test gives chain.carry another implementation.
  const payments = vi.fn(carry)
  chain.carry.mockImplementation(({ call, answer }) =>
    call === 'send-transaction' ? payments(answer) : answer(),
  )
  return payments
}

const newAddress = () => Wallet.createRandom().address
/**
 * formatEther writes whole coins with a decimal, as in '1.0', so the balances expected in the
 * tests are texts of that form.
 */
const readBalance = async (address: string) => formatEther(await chain.node.getBalance(address))
/** What the account itself sent. */
const readSent = async ({ backgroundApi, account, address }: Omit<App, 'startApp'>) => {
  const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  return txs
    .map(({ decodedTx }) => decodedTx)
    .filter(({ signer }) => signer.toLowerCase() === address.toLowerCase())
}
/** As the history does it when it is looked at. */
const look = ({ backgroundApi, account }: Pick<App, 'backgroundApi' | 'account'>) =>
  backgroundApi.serviceHistory.fetchAccountHistory(account)
const findOutcome = ({ backgroundApi, address }: Omit<App, 'startApp'>, txId: string) =>
  backgroundApi.serviceJournal.getTxOutcome({ networkId, accountAddress: address, txId })
/** One entry, confirmed, and the recipient was paid once. */
const expectPaidOnce = async (app: Omit<App, 'startApp'>, to: string, amount = '1.0') => {
  // The block comes first and then the look at the history, which turns Pending into Confirmed.
  // readSent reads only what is stored locally and would still show the old status.
  await chain.mine()
  await app.backgroundApi.serviceHistory.fetchAccountHistory(app.account)
  // Comparing the whole list also rules out a second entry. The balance proves the same on the
  // chain, so `to` has to be an address that got nothing else.
  expect((await readSent(app)).map(({ status }) => status)).toEqual([Confirmed])
  expect(await readBalance(to)).toBe(amount)
}

it('keeps each payment as it was signed, and counts on from those that are pending', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account, address } = app
  const [friend, other] = [newAddress(), newAddress()]
  const first = await prepareEvmPayment({ ...app, to: friend, amount: '1.5' })
  const [result] = await backgroundApi.serviceSend.batchSignAndSendTransaction(first)
  // Parsed from the raw signed bytes, so the check doesn't rest on what the wallet says about
  // them.
  const signed = Transaction.from(result?.signedTx.rawTx)
  expect(signed).toMatchObject({ to: friend, value: parseEther('1.5'), nonce: 0, from: address })

  const [entry] = await readSent(app)
  // While a payment is pending, its entry shows the most that it can cost: the fee cap per gas
  // times the gas limit. The price really paid is known only from the block.
  const fee = (signed.maxFeePerGas ?? 0n) * signed.gasLimit
  expect(entry).toMatchObject({
    txid: signed.hash,
    status: Pending,
    nonce: 0,
    totalFeeInNative: formatEther(fee),
    actions: [{ assetTransfer: { sends: [{ to: friend, amount: '1.5' }] } }],
  })

  const second = await prepareEvmPayment({ ...app, to: other, amount: '0.25' })
  // The first payment isn't mined yet, so a count of mined transactions would still give 0 here.
  // The 1 comes from counting on from the pending one.
  expect(second.unsignedTxs[0]?.nonce).toBe(1)
  await backgroundApi.serviceSend.batchSignAndSendTransaction(second)

  // Somebody else's transaction has a nonce, too. It pays best, and this block has room for one.
  const { node } = chain
  const payer = Wallet.createRandom(node)
  // The payer is a new address without coins. A plain transfer needs 21,000 gas, so a block with
  // that limit has room for exactly one.
  await node.send('anvil_setBalance', [payer.address, toQuantity(parseEther('1'))])
  await node.send('evm_setBlockGasLimit', [toQuantity(21_000)])
  const price = parseUnits('100', 'gwei')
  const fees = { gasLimit: 21_000, maxFeePerGas: price, maxPriorityFeePerGas: price }
  // It comes from somebody else but also has nonce 0, like the wallet's first payment. Its
  // confirmation must not be taken for that of the own nonce 0.
  await payer.sendTransaction({ to: address, value: 5, nonce: 0, ...fees })
  await chain.mine()
  await backgroundApi.serviceHistory.fetchAccountHistory(account)
  // The 100 coins from the start plus 5 wei: neither of the own payments has been mined yet.
  expect(await readBalance(address)).toBe('100.000000000000000005')
  // The pending payments still hold 0 and 1, although a transaction with nonce 0 shows up in the
  // account's history.
  expect(await backgroundApi.serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(2)

  // Makes room for both payments. The node is shared, so without this the tests that follow would
  // also get blocks with room for one transfer.
  await node.send('evm_setBlockGasLimit', [toQuantity(30_000_000)])
  await chain.mine()
  await backgroundApi.serviceHistory.fetchAccountHistory(account)
  // The newest stands first, so nonce 1 comes before nonce 0.
  expect((await readSent(app)).map(({ nonce, status }) => [nonce, status])).toEqual([
    [1, Confirmed],
    [0, Confirmed],
  ])
  expect([await readBalance(friend), await readBalance(other)]).toEqual(['1.5', '0.25'])
})

it.each<[string, number, (answer: () => Promise<Reply>, attempt: number) => Promise<Reply>]>([
  [
    'its answer gets lost, and another machine of the network is behind',
    1,
    async (answer) => {
      // Waiting for the answer first lets the node take the payment before the connection breaks.
      // The wallet then sees an error for something that is out.
      await answer()
      throw lost
    },
  ],
  [
    'it gets lost itself at first',
    2,
    async (answer, attempt) => {
      // The mock records a call before it runs it, so the first attempt has number 1. Nothing
      // reaches the node in that one, hence the 2 attempts expected in this case.
      if (attempt === 1) throw lost
      return answer()
    },
  ],
  [
    'a server on its way sends it twice, and only the second answer comes back',
    1,
    async (answer) => {
      // The payment itself has arrived, and 'nonce too low' is about a second copy of it. Taken
      // for a refusal, it would lead to another payment.
      await answer()
      return replyWith({ code: 400, message: 'nonce too low' })
    },
  ],
])('pays once when %s', async (_case, attempts, carry) => {
  const app = await createSendTestSet(chain)
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  // The callback names `payments` while that is still being made. It runs only when a payment goes
  // out, and by then the constant is set.
  const payments = carryPayments((answer) => carry(answer, payments.mock.calls.length))
  // Kept before it is replaced, so that payments are still counted beneath the new layer.
  const carryOthers = chain.carry.getMockImplementation()
  let isBehind = true
  chain.carry.mockImplementation(async (request) =>
    isBehind && request.call === 'wallet' ? knowsNothing : (carryOthers ?? request.answer)(request),
  )
  const send = () => app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  const [first] = await send()
  // Neither taken nor refused for certain. The entry therefore stays pending and keeps its nonce,
  // and pressing confirm again finds it.
  expect(first?.isUnanswered).toBe(true)
  expect(await readSent(app)).toMatchObject([{ status: Pending, nonce: 0 }])
  const [again] = await send()
  // The same id means that the same signed transaction came back, and not a second one with nonce
  // 1.
  expect(again?.signedTx.txid).toBe(first?.signedTx.txid)
  isBehind = false
  await look(app)
  // Covers both confirms and the look: 1 where the node got it at once, 2 where the first attempt
  // never arrived.
  expect(payments).toHaveBeenCalledTimes(attempts)
  await expectPaidOnce(app, to)
})

it('sends again what the network has dropped', async () => {
  const app = await createSendTestSet(chain)
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  const [sent] = await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  // Takes the payment out of the node's pool, as if it had never come, while the wallet still
  // holds it as sent.
  await chain.node.send('anvil_dropTransaction', [sent?.signedTx.txid])
  // This look has to notice the loss and send the same transaction again, or the next block would
  // be empty and the recipient's balance 0.
  await look(app)
  await expectPaidOnce(app, to)
})

it.each([
  { name: 'confirm is pressed again', isSamePage: true },
  { name: 'the payment is entered anew', isSamePage: false },
  { name: 'it is entered anew while nobody can tell of the first', isSamePage: false, isSilent: true },
])('pays once when one machine refuses what another one has taken, and $name', async (scene) => {
  const { isSamePage, isSilent } = scene
  const app = await createSendTestSet(chain)
  const to = newAddress()
  // Each call prepares afresh, which is what entering the payment anew means. The case with the
  // same page reuses the object of the first call.
  const prepare = () => prepareEvmPayment({ ...app, to, amount: '1' })
  const first = await prepare()
  const { serviceSend } = app.backgroundApi
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call !== 'send-transaction') return call === 'wallet' ? knowsNothing : answer()
    // The node takes the payment before the reply denies it. 'transaction underpriced' sounds
    // final, yet a second payment would be one too many.
    await answer()
    return replyWith({ code: 400, message: 'transaction underpriced' })
  })
  await expect(serviceSend.batchSignAndSendTransaction(first)).rejects.toThrow(/fee is too low/)
  // The payment is in a block by now, but since the lookups fall silent the wallet can't learn of
  // it, and the entry below is still Pending.
  if (isSilent) await chain.mine()
  chain.carry.mockImplementation(async ({ call, answer }) =>
    isSilent && call === 'wallet' ? nodeIsSilent : answer(),
  )
  await serviceSend.batchSignAndSendTransaction(isSamePage ? first : await prepare())
  chain.carry.mockImplementation(({ answer }) => answer())
  // One entry with nonce 0. A payment signed anew would stand here as well, with nonce 1, and
  // would pay the recipient twice.
  expect(await readSent(app)).toMatchObject([{ status: Pending, nonce: 0 }])
  await expectPaidOnce(app, to)
})

it.each([
  ['can go out after it', true],
  ['raise the network fee to replace it', undefined],
])('advises whoever is refused for a waiting payment: %s', async (advice, hasNextNonce) => {
  const app = await createSendTestSet(chain)
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  for (const unsignedTx of payment.unsignedTxs) {
    expect(unsignedTx.hasNextNonce).toBe(true)
    // True says that the wallet took the next free nonce, undefined stands for a nonce that was
    // chosen. The node's refusal is the same in both cases, so the advice rests on this mark
    // alone.
    Object.assign(unsignedTx, { hasNextNonce })
  }
  carryPayments(async () => replyWith({ code: 400, message: 'replacement transaction underpriced' }))
  await expect(app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow(advice)
})

it.each([
  { name: 'nobody can tell', isTold: false, status: EDecodedTxStatus.Dropped },
  { name: 'the chain tells', isTold: true, status: EDecodedTxStatus.Confirmed },
])(
  'asks before it pays again what a node refused and another one took: $name',
  async ({ isTold, status }) => {
    const app = await createSendTestSet(chain)
    const { account, backgroundApi } = app
    const { serviceJournal, serviceSend } = backgroundApi
    const to = newAddress()
    const pay = { ...app, to, amount: '1' }
    // Hides the imported helper of the same name within this test. It prepares a payment without
    // sending it and asks the journal for an earlier one like it. No uuids are given, so the
    // transfer itself has to match.
    const findSame = async (amount = pay.amount) => {
      const { unsignedTxs } = await prepareEvmPayment({ ...pay, amount })
      const decodedTxs = await Promise.all(
        unsignedTxs.map((unsignedTx) => serviceSend.buildDecodedTx({ ...account, unsignedTx })),
      )
      return serviceJournal.findSameTransfer({ ...account, decodedTxs, uuids: [] })
    }
    // The lookups from which the wallet could learn what became of a payment. If they are lost, it
    // has only its own records to go by.
    const silentCalls = isTold ? [] : ['detail', 'list']
    let isTaken = false
    chain.carry.mockImplementation(async ({ call, answer }) => {
      if (silentCalls.includes(call)) throw lost
      if (call !== 'send-transaction') return call === 'wallet' ? knowsNothing : answer()
      // Decides whether the node gets the payment before it is denied. The refusal reads the same
      // both times, so the wallet can't tell the two apart by the answer.
      if (isTaken) await answer()
      return replyWith({ code: 400, message: 'insufficient funds for gas * price + value' })
    })
    const send = async (amount = pay.amount) =>
      serviceSend.batchSignAndSendTransaction(await prepareEvmPayment({ ...pay, amount }))
    await expect(send()).rejects.toThrow()
    // The node really got nothing the first time, and a refusal alone is no reason to ask.
    expect(await findSame()).toBeUndefined()
    isTaken = true
    await expect(send()).rejects.toThrow()
    // Nonce 0 is now used on the chain, so the refused payment may be the one that used it.
    await chain.mine()
    const tell = vi.spyOn(backgroundApi.serviceApp, 'showToast')
    // Who was told that the balance doesn't cover it sends less.
    for (const amount of ['1', '0.5']) {
      // Found for the same amount and for a smaller one, since 0.5 may be another try at the
      // refused 1. Where nobody can tell, its status is Dropped; where the chain tells, Confirmed.
      expect(await findSame(amount)).toMatchObject({
        decodedTx: { nonce: 0, status },
      })
    }
    // Payments are no longer denied. The lookups stay lost in the case where nobody can tell.
    chain.carry.mockImplementation(async ({ call, answer }) => {
      if (silentCalls.includes(call)) throw lost
      return call === 'wallet' ? knowsNothing : answer()
    })
    // Goes straight to the service and so stands for a user who was asked and wants to pay
    // nevertheless.
    await send('0.5')
    // Who has answered isn't asked with each payment that follows, but for the very same.
    expect(await findSame('0.3')).toBeUndefined()
    // The refused payment was 1 as well, so this exact amount is still asked about after 0.5 has
    // gone out.
    expect(await findSame()).toMatchObject({ decodedTx: { nonce: 0 } })
    await send()
    expect(await findSame('0.3')).toBeUndefined()
    // Told once where the chain knows of the payment, however many sends and lookups follow, and
    // not at all where nobody can tell.
    expect(tell).toHaveBeenCalledTimes(isTold ? 1 : 0)
  },
)

it('asks before it pays again coins that the server alone calls failed', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const pay = { to: newAddress(), amount: '1' }
  chain.carry.mockImplementation(async ({ call, answer }) => {
    const reply = await answer()
    if (!['detail', 'list'].includes(call)) return reply
    const text = new TextDecoder().decode(reply.body)
    // Changes the status inside the text of the true answer, so the server reports a failure for a
    // payment that succeeded on the chain.
    return { ...reply, body: new TextEncoder().encode(text.replaceAll('"status":"1"', '"status":"0"')) }
  })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(await prepareEvmPayment({ ...app, ...pay }))
  await chain.mine()
  await look(app)
  expect(await readSent(app)).toMatchObject([{ status: EDecodedTxStatus.Failed }])
  // The stored entry says Failed, yet this gives Confirmed, so it doesn't rest on the server's
  // word. Going by the entry would let the coins go out a second time without a question.
  expect(await findSame(app, pay)).toMatchObject({ decodedTx: { status: Confirmed } })
})

it('looks whether a payment has gone through before it calls it on its way', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const pay = { to: newAddress(), amount: '1' }
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(await prepareEvmPayment({ ...app, ...pay }))
  expect(await findSame(app, pay)).toMatchObject({ decodedTx: { status: Pending } })
  await chain.mine()
  // Nobody has looked at the history since the block, so the search itself has to find out that
  // the payment is confirmed.
  expect(await findSame(app, pay)).toMatchObject({ decodedTx: { status: Confirmed } })
})

it('asks about one value also at another price, and about no other amount of coins', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '2.01' })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  // With isPriced, 2.01 and 2.02 can be one value converted at two prices, so they count as the
  // same. Without it, another number of coins is another payment.
  expect(await findSame(app, { to, amount: '2.02' }, { isPriced: true })).toBeDefined()
  expect(await findSame(app, { to, amount: '2.02' })).toBeUndefined()
})

it('asks nothing about what has failed in its block', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const pay = { to: newAddress(), amount: '1' }
  // Prepared before the address gets its code, so the preparation still sees a plain address. The
  // transfer then fails in its block.
  const payment = await prepareEvmPayment({ ...app, ...pay })
  // A contract that takes no coins.
  await chain.node.send('anvil_setCode', [pay.to, '0x60006000fd'])
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  await chain.mine()
  await look(app)
  // The address could take coins again from here on, so the undefined below comes from the failed
  // entry and not from the state of the recipient.
  await chain.node.send('anvil_setCode', [pay.to, '0x'])
  expect(await readSent(app)).toMatchObject([{ status: EDecodedTxStatus.Failed }])
  expect(await findSame(app, pay)).toBeUndefined()
})

it('asks before it pays again what was cleared while it waited, until the chain has told of it', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const { serviceSend, serviceSetting } = app.backgroundApi
  const pay = { to: newAddress(), amount: '1' }
  await serviceSend.batchSignAndSendTransaction(await prepareEvmPayment({ ...app, ...pay }))
  // Clears the wallet's list and not the network: the node still has the payment and can put it
  // into a block.
  await serviceSetting.clearPendingTransaction()
  expect(await readSent(app)).toEqual([])
  // The history is empty, but the payment is still remembered. It counts as Dropped, because
  // nothing has told yet what became of it.
  expect(await findSame(app, pay)).toMatchObject({ decodedTx: { status: EDecodedTxStatus.Dropped } })
  await chain.mine()
  await look(app)
  // The look has brought word of the block, so there is no doubt left to ask about.
  expect(await findSame(app, pay)).toBeUndefined()
})

it('tells of a network that takes a payment again and again, and never has it', async () => {
  const app = await createSendTestSet(chain)
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  carryPayments(async (answer) => {
    const reply = await answer()
    // The 'pending' block lists what the node would mine next. Dropping that after the answer
    // makes a network which says yes and then has nothing.
    const { transactions } = await chain.node.send('eth_getBlockByNumber', ['pending', false])
    for (const txid of transactions) await chain.node.send('anvil_dropTransaction', [txid])
    return reply
  })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  const readSending = async () => {
    await look(app)
    const [tx] = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
    return tx?.sending
  }
  // A payment that is missing a moment after it was sent isn't called lost yet, so `sending` stays
  // empty.
  expect(await readSending()).toBeUndefined()
  // Nor does a machine that is silent, beside one that is behind, prove that it was dropped.
  const carryAll = chain.carry.getMockImplementation()
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call === 'send-transaction') throw lost
    return call === 'wallet' ? knowsNothing : answer()
  })
  expect(await readSending()).toBeUndefined()
  // Back to the network that accepts and drops, so that the verdict below rests on that and not on
  // broken connections.
  chain.carry.mockImplementation(carryAll ?? (({ answer }) => answer()))
  // Moves the clock alone; timers and requests to the node go on as usual. Six minutes later the
  // same loss counts as Lost.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ minute: 6 }) })
  expect(await readSending()).toBe(ESendingState.Lost)
  // No hook in this file restores the clock, so a test that changes it has to put it back.
  vi.useRealTimers()
})

it('sends nothing by itself that the network has not had for a day, also after a restart', async () => {
  const app = await createSendTestSet(chain)
  const { account, address } = app
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  let isDown = true
  // While the line is down, `answer` isn't called at all, so the node never gets the payment. The
  // wallet has signed it and keeps it.
  const payments = carryPayments((answer) => (isDown ? Promise.reject(lost) : answer()))
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  isDown = false
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ day: 2 }) })
  // A second background that knows the payment only from what was stored. The clock was moved
  // before, so from its start the payment is two days old.
  const restarted = { account, address, backgroundApi: await app.startApp() }
  await look(restarted)
  // The one call is the failed try from before the restart. The look sends nothing, but it doesn't
  // give the payment up either: it is Asleep until somebody asks for it.
  expect(payments).toHaveBeenCalledOnce()
  const { serviceHistory, serviceJournal } = restarted.backgroundApi
  const [waiting] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  expect(waiting?.sending).toBe(ESendingState.Asleep)
  // Sends what was kept instead of signing anew, so the recipient gets 1 coin and the history
  // still has one entry.
  await serviceJournal.sendAgain({ ...account, historyId: waiting?.id ?? '' })
  await expectPaidOnce(restarted, to)
  vi.useRealTimers()
})

it('takes the next place also when a machine of the network does not know of the last block yet', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account, address } = app
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  // Fetched while the payment still waits, so its count of used nonces lacks that payment. Given
  // back after the block, it acts as a machine that lags behind.
  const behind = await backgroundApi.serviceAccountProfile.fetchAccountDetails({
    ...account,
    withNonce: true,
  })
  await chain.mine()
  await look(app)
  vi.spyOn(backgroundApi.serviceAccountProfile, 'fetchAccountDetails').mockResolvedValue(behind)
  chain.carry.mockResolvedValue(knowsNothing)
  // The lagging machine would lead to 0. The wallet's own confirmed payment has used that nonce,
  // so 1 comes next.
  expect(await backgroundApi.serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(1)
})

it('believes nothing of an allowance while a node lacks what was sent to the token', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account, address: owner } = app
  const token = newAddress()
  // Puts code at the address so that it can be asked like a token. It reports an allowance of 0.
  await chain.node.send('anvil_setCode', [token, '0x60206000f3'])
  const approval = { ...account, tokenAddress: token, owner, spender: newAddress() }
  const ask = () => backgroundApi.serviceApproval.fetchAllowance(approval)
  expect(await ask()).toBe('0')
  // A plain payment to the token's address is enough: whatever was sent there may have changed the
  // allowance.
  const payment = await prepareEvmPayment({ ...app, to: token, amount: '1' })
  await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  // Until the node has that payment, its 0 may be out of date, so the wallet throws instead of
  // passing it on.
  await expect(ask()).rejects.toThrow('behind')
  await chain.mine()
  await look(app)
  expect(await ask()).toBe('0')
  // With its count back at 0, the node seems to lack a payment that the wallet has seen confirmed.
  // Its answer is turned down again, although nothing is pending.
  await chain.node.send('anvil_setNonce', [owner, '0x0'])
  await chain.mine()
  await expect(ask()).rejects.toThrow('behind')
})

it('takes the next place when another device has used one, and overtakes nothing that waits', async () => {
  // The test holds the key itself, so it can sign outside the wallet as a second device with the
  // same account would.
  const key = Wallet.createRandom()
  const { startApp: _startApp, ...app } = await createSendTestSet({ ...chain, key })
  const { backgroundApi, account, address } = app
  const { serviceSend } = backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  const sendElsewhere = (nonce: number) =>
    key.connect(chain.node).sendTransaction({ to: address, nonce, gasLimit: 21_000, gasPrice: 0x2000000000 })
  await sendElsewhere(0)
  await chain.mine()
  // Nonce 0 is now in a block and 1 is waiting, both from elsewhere. The payment above was
  // prepared earlier with 0, which can't be used any more.
  await sendElsewhere(1)
  await expect(serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow(/another device/)
  // The refusal leaves neither an entry nor something to ask about, so the next try isn't held up
  // by it.
  expect(await readSent(app)).toEqual([])
  expect(await findSame(app, { to, amount: '1' })).toBeUndefined()

  const nonce = await serviceSend.getNextNonce({ ...account, accountAddress: address })
  // Beyond the mined 0 and also beyond the waiting 1. Taking 1 would compete with what the other
  // device has sent.
  expect(nonce).toBe(2)
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({ ...payment, nonceInfo: { nonce } })
  await serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  await chain.mine()
  expect(await readBalance(to)).toBe('1.0')
})

it('lets a payment overtake another one only if the user has chosen its nonce', async () => {
  const app = await createSendTestSet(chain)
  const { account, backgroundApi } = app
  const { serviceSend } = backgroundApi
  const [friend, other] = [newAddress(), newAddress()]
  const prepare = async (to: string, feeLevel: number) =>
    (await preparePayment({ backgroundApi, account, to, amount: '1', feeLevel })).send
  // Both take the same nonce, since neither has gone out yet.
  const [first, second] = [await prepare(friend, 0), await prepare(other, 2)]
  for (const { unsignedTxs } of [first, second]) expect(unsignedTxs).toMatchObject([{ nonce: 0 }])
  await serviceSend.batchSignAndSendTransaction(first)
  // The second one pays more and could replace the first at the node, as it does further down. So
  // it is the wallet that refuses here, because nobody has chosen the nonce.
  await expect(serviceSend.batchSignAndSendTransaction(second)).rejects.toThrow(/another device/)
  expect(await readSent(app)).toMatchObject([{ status: Pending }])

  // Nonce 0 once more, but now set by hand, and that counts as leave to overtake the payment that
  // waits.
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({ ...second, nonceInfo: { nonce: 0 } })
  await serviceSend.batchSignAndSendTransaction({ ...second, unsignedTxs })
  await chain.mine()
  // A nonce can be used by one transaction only, so the first recipient ends with nothing.
  expect([await readBalance(friend), await readBalance(other)]).toEqual(['0.0', '1.0'])

  // A site may choose one, too.
  const askFromSite = async (nonce?: string) => {
    const encodedTx = { from: app.address, to: friend, value: '0x1', nonce }
    return (await serviceSend.prepareSendConfirmUnsignedTx({ ...account, encodedTx })).hasNextNonce
  }
  // Without a nonce the wallet takes the next one and marks it so. The site's '0x7' is kept, and
  // the mark stays away.
  expect([await askFromSite(), await askFromSite('0x7')]).toEqual([true, undefined])
  // The server of an earn provider may not: it could replace what is waiting.
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool' }
  const encodedTx = { from: app.address, to: friend, value: '0x1', data: '0x12345678', nonce: 7 }
  const order = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, encodedTx, stakingInfo })
  // The 7 from the server is overwritten: with stakingInfo and no prevNonce the preparation treats
  // a nonce as foreign. Nonce 0 was used above, so the order gets 1.
  expect(order).toMatchObject({ nonce: 1, hasNextNonce: true })
})

it('knows which account would take a payment along that the network lacks', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const check = (accountId = account.accountId) =>
    backgroundApi.serviceAccount.checkHasUnsentPayment({ accountId })
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  // No attempt reaches the node, so the signed payment exists in this wallet alone.
  carryPayments(() => Promise.reject(lost))
  await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  expect([await check(), await check('another')]).toEqual([true, false])
  chain.carry.mockImplementation(({ answer }) => answer())
  await look(app)
  // The payment has to go out and then be seen at the network before it stops counting as unsent;
  // two looks leave room for both.
  await look(app)
  expect(await check()).toBe(false)
})

it('says by what a payment was replaced that a wallet elsewhere made again', async () => {
  const { startApp: _startApp, ...app } = await createSendTestSet(chain)
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  // Lets the node send for this address without its key, so the replacement comes about without
  // the wallet.
  await chain.node.send('anvil_impersonateAccount', [app.address])
  const value = toQuantity(parseEther('1'))
  // Has to beat the price of the waiting payment, or the node would keep that one at nonce 0.
  const gasPrice = toQuantity(parseUnits('500', 'gwei'))
  // Recipient, value and nonce are those of the wallet's payment, and 0x5208 is the 21,000 gas of
  // a plain transfer. It is the same payment under another id.
  const other = { from: app.address, to, value, nonce: '0x0', gas: '0x5208', gasPrice }
  const txid: unknown = await chain.node.send('eth_sendTransaction', [other])
  await chain.mine()
  await look(app)
  const txs = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  // The wallet's own transaction ends as Dropped, which alone would look unpaid. `replacedBy`
  // leads to the one that did pay, and isSamePayment says that the recipient has the money.
  expect(txs.find(({ replacedBy }) => replacedBy)).toMatchObject({
    decodedTx: { status: 'Dropped' },
    replacedBy: { txid, isSamePayment: true },
  })
  expect(await findSame(app, { to, amount: '1' })).toMatchObject({ replacedBy: { txid } })
  const own = txs.find(({ replacedBy }) => replacedBy)?.decodedTx.txid ?? ''
  // Asked by the id that was dropped, the journal answers for the payment as a whole: it
  // succeeded, under the id from the chain.
  expect(await findOutcome(app, own)).toEqual({ state: 'succeeded', txId: txid })
})

it("pays once through the user's own node, also when the server can't record it", async () => {
  const app = await createSendTestSet(chain)
  const { serviceCustomRpc, serviceSend } = app.backgroundApi
  const customRpc = { networkId, rpc: chain.url, enabled: true, isCustomNetwork: false }
  await serviceCustomRpc.addCustomRpc({ customRpc })
  const to = newAddress()
  // The server gets nothing of the payment. Since the recipient is paid all the same, it went out
  // through the own node, and the server's failure may neither undo nor repeat it.
  const payments = carryPayments(async () => {
    throw lost
  })
  await serviceSend.batchSignAndSendTransaction(await prepareEvmPayment({ ...app, to, amount: '1' }))
  expect(payments).toHaveBeenCalledOnce()
  await expectPaidOnce(app, to)
})

it.each([
  { name: 'the deletion of its network', isReplaced: false },
  { name: 'a server that takes its network over', isReplaced: true },
])(
  'tells the server of a waiting payment only if it serves the network, after $name',
  async ({ isReplaced }) => {
    const stateDir = await mkdtemp(join(tmpdir(), 'custom-'))
    // A node of its own with another chain id. A block time of 3600 seconds means that nothing is
    // mined during the test unless it asks for it.
    const own = await startAnvil({ stateDir, chainId: 900, blockTime: 3600 })
    const node = new JsonRpcProvider(own.url, 900, { staticNetwork: true })
    const { startApp: _startApp, ...app } = await createSendTestSet({ node })
    // The same account as in the app set, but on the network that is added below.
    const account = { ...app.account, networkId: 'evm--900' }
    const { serviceCustomRpc, serviceJournal, serviceNetwork, serviceSend, simpleDb } = app.backgroundApi
    const input = { chainId: 900, networkName: 'Mine', symbol: 'M', blockExplorerUrl: '' }
    await serviceCustomRpc.upsertCustomNetwork({ ...input, rpcUrl: own.url })
    const send = async () =>
      serviceSend.batchSignAndSendTransaction(
        await prepareEvmPayment({ ...app, account, to: newAddress(), amount: '1' }),
      )
    await send()
    await node.send('evm_mine', [])
    // The wallet may learn of the block a little later, so the check is repeated until nothing
    // waits.
    await expect.poll(() => serviceCustomRpc.checkHasWaitingPayment(account)).toBe(false)
    const [sent] = await send()
    expect(await serviceCustomRpc.checkHasWaitingPayment(account)).toBe(true)
    // The node has lost the second payment, so whoever serves the network next would have to be
    // sent it again.
    await node.send('anvil_dropTransaction', [sent?.signedTx.txid])
    // Prepared while the network still exists, to be confirmed once it is gone.
    const late = await prepareEvmPayment({ ...app, account, to: newAddress(), amount: '1' })

    // The network's own data without the mark of a custom one, so that it can be stored again as
    // one that the server lists.
    const { isCustomNetwork: _isCustom, ...listed } = await serviceNetwork.getNetwork(account)
    if (isReplaced) {
      await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [{ ...listed, backendIndex: true }] })
    }
    const refusal = { key: 'custom_rpc_nobody_answers' }
    // As the deletion on another device arrives.
    const options = { skipSaveLocalSyncItem: true, replaceByServerNetwork: isReplaced }
    const deleteNetwork = () => serviceCustomRpc.deleteCustomNetwork({ ...account, ...options })
    if (isReplaced) await deleteNetwork()
    else {
      // A hardware device asks meanwhile.
      const sign = serviceSend.signTransaction.bind(serviceSend)
      // Signs first and deletes the network before the signature is handed back, so the send finds
      // no node between signing and sending. Only the next signature is affected.
      vi.spyOn(serviceSend, 'signTransaction').mockImplementationOnce(async (transaction) => {
        const signedTx = await sign(transaction)
        await deleteNetwork()
        return signedTx
      })
      await expect(serviceSend.batchSignAndSendTransaction(late)).rejects.toMatchObject(refusal)
    }
    const calls: string[] = []
    // Notes which calls reach the server from here on. Lookups find nothing, which gives the
    // wallet a reason to send the waiting payment again.
    chain.carry.mockImplementation(async ({ call, answer }) => {
      calls.push(call)
      return call === 'wallet' ? knowsNothing : answer()
    })
    const accounts = [{ networkId: account.networkId, accountAddress: app.address }]
    await serviceJournal.look({ accounts, toldTxs: [] })
    // The payment may go out after the look has returned, hence the waiting. The server lists the
    // network now, so it has to be sent what the old node lost.
    if (isReplaced) await vi.waitFor(() => expect(calls).toContain('send-transaction'))
    else {
      // What is signed now would go out unasked once there is a node again.
      await expect(serviceSend.batchSignAndSendTransaction(late)).rejects.toMatchObject(refusal)
      // Neither a payment nor a lookup: a server that doesn't serve the network hears nothing of
      // it.
      expect(calls).toEqual([])
    }
    // With a node again, it doesn't wait until somebody opens the history.
    const follow = vi.spyOn(serviceJournal, 'follow')
    await serviceCustomRpc.upsertCustomNetwork({ ...input, rpcUrl: own.url })
    expect(follow).toHaveBeenCalled()
    // The provider is closed before its node, and the node is stopped before the directory made
    // for its state is removed.
    node.destroy()
    await own.stop()
    await rm(stateDir, { recursive: true })
  },
)

it('pays once when confirm is pressed twice, and when it is pressed again later', async () => {
  const app = await createSendTestSet(chain)
  const { serviceSend } = app.backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  const payments = carryPayments((answer) => answer())
  const send = () => serviceSend.batchSignAndSendTransaction(payment)
  // Both calls start before either has ended. The second has to join the first, or it would sign
  // and send a payment of its own.
  const [first, second] = await Promise.all([send(), send()])
  expect(payments).toHaveBeenCalledOnce()
  expect(second).toEqual(first)
  await expectPaidOnce(app, to)
  // Pressing confirm after the block gives the old id as well. The check that follows would fail
  // on a second entry or a balance of '2.0'.
  expect((await send())[0]?.signedTx.txid).toBe(first[0]?.signedTx.txid)
  await expectPaidOnce(app, to)
})

it.each([
  ['right after a payment went out', true],
  ['right before', false],
])('pays once when the app stopped %s', async (_case, isOut) => {
  const app = await createSendTestSet(chain)
  const { account, address } = app
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  // Settles once the payment is on its way, which is the moment at which the app is taken to stop.
  const stopped = new Promise<void>((stop) => {
    carryPayments(async (answer) => {
      if (isOut) await answer()
      stop()
      // Never settles. A rejection would give the old app a chance to react and to record
      // something, which a stopped app doesn't have.
      return new Promise(() => undefined)
    })
  })
  void app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  await stopped

  chain.carry.mockImplementation(({ answer }) => answer())
  const restarted = { account, address, backgroundApi: await app.startApp() }
  // The entry was stored before the payment went out. Otherwise the new app would know nothing of
  // it here, and the next payment could take nonce 0 as well.
  expect(await readSent(restarted)).toMatchObject([{ status: Pending, nonce: 0 }])
  const { serviceSend } = restarted.backgroundApi
  expect(await serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(1)
  // Finds the payment that got out, or sends the one that didn't; both have to end in one payment.
  await look(restarted)
  await expectPaidOnce(restarted, to)
})

it('tells why the node refuses, keeps nothing of it, and sends the next try', async () => {
  const app = await createSendTestSet(chain)
  const { serviceSend } = app.backgroundApi
  const to = newAddress()
  // The account has 100 coins, so this leaves nothing for the fee. The 99 further down leave 1
  // coin for it.
  const payment = await prepareEvmPayment({ ...app, to, amount: '100' })
  await expect(serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow(/doesn’t cover/)
  expect(await readSent(app)).toEqual([])
  const next = await prepareEvmPayment({ ...app, to, amount: '99' })
  // A refused payment gives its nonce back. With 1 here, the next payment would wait for a nonce 0
  // that nobody sends.
  expect(next.unsignedTxs[0]?.nonce).toBe(0)
  await serviceSend.batchSignAndSendTransaction(next)
  await expectPaidOnce(app, to, '99.0')
})

it.each([
  { name: 'another fee', isMaxSend: false },
  { name: 'another fee, which leaves less of a whole balance', isMaxSend: true },
])('signs once, whatever is pressed again with $name', async ({ isMaxSend }) => {
  const app = await createSendTestSet(chain)
  const { serviceSend } = app.backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  // Counts the signatures without replacing the method, so signing still works.
  const sign = vi.spyOn(serviceSend, 'signTransaction')
  const confirm = async ({ gasLimit, maxSendAmount }: { gasLimit: string; maxSendAmount: string }) => {
    // A copy, because the gas limit is written into it below and the prepared payment has to stay
    // the same for the next press.
    const feeInfos = structuredClone(payment.feeInfos)
    for (const { feeInfo } of feeInfos) Object.assign(feeInfo.gasEIP1559 ?? {}, { gasLimit })
    const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
      ...app.account,
      unsignedTxs: structuredClone(payment.unsignedTxs),
      feeInfos,
      nativeAmountInfo: isMaxSend ? { maxSendAmount } : undefined,
    })
    const transferPayload = { isMaxSend }
    return serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs, feeInfos, transferPayload })
  }
  // The node takes the payment, but each call is answered with silence, so the wallet can't tell
  // whether it went out.
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call === 'send-transaction') await answer()
    return nodeIsSilent
  })
  const [first] = await confirm({ gasLimit: '21000', maxSendAmount: '99.9' })
  // Another gas limit, and with a whole balance another amount too, would make a different
  // transaction. It may not be signed while the first is in doubt.
  await confirm({ gasLimit: '21001', maxSendAmount: '99.8' })
  chain.carry.mockImplementation(({ answer }) => answer())
  // What counts is the first press: 99.9 arrives, not 99.8.
  await expectPaidOnce(app, to, isMaxSend ? '99.9' : '1.0')
  // Also after the block the third press gets the first id back, and the number of signatures is
  // still 1.
  const [last] = await confirm({ gasLimit: '21002', maxSendAmount: '99.7' })
  expect([last?.signedTx.txid, sign.mock.calls.length]).toEqual([first?.signedTx.txid, 1])
})

it('finds the cancellation whose answer got lost, and not the payment that it cancels', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceHistory, serviceSend } = backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  await serviceSend.batchSignAndSendTransaction(payment)
  const [pending] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  if (!pending) throw new Error('Nothing is pending')
  const replaceType = EReplaceTxType.Cancel
  // A replacement competes for the nonce of the pending payment, so it is built from that
  // payment's entry.
  const encodedTx = await serviceSend.buildReplaceEncodedTx({ ...pending, replaceType })
  const cancel = async (maxFeePerGas: string) => {
    const feeInfos = structuredClone(payment.feeInfos)
    for (const { feeInfo } of feeInfos) {
      Object.assign(feeInfo.gasEIP1559 ?? {}, { maxFeePerGas, maxPriorityFeePerGas: maxFeePerGas })
    }
    // The fixed uuid marks each try as the same step, so a later one can be matched with the one
    // whose answer got lost.
    const unsignedTxs = [
      { ...(await serviceSend.buildUnsignedTx({ ...account, encodedTx })), uuid: 'cancel' },
    ]
    await serviceSend.updateUnSignedTxBeforeSending({ ...account, unsignedTxs, feeInfos })
    const replaceTxInfo = { replaceHistoryId: pending.id, replaceType }
    return serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, feeInfos, replaceTxInfo })
  }
  // Pays less than the waiting payment, so the node refuses it. The dearer try below must still be
  // possible afterwards.
  await expect(cancel('0.000001')).rejects.toThrow(/fee is too low/)
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call === 'send-transaction') await answer()
    return nodeIsSilent
  })
  // This one reaches the node, but the silence leaves open whether it has replaced the payment.
  expect(await cancel('100')).toMatchObject([{ isUnanswered: true }])
  chain.carry.mockImplementation(({ answer }) => answer())
  const [found] = await cancel('99')
  // 100 gwei although 99 were asked for: the wallet gave back the cancellation that was already
  // out instead of signing another one.
  expect(found?.signedTx.encodedTx).toMatchObject({ maxFeePerGas: toQuantity(parseUnits('100', 'gwei')) })
  const cancellation = found?.signedTx.txid
  // Asked by the id of the payment, the journal names the cancellation, which now waits in its
  // place.
  expect(await findOutcome(app, pending.decodedTx.txid)).toEqual({ state: 'waiting', txId: cancellation })
  // No block has decided yet, so the payment is still found, with the mark that it is being
  // cancelled.
  expect(await findSame({ backgroundApi, account }, { to, amount: '1' })).toMatchObject({
    id: pending.id,
    isBeingCancelled: true,
  })
  // The one confirmed entry is the cancellation here, and the recipient got nothing.
  await expectPaidOnce(app, to, '0.0')
  expect(await findOutcome(app, pending.decodedTx.txid)).toEqual({ state: 'cancelled', txId: cancellation })
  // The cancellation has used the nonce, so the old payment can't arrive any more, and the same
  // one may go out without a question.
  expect(await findSame({ backgroundApi, account }, { to, amount: '1' })).toBeUndefined()
  expect(await findOutcome(app, 'of another device')).toBeUndefined()
})

it('cancels also what was sped up a moment ago, whichever of the two a page still shows', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceHistory, serviceSend } = backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  await serviceSend.batchSignAndSendTransaction(payment)
  const [shown] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  if (!shown) throw new Error('Nothing is pending')
  // `shown` is the entry of the first payment in each call, as on a page that wasn't refreshed
  // after the payment was sped up.
  const replace = async (replaceType: EReplaceTxType, price: string) => {
    const encodedTx = await serviceSend.buildReplaceEncodedTx({ ...shown, replaceType })
    const feeInfos = structuredClone(payment.feeInfos)
    for (const { feeInfo } of feeInfos) {
      Object.assign(feeInfo.gasEIP1559 ?? {}, { maxFeePerGas: price, maxPriorityFeePerGas: price })
    }
    const unsignedTxs = [await serviceSend.buildUnsignedTx({ ...account, encodedTx })]
    await serviceSend.updateUnSignedTxBeforeSending({ ...account, unsignedTxs, feeInfos })
    const replaceTxInfo = { replaceHistoryId: shown.id, replaceType }
    await serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, feeInfos, replaceTxInfo })
  }
  // A node takes a replacement only at a higher fee, so the prices rise: 100 gwei here and 200 for
  // the cancellation.
  await replace(EReplaceTxType.SpeedUp, '100')
  await replace(EReplaceTxType.Cancel, '200')
  // Empties the node's pool, so that the next block can hold only what the wallet sends again.
  const { transactions } = await chain.node.send('eth_getBlockByNumber', ['pending', false])
  for (const txid of transactions) await chain.node.send('anvil_dropTransaction', [txid])
  const sent = carryPayments((answer) => answer())
  await look(app)
  // Only one of the three is sent again. The balance of 0.0 below shows that it is the
  // cancellation, and neither the payment nor its faster copy.
  expect(sent).toHaveBeenCalledOnce()
  await chain.mine()
  // The nonce has been used in a block, so even a higher price can't change anything, and the
  // wallet says so.
  await expect(replace(EReplaceTxType.Cancel, '300')).rejects.toThrow(/isn’t waiting any more/)
  await expectPaidOnce(app, to, '0.0')
  // Leads from the outdated entry to the cancellation that stands for it now, which still tells
  // which transfer it has cancelled.
  const current = await backgroundApi.serviceJournal.findCurrentEntry({ entry: shown })
  expect(current).toMatchObject({
    replacedType: EReplaceTxType.Cancel,
    cancelled: [{ assetTransfer: { sends: [{ to, amount: '1' }] } }],
    decodedTx: { status: Confirmed },
  })
})

it('signs messages for the app itself', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const sign = (message?: string) => {
    // Without a message there is nothing to sign, and that has to end in an error and not in a
    // signature.
    const unsignedMessage =
      message === undefined ? undefined : { type: EMessageTypesEth.PERSONAL_SIGN, message }
    return backgroundApi.serviceSend.signMessage({ ...account, unsignedMessage })
  }
  // verifyMessage derives the signer's address from text and signature, so a match proves both the
  // key and the message.
  expect(verifyMessage('Hello', await sign('Hello'))).toBe(address)
  await expect(sign()).rejects.toThrow('Invalid unsigned message')

  // As when another tab takes the wallets before the signature is there.
  const signed = sign('Hello')
  // The call above isn't awaited yet, so the reset falls between the request and its signature.
  appResetState.startResetting()
  // Ends the reset whatever the outcome is. The state is shared by the module, so left on it would
  // reach into other tests.
  await expect(signed.finally(appResetState.endResetting)).rejects.toThrow('resetting')
})

it('pays nothing by itself when the phone wakes hours after the user confirmed it', async () => {
  const app = await createSendTestSet(chain)
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  const pay = (begunAt: number) =>
    app.backgroundApi.serviceSend.batchSignAndSendTransaction({ ...payment, begunAt })
  const hourAgo = Date.now() - getTimeDurationMs({ hour: 1 })
  await app.backgroundApi.servicePassword.setPasswordSetStatus(true)
  await settingsLastActivityAtom.set({ time: hourAgo, uptime: 0 })
  // The confirmation and the last activity both lie an hour back, so the payment is refused
  // instead of going out late.
  await expect(pay(hourAgo)).rejects.toMatchObject({ key: ETranslations.swap_review_changed })
  await settingsLastActivityAtom.set({ time: Date.now(), uptime: performance.now() })
  // The confirmation is as old as before, but the user has just been active, so its age alone
  // doesn't stop a payment.
  await expect(pay(hourAgo)).resolves.toHaveLength(1)
})
