/*
 * Sends payments through the app's services to a test node and checks what becomes of those that
 * were told as refused. Each request passes chain.carry, which a test replaces to refuse, lie,
 * fail or stay silent, and then sets back. The journal's look compares its records with the
 * network, and findSame tells whether paying the same again would raise a question. The chain is
 * shared by all tests, while startApp gives each one its own services. Its payments are expected
 * to begin at nonce 0, so the account must not have sent before.
 */
import { parseEther, toQuantity, Wallet } from 'ethers'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import type { Reply } from '@platform/ports/requests'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createSendTestSet, startSendTestChain } from '../../testing/createSendTestSet'
import { findSame } from '../../testing/findSame'
import { preparePayment } from '../../testing/preparePayment'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The clock and carry are shared, so what a failed test leaves behind would spoil the next one.
// Resetting also removes the pass-through, which is why it is put back.
afterEach(() => {
  vi.useRealTimers()
  chain.carry.mockReset().mockImplementation(({ answer }) => answer())
})

/**
 * The HTTP status is 200 even for a refusal; the failure is told by the code inside the body.
 */
const replyWith = (envelope: object): Reply => ({
  url: '',
  status: 200,
  headers: {},
  body: new TextEncoder().encode(JSON.stringify(envelope)),
})
/** A machine that is behind: it has no such transaction. */
const knowsNothing = replyWith({ code: 0, data: { data: [{ success: true, data: null }] } })
/**
 * The same answer for whatever transaction is asked about, whether or not the node has it.
 */
const knowsAll = replyWith({ code: 0, data: { data: [{ success: true, data: { hash: '0x1' } }] } })

async function startApp() {
  const { startApp: restart, ...app } = await createSendTestSet(chain)
  const { serviceHistory, serviceJournal, serviceSend } = app.backgroundApi
  const send = async (payment: { to: string; amount: string }, feeLevel?: number) =>
    serviceSend.batchSignAndSendTransaction((await preparePayment({ ...app, ...payment, feeLevel })).send)
  return {
    app,
    restart,
    tell: vi.spyOn(app.backgroundApi.serviceApp, 'showToast'),
    send,
    /** One machine refuses it, and another one may have taken it. */
    sendRefused: async (
      payment: { to: string; amount: string },
      reason: string,
      { isTaken = true, feeLevel }: { isTaken?: boolean; feeLevel?: number } = {},
    ) => {
      chain.carry.mockImplementation(async ({ call, answer }) => {
        // While the refusal is handled, lookups find nothing, so the app can't learn at once that
        // the payment was taken.
        if (call !== 'send-transaction') return call === 'wallet' ? knowsNothing : answer()
        // Awaited before the refusal goes out, so the node has the payment by the time the app is
        // told otherwise.
        if (isTaken) await answer()
        return replyWith({ code: 400, message: reason })
      })
      await expect(send(payment, feeLevel)).rejects.toThrow()
      // From here on, lookups get the node's true answers, and the next look can discover the
      // payment.
      chain.carry.mockImplementation(({ answer }) => answer())
    },
    /** As it happens every few seconds. */
    look: () =>
      serviceJournal.look({
        accounts: [{ networkId: app.account.networkId, accountAddress: app.address }],
        toldTxs: [],
      }),
    readSent: async () => serviceHistory.getAccountsLocalHistoryTxs(app.account),
  }
}

const noFunds = 'insufficient funds for gas * price + value'

it('asks about what was told as refused and got in, however late the same is paid, until the user agrees', async () => {
  const { app, look, sendRefused, tell } = await startApp()
  const payment = { to: Wallet.createRandom().address, amount: '1' }
  await sendRefused(payment, noFunds)
  // Mined before the first look, so the journal meets it as confirmed without having seen it wait.
  await chain.mine()
  await look()
  expect(tell).toHaveBeenCalledOnce()
  const begin = Date.now()
  const isLate = { isLate: true, decodedTx: { nonce: 0, status: Confirmed } }
  for (const later of [{ minute: 15 }, { hour: 5 }, { day: 20 }]) {
    // Only the date is faked, as requests still need real timers. Each time is counted from the
    // same start, so the last round is 20 days after it, not 20 days and some hours.
    vi.useFakeTimers({ toFake: ['Date'], now: begin + getTimeDurationMs(later) })
    await look()
    // Who was told that the balance doesn't cover it sends less.
    for (const amount of ['1', '0.5']) {
      expect(await findSame(app, { ...payment, amount }), JSON.stringify(later)).toMatchObject(isLate)
    }
  }
  const { id: historyId = '' } = (await findSame(app, payment)) ?? {}
  await app.backgroundApi.serviceJournal.acceptSameTransfer({ ...app.account, historyId })
  expect(await findSame(app, payment)).toBeUndefined()
})

it('asks about what was refused while another payment only waits in its place', async () => {
  const { app, look, send, sendRefused } = await startApp()
  const payment = { to: Wallet.createRandom().address, amount: '1.33' }
  const other = { to: Wallet.createRandom().address, amount: '2' }
  await sendRefused(payment, noFunds, { isTaken: false })
  await send(other)
  // Both payments have nonce 0. As long as the other one only waits, the refused one could still
  // take that place; once the other is in a block, it can't, and the question goes away.
  expect(await findSame(app, payment)).toMatchObject({ decodedTx: { nonce: 0, status: Dropped } })
  await chain.mine()
  await look()
  expect(await findSame(app, payment)).toBeUndefined()
})

it('asks nobody about what neither the node nor the wallet’s own balance covered', async () => {
  const { app, send } = await startApp()
  const { account, address } = app
  const { serviceSend } = app.backgroundApi
  const payment = { to: Wallet.createRandom().address, amount: '1' }
  // Prepared while the balance still covers it, so that the shortage shows only on confirming.
  const { send: prepared } = await preparePayment({ ...app, ...payment })
  const setBalance = (amount: string) =>
    chain.node.send('anvil_setBalance', [address, toQuantity(parseEther(amount))])
  // Spent from another device. The balance is read once more as the payment is confirmed.
  await setBalance('0.5')
  await serviceSend.getNextNonce({ ...account, accountAddress: address })
  await expect(serviceSend.batchSignAndSendTransaction(prepared)).rejects.toThrow(/balance/)
  await setBalance('100')
  await send({ to: Wallet.createRandom().address, amount: '2' })
  // Here too, another payment merely waits in its place. What differs from the test before is that
  // the wallet's own balance didn't cover the refused one.
  expect(await findSame(app, payment)).toBeUndefined()
})

it('asks in time while the network is silent', async () => {
  const { app, send, sendRefused } = await startApp()
  const { serviceJournal, serviceSend } = app.backgroundApi
  const payment = { to: Wallet.createRandom().address, amount: '1.33' }
  await sendRefused(payment, noFunds, { isTaken: false })
  await send({ to: Wallet.createRandom().address, amount: '2' })
  // Built while the network still answers, since from the next step on every request hangs.
  const [unsignedTx] = (await preparePayment({ ...app, ...payment })).send.unsignedTxs
  const decodedTxs = [await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })]
  chain.carry.mockReturnValue(new Promise(() => undefined))
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Not awaited yet: its time limit runs on the faked timers, so it can end only after they are
  // advanced. They have to be faked before this call.
  const question = serviceJournal.findSameTransfer({ ...app.account, decodedTxs, uuids: [] })
  await vi.advanceTimersByTimeAsync(5000)
  expect(await question).toMatchObject({ decodedTx: { status: Dropped } })
})

it('asks nobody about what never left the device', async () => {
  const { app, send } = await startApp()
  const payment = { to: Wallet.createRandom().address, amount: '1.33' }
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call !== 'send-transaction') return answer()
    // It throws without calling answer, so the node never gets the payment, unlike a refusal,
    // behind which another machine may have it.
    throw new RequestError({ kind: 'network', message: 'Offline', code: 'ENETUNREACH' })
  })
  await expect(send(payment)).rejects.toThrow()
  chain.carry.mockImplementation(({ answer }) => answer())
  await send({ to: Wallet.createRandom().address, amount: '2' })
  expect(await findSame(app, payment)).toBeUndefined()
})

it('shows as on its way what a node refused and the network has', async () => {
  const { app, look, readSent, sendRefused, tell } = await startApp()
  const { backgroundApi, account, address } = app
  const payment = { to: Wallet.createRandom().address, amount: '1' }
  await sendRefused(payment, 'transaction underpriced')
  expect(await readSent()).toEqual([])
  await look()
  const [entry] = await readSent()
  expect(entry).toMatchObject({ decodedTx: { status: Pending, nonce: 0 } })
  expect(tell.mock.calls).toMatchObject([[{ title: expect.stringContaining('on its way after all') }]])
  expect(await findSame(app, payment)).toMatchObject({ id: entry?.id, decodedTx: { status: Pending } })
  // The payment that was found holds nonce 0, so the next one must go behind it.
  expect(await backgroundApi.serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(1)
})

it('sends it again only when its user says so: it may have been paid otherwise', async () => {
  const { app, restart, look, readSent, sendRefused } = await startApp()
  const { account, address } = app
  const payment = { to: Wallet.createRandom().address, amount: '1' }
  await sendRefused(payment, 'transaction underpriced')
  await look()
  const [found] = await readSent()
  // The node loses it after the journal has shown it as on its way. Looks now and six minutes
  // later, and another after a restart, get the chance to send it by themselves.
  await chain.node.send('anvil_dropTransaction', [found?.decodedTx.txid])
  await look()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ minute: 6 }) })
  await look()
  const { serviceJournal, serviceSend } = await restart()
  await serviceJournal.look({ accounts: [{ ...account, accountAddress: address }], toldTxs: [] })
  await chain.mine()
  // None of those looks has sent it: a block was mined and nothing arrived.
  expect(await chain.node.getBalance(payment.to)).toBe(0n)
  const [held] = await readSent()
  expect(held).toMatchObject({ sending: ESendingState.Asleep, decodedTx: { status: Dropped } })

  // The next payment would take its place.
  expect(await serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(0)
  await serviceJournal.sendAgain({ ...account, historyId: held?.id ?? '' })
  await chain.mine()
  await look()
  // Exactly one payment arrived, and the history below has one entry for it rather than a second
  // one for the new attempt.
  expect(await chain.node.getBalance(payment.to)).toBe(parseEther('1'))
  expect(await readSent()).toMatchObject([{ decodedTx: { status: Confirmed } }])
})

it('never has it push out what the user has paid in its place since', async () => {
  const { look, readSent, send, sendRefused } = await startApp()
  const [friend, other] = [Wallet.createRandom().address, Wallet.createRandom().address]
  // Nothing reaches the node, so the next payment gets the same nonce and the node can keep only
  // one of the two.
  await sendRefused({ to: friend, amount: '1' }, noFunds, { isTaken: false, feeLevel: 2 })
  await send({ to: other, amount: '2' })
  // One machine says that it has the first one, too.
  chain.carry.mockImplementation(async ({ call, answer }) => (call === 'wallet' ? knowsAll : answer()))
  await look()
  chain.carry.mockImplementation(({ answer }) => answer())
  expect(await readSent()).toHaveLength(2)
  // Now the node's true answer shows that the first one is missing. Sending it again here could
  // replace the payment to the other recipient, which the balance below would reveal.
  await look()
  await chain.mine()
  expect(await chain.node.getBalance(other)).toBe(parseEther('2'))
})
