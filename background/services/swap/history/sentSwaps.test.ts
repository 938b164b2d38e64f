/*
 * Sends swaps through the wallet's background services to a test chain and checks what the swap
 * list, the payment history and the toasts then say. The chain mines when a test asks for it, and
 * what the servers reply is set through chain.carry, so each test decides which transaction lands
 * and what is told about it. Most tests send a payment with swap info attached, mine, let the
 * status loop look once and wait for the expected state. The chain, the atoms and the mocked
 * replies outlive a test, so whatever a test changes there has to be put back.
 */
import { Wallet } from 'ethers'
import { afterAll, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  appIsLockedAtom,
  inAppNotificationAtom,
  perpsDepositOrderAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EProtocolOfExchange, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { appSingletons } from '@shared/singletons/appSingletons'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import {
  createSendTestSet,
  networkId,
  prepareEvmPayment,
  startSendTestChain,
} from '../../../testing/createSendTestSet'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createSwapHistoryItem, createSwapToken } from '../../../testing/createSwapHistoryItem'

const { CANCELED, CANCELING, FAILED, PARTIALLY_FILLED, PENDING, SUCCESS } = ESwapTxHistoryStatus
const { Cancel, SpeedUp } = EReplaceTxType
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())

/** The swap server tells how much arrived, and believes that every swap went well. */
const dealt = { code: 0, data: { state: SUCCESS, dealReceiveAmount: '1999.5', gasFee: '0.002' } }
/**
 * Sets how requests are answered from now on, in place of what was set before. The swap server's
 * status comes from the canned reply, a lost sending throws, and everything else goes through to
 * the real answer.
 */
const carry = ({
  isSendingLost,
  state = SUCCESS,
}: {
  isSendingLost: boolean
  state?: ESwapTxHistoryStatus
}) =>
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call === 'state-tx') {
      // Only the state differs from the canned reply, so even a failed or pending swap is told
      // with an amount of 1999.5 and a fee of 0.002.
      const reply = { ...dealt, data: { ...dealt.data, state } }
      return { url: '', status: 200, headers: {}, body: new TextEncoder().encode(JSON.stringify(reply)) }
    }
    // On the lost path answer is not called, so the transaction does not reach the chain although
    // the wallet has signed it.
    if (call !== 'send-transaction' || !isSendingLost) return answer()
    throw new RequestError({ kind: 'network', message: 'The connection broke off' })
  })
/** What is in a block has failed there. */
const tellFailures = () =>
  chain.carry.mockImplementation(async ({ call, answer }) => {
    // The real reply is fetched first and only its status marks are turned round, so ids, blocks
    // and amounts stay true. As this takes the place of carry, the swap server's canned reply is
    // gone until carry is called again.
    const reply = await answer()
    if (!['detail', 'list', 'wallet'].includes(call)) return reply
    const text = new TextDecoder().decode(reply.body)
    const told = text
      .replaceAll('"status":"1"', '"status":"0"')
      .replaceAll('"status":"0x1"', '"status":"0x0"')
    return { ...reply, body: new TextEncoder().encode(told) }
  })
// A reply set by the test before would still be in force, and its deposit orders would still be in
// the shared atom.
beforeEach(async () => {
  carry({ isSendingLost: false })
  await perpsDepositOrderAtom.set({ orders: [] })
})

type App = Awaited<ReturnType<typeof createSendTestSet>>

/** One coin for 2000 test dollars. */
function describeSwap({ account, address }: Pick<App, 'account' | 'address'>): SwapTxInfo {
  const { fromToken, toToken } = createSwapHistoryItem({}).baseInfo
  return {
    protocol: EProtocolOfExchange.SWAP,
    sender: { amount: '1', token: fromToken, accountInfo: account },
    receiver: { amount: '2000', token: toToken, accountInfo: account },
    accountAddress: address,
    receivingAddress: address,
    swapBuildResData: { result: { info: { provider: 'one', providerName: 'One' } }, orderId: 'order' },
  }
}

/** Sends coins, and something else in their place. Gives the ids of both transactions. */
async function replacePayment({
  app,
  replaceType,
  isLost,
  swapInfo = describeSwap(app),
}: {
  app: App
  replaceType: EReplaceTxType
  isLost: boolean
  swapInfo?: SwapTxInfo
}) {
  // Pays with the swap attached, finds that payment in the local history, and builds a second
  // transaction from it with higher fees. Both are signed and sent the same way; the second one
  // also names the history entry it replaces.
  const { backgroundApi, account } = app
  const { serviceHistory, serviceSend } = backgroundApi
  const to = Wallet.createRandom().address
  const payment = await prepareEvmPayment({ backgroundApi, account, to, amount: '1' })
  const unsignedSwaps = payment.unsignedTxs.map((unsignedTx) => ({ ...unsignedTx, swapInfo }))
  const [sent] = await serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs: unsignedSwaps })
  const oldTxId = sent?.signedTx.txid ?? ''

  // The account has just made its only payment, so the first entry is the one to replace.
  const [pending] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  if (!pending) throw new Error('Nothing is pending')
  // Set only after the first payment has gone out, so that a lost connection hits the replacement
  // alone.
  carry({ isSendingLost: isLost })
  const encodedTx = await serviceSend.buildReplaceEncodedTx({ ...pending, replaceType })
  // The fees are changed in place below; without a copy the first payment's own fee infos would
  // change with them.
  const feeInfos = structuredClone(payment.feeInfos)
  for (const { feeInfo } of feeInfos) {
    // A node takes a second transaction with the same nonce only if it pays clearly more than the
    // waiting one.
    Object.assign(feeInfo.gasEIP1559 ?? {}, { maxFeePerGas: '100', maxPriorityFeePerGas: '100' })
  }
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [await serviceSend.buildUnsignedTx({ ...account, encodedTx })],
    feeInfos,
  })
  const replaceTxInfo = { replaceHistoryId: pending.id, replaceType }
  const [replacement] = await serviceSend.batchSignAndSendTransaction({
    ...account,
    unsignedTxs,
    feeInfos,
    replaceTxInfo,
  })
  // The new id is needed also when the sending broke off: the open swap is expected to carry it
  // until a block shows which transaction won.
  return { oldTxId, newTxId: replacement?.signedTx.txid ?? '' }
}

// Both transactions compete for one place in the chain, and the swap has to end as the mined one
// says. A cancel that got lost therefore ends in SUCCESS under the old id, with the 1999.5 that
// arrived.
it.each([
  { replaceType: SpeedUp, isLost: false, open: PENDING, ended: SUCCESS },
  { replaceType: SpeedUp, isLost: true, open: PENDING, ended: SUCCESS },
  { replaceType: Cancel, isLost: false, open: CANCELING, ended: CANCELED },
  { replaceType: Cancel, isLost: true, open: CANCELING, ended: SUCCESS },
])('ends a swap by what is mined: %o', async ({ replaceType, isLost, open, ended }) => {
  const app = await createSendTestSet(chain)
  const { serviceApp, serviceHistory, serviceSwap } = app.backgroundApi
  const showToast = vi.spyOn(serviceApp, 'showToast')
  const { oldTxId, newTxId } = await replacePayment({ app, replaceType, isLost })
  const readItems = async () => {
    const { swapHistoryPendingList: shown } = await inAppNotificationAtom.get()
    const stored = await serviceSwap.fetchSwapHistoryListFromSimple()
    // The stored list and the one on show are compared at each reading, so no state may reach one
    // without the other.
    expect(stored).toEqual(shown)
    return stored.map(({ status, txInfo, baseInfo }) => [
      status,
      txInfo.txId,
      baseInfo.toAmount,
      txInfo.gasFeeInNative,
    ])
  }
  // Before the block, the swap already follows the replacement, still with the quoted 2000 and
  // without a fee.
  expect(await readItems()).toEqual([[open, newTxId, '2000', undefined]])

  await chain.mine()
  // Without waiting for the next look.
  await serviceSwap.cleanHistoryStateIntervals()
  await serviceSwap.swapHistoryStatusFetchLoop()
  // A cancelled swap brings nothing, so its quote of 2000 stays as it was. The fee of 0.002 is
  // told in either case.
  const arrived = ended === SUCCESS ? '1999.5' : '2000'
  await vi.waitFor(
    async () => expect(await readItems()).toEqual([[ended, isLost ? oldTxId : newTxId, arrived, '0.002']]),
    10_000,
  )
  const [payment] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  // The payment in the history takes over what arrived, 1999.5 in place of 2000. After a cancel it
  // shows no received amount.
  expect(payment?.swapInfo?.receiver.amount).toBe(ended === SUCCESS ? arrived : undefined)
  const told = ended === SUCCESS ? 'Swap complete' : 'Cancelled'
  // The whole list of titles is compared, so a second toast for the same swap would fail here too.
  expect(showToast.mock.calls.map(([{ title }]) => title)).toEqual([told])
})

it.each([
  { replaceType: SpeedUp, ended: 'success' },
  { replaceType: Cancel, ended: 'message' },
])('tells once how a replaced deposit ended, also after a restart: %o', async ({ replaceType, ended }) => {
  const app = await createSendTestSet(chain)
  const swap = describeSwap(app)
  const { address: contractAddress, decimals, symbol } = USDC_TOKEN_INFO
  // Dollars on the perps network, received at the deposit address, make this a deposit: it is kept
  // among the perps orders and not in the swap list, as the two checks after sending show.
  const dollar = createSwapToken({ networkId: PERPS_NETWORK_ID, contractAddress, decimals, symbol })
  const receiver = { ...swap.receiver, amount: '25', token: dollar }
  const swapInfo = { ...swap, receiver, receivingAddress: HYPERLIQUID_DEPOSIT_ADDRESS }
  const { newTxId } = await replacePayment({ app, replaceType, isLost: false, swapInfo })
  expect(await app.backgroundApi.serviceSwap.fetchSwapHistoryListFromSimple()).toEqual([])
  expect((await perpsDepositOrderAtom.get()).orders).toMatchObject([{ amount: '25' }])

  // A second app starts on what the first one has stored, while the first goes on existing. Toasts
  // of both are gathered in one list, so that telling twice shows up whichever app does it.
  const backgroundApi = await app.startApp()
  // The atom is shared by all tests, hence the restoring at the end.
  const isLocked = vi.spyOn(appIsLockedAtom, 'get').mockResolvedValue(false)
  onTestFinished(() => isLocked.mockRestore())
  const told: unknown[] = []
  for (const { serviceApp } of [app.backgroundApi, backgroundApi]) {
    vi.spyOn(serviceApp, 'showToast').mockImplementation(({ method }) => void told.push(method))
  }
  await chain.mine()
  const accounts = [{ networkId, accountAddress: app.address }]
  // The journal learns from the chain which transaction was mined before the order loop asks the
  // server about it.
  await backgroundApi.serviceJournal.look({ accounts, toldTxs: [] })
  const { serviceSwap } = backgroundApi
  // Whoever believes the first answer pays again.
  for (const state of [FAILED, SUCCESS]) {
    // Only the replacement's id gets the current answer. An order that still followed the old id
    // would stay pending and never be told.
    answerServerCalls(backgroundApi, {
      fetchPerpDepositOrderStatus: ({ txId }) => ({
        state: txId === newTxId ? state : PENDING,
        dealReceiveAmount: '24.9',
      }),
    })
    // Two loops run at once on purpose: both may see the order end, yet just one toast may come of
    // it.
    await Promise.all([serviceSwap.perpDepositOrderFetchLoop(), serviceSwap.perpDepositOrderFetchLoop()])
  }
  // A sped up deposit must be told as a success although the server first said FAILED, and a
  // cancelled one as a message whatever the server says.
  expect(told).toEqual([ended])
  expect((await perpsDepositOrderAtom.get()).orders).toEqual([])
  const [payment] = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  // The 24.9 that arrived replaces the quoted 25; a cancelled deposit shows no amount.
  expect(payment?.swapInfo?.receiver.amount).toBe(replaceType === SpeedUp ? '24.9' : undefined)
})

it('knows a swap again that was sped up, also once the history tells of it as a payment', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceHistory, serviceJournal, serviceSend } = backgroundApi
  const { newTxId } = await replacePayment({ app, replaceType: SpeedUp, isLost: false })
  // Builds a new payment for the given swap and asks the journal whether the like was sent before.
  // Nothing is sent, so asking again leaves the history as it was.
  const findSame = async (swapInfo: SwapTxInfo) => {
    // Each order has a deposit address of its own.
    const to = Wallet.createRandom().address
    const { unsignedTxs } = await prepareEvmPayment({ backgroundApi, account, to, amount: '1' })
    const unsignedTx = { ...unsignedTxs[0], swapInfo }
    const decodedTxs = [await serviceSend.buildDecodedTx({ ...account, unsignedTx })]
    return serviceJournal.findSameTransfer({ ...account, decodedTxs, uuids: [] })
  }
  const swap = describeSwap(app)
  const same = { decodedTx: { txid: newTxId } }
  expect(await findSame(swap)).toMatchObject(same)
  await chain.mine()
  await serviceHistory.fetchAccountHistory(account)
  const [told] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  // The fetched history does not mark the transaction as a swap, so the match that follows cannot
  // come from such a mark.
  expect(told?.decodedTx.actions[0]?.assetTransfer?.isInternalSwap).toBeUndefined()
  expect(await findSame(swap)).toMatchObject(same)
  // The same tokens and amounts going to another receiving address are another swap, and must not
  // be taken for a repeat.
  expect(await findSame({ ...swap, receivingAddress: HYPERLIQUID_DEPOSIT_ADDRESS })).toBeUndefined()
})

it('has a swap that failed in its block tried again without a question', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceJournal, serviceSend } = backgroundApi
  const to = Wallet.createRandom().address
  const payment = await prepareEvmPayment({ backgroundApi, account, to, amount: '1' })
  const unsignedTx = { ...payment.unsignedTxs[0], swapInfo: describeSwap(app) }
  await serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs: [unsignedTx] })
  // Decodes the very transaction that was sent, as a user's second try would, and asks the journal
  // for its like.
  const findSame = async () => {
    const decodedTxs = [await serviceSend.buildDecodedTx({ ...account, unsignedTx })]
    return serviceJournal.findSameTransfer({ ...account, decodedTxs, uuids: [] })
  }
  // While the first try is still open, a second one could pay twice, so it has to be found.
  expect(await findSame()).toBeDefined()
  // Set before mining, so that the first report of this block already says it failed.
  tellFailures()
  await chain.mine()
  await serviceJournal.look({ accounts: [{ networkId, accountAddress: app.address }], toldTxs: [] })
  expect(await findSame()).toBeUndefined()
  // The newest block was taken back, and another one has it in its place.
  carry({ isSendingLost: false })
  // The same transaction now reads as successful. The earlier failure must not be remembered as
  // final, or a repeat would go out without a question.
  expect(await findSame()).toBeDefined()
})

it('opens a swap again whose block the chain takes back', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceHistory, serviceJournal, serviceSend, serviceSwap } = backgroundApi
  // Passes only when both lists hold exactly one swap and it has this status; an empty or longer
  // list does not match.
  const expectState = (status: ESwapTxHistoryStatus) =>
    vi.waitFor(async () => {
      const stored = await serviceSwap.fetchSwapHistoryListFromSimple()
      const { swapHistoryPendingList: shown } = await inAppNotificationAtom.get()
      expect([stored, shown]).toMatchObject([[{ status }], [{ status }]])
    })
  /** Once: who begins anew while it waits never sees the end. */
  const look = async () => {
    await serviceSwap.cleanHistoryStateIntervals()
    await serviceSwap.swapHistoryStatusFetchLoop()
  }
  const payment = await prepareEvmPayment({
    backgroundApi,
    account,
    to: Wallet.createRandom().address,
    amount: '1',
  })
  const swapInfo = describeSwap({ account, address })
  const unsignedTxs = payment.unsignedTxs.map((unsignedTx) => ({ ...unsignedTx, swapInfo }))
  const [sent] = await serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  // Taken after sending and before mining, so that going back to it removes the block with the
  // payment.
  const before: unknown = await chain.node.send('evm_snapshot', [])
  await chain.mine()
  await look()
  await expectState(SUCCESS)

  await chain.node.send('evm_revert', [before])
  const findUndone = () =>
    serviceJournal.findUndone({ accounts: [{ networkId, accountAddress: address }], toldTxs: [] })
  await findUndone()
  // One look that misses the block is not enough to reopen the swap, as the node may just be
  // behind.
  await expectState(SUCCESS)
  const now = Date.now()
  // Only the clock is moved, by six minutes. The transaction is still missing then, and that is
  // when the swap turns to PENDING.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(now + getTimeDurationMs({ minute: 6 }))
  await findUndone()
  clock.mockRestore()
  await expectState(PENDING)
  // The node has forgotten it, too, until the wallet sends it again.
  await vi.waitFor(async () =>
    expect(await chain.node.getTransaction(sent?.signedTx.txid ?? '')).not.toBeNull(),
  )
  await chain.mine()
  await look()
  await expectState(SUCCESS)

  // In the blocks that came instead, it may stand at once, and have gone otherwise.
  tellFailures()
  // An ended swap is asked about again and goes straight from SUCCESS to FAILED, without being
  // opened in between.
  await serviceSwap.recheckEndedSwaps()
  await expectState(FAILED)
  carry({ isSendingLost: false })
  // Here an ordinary fetch of the history is enough to correct the swap, without the status loop.
  await serviceHistory.fetchAccountHistory(account)
  await expectState(SUCCESS)
})

// A row without a state stands for a swap list that is cleared while the payout is awaited: nobody
// follows the swap any more, so its payout becomes unknown and no toast appears.
it.each([
  { state: SUCCESS, payout: undefined, told: /SOL$/ },
  { state: PARTIALLY_FILLED, payout: undefined, told: /SOL$/ },
  { state: FAILED, payout: 'failed', told: /hasn’t paid out/ },
  { isOnOneNetwork: true, state: FAILED, payout: 'failed', told: /hasn’t paid out/ },
  { state: CANCELED, payout: 'failed', told: /hasn’t paid out/ },
  { state: undefined, payout: 'unknown', told: undefined },
])('takes a payment to a provider for half of a swap until the payout: %o', async (row) => {
  const { isOnOneNetwork, state, payout, told } = row
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceApp, serviceHistory, serviceSend, serviceSwap } = backgroundApi
  const showToast = vi.spyOn(serviceApp, 'showToast')
  // The payment counts as confirmed in every case; how the payout went is told apart from it.
  const expectPayout = (expected: string | undefined) =>
    vi.waitFor(async () => {
      const [tx] = await serviceHistory.getAccountsLocalHistoryTxs(account)
      expect(tx).toMatchObject({ decodedTx: { status: EDecodedTxStatus.Confirmed } })
      expect(tx?.swapInfo?.payout).toBe(expected)
    }, 10_000)
  const look = async (answer: ESwapTxHistoryStatus) => {
    carry({ isSendingLost: false, state: answer })
    await serviceSwap.cleanHistoryStateIntervals()
    await serviceSwap.swapHistoryStatusFetchLoop()
  }
  const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
  const swap = describeSwap(app)
  const token = createSwapToken({ networkId: 'sol--101', symbol: 'SOL', decimals: 9 })
  const { result } = swap.swapBuildResData
  // Two things make a payment only half of a swap: a receiver on another network, or a deposit to
  // the provider when both tokens are on one network.
  const swapInfo = isOnOneNetwork
    ? { ...swap, swapBuildResData: { result, deposit: { to: '0xprovider', amount: '1' } } }
    : { ...swap, receiver: { ...swap.receiver, token } }
  const unsignedTxs = payment.unsignedTxs.map((unsignedTx) => ({ ...unsignedTx, swapInfo }))
  await serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  await chain.mine()
  await look(PENDING)
  // The payment is in its block while the server still says PENDING, so the payout is what remains
  // open.
  await expectPayout('waiting')

  await (state ? look(state) : serviceSwap.cleanSwapHistoryItems())
  await expectPayout(payout)
  expect(showToast.mock.calls.map(([{ message }]) => message)).toEqual(
    told ? [expect.stringMatching(told)] : [],
  )
})

it('keeps no swap whose payment was refused at once', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceSend, serviceSwap } = backgroundApi
  const payment = await prepareEvmPayment({ backgroundApi, account, to: address, amount: '1' })
  // A plain transfer needs 21000 gas, so with a limit of 1 the node refuses the transaction at
  // once.
  for (const { feeInfo } of payment.feeInfos) Object.assign(feeInfo.gasEIP1559 ?? {}, { gasLimit: '1' })
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    feeInfos: payment.feeInfos,
    unsignedTxs: payment.unsignedTxs.map((tx) => ({ ...tx, swapInfo: describeSwap({ account, address }) })),
  })
  const add = vi.spyOn(serviceSwap, 'addSwapHistoryItem')
  await expect(serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })).rejects.toThrow()
  // The swap was written down before the sending, so an empty list afterwards means that the
  // refusal took it out again.
  expect(add).toHaveBeenCalledTimes(1)
  expect(await serviceSwap.fetchSwapHistoryListFromSimple()).toEqual([])
})

it('asks before swaps and orders where only allowed recipients may be paid: anybody may be the other side', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceHistory, servicePassword, serviceSend } = backgroundApi
  // This setting is persisted and shared, so it is reset when the test ends, also when it fails.
  await settingsPersistAtom.set((settings) => ({ ...settings, transferAllowList: true }))
  onTestFinished(async () => {
    await settingsPersistAtom.set(JOTAI_RESET)
  })
  // Fetched before the mock takes over, so that prompts which need no new password can still be
  // answered.
  const answer = await servicePassword.promptPasswordVerify()
  vi.mocked(servicePassword.promptPasswordVerify).mockImplementation(async ({ reason } = {}) => {
    // Throwing stands for a user who is really asked. A rejection with this text thus proves that
    // the question came up.
    if (await servicePassword.isAlwaysReenterPassword(reason)) throw new Error('Nobody knows it')
    return answer
  })
  const payment = await prepareEvmPayment({ backgroundApi, account, to: address, amount: '1' })
  const swapInfo = describeSwap({ account, address })
  const unsignedTxs = payment.unsignedTxs.map((unsignedTx) => ({ ...unsignedTx, swapInfo }))
  const swap = serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  await expect(swap).rejects.toThrow('Nobody knows it')
  const order = { type: EMessageTypesEth.TYPED_DATA_V4, message: '{}' }
  const signature = serviceSend.signMessage({ ...account, unsignedMessage: order })
  await expect(signature).rejects.toThrow('Nobody knows it')
  // The refusal came before anything was sent or written down.
  expect(await serviceHistory.getAccountsLocalHistoryTxs(account)).toEqual([])

  // The same payment without swap info goes to the account's own address and passes without a
  // question.
  const [paid] = await serviceSend.batchSignAndSendTransaction(payment)
  expect(paid?.signedTx.txid).toMatch(/^0x/)
})

it('signs no swap that was built long before the user confirms it, nor its approval', async () => {
  const app = await createSendTestSet(chain)
  const { serviceSend } = app.backgroundApi
  const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
  const sign = vi.spyOn(serviceSend, 'signTransaction')
  const send = (minutes: number) => {
    const builtAt = Date.now() - getTimeDurationMs({ minute: minutes })
    const swaps = payment.unsignedTxs.map((tx) => ({ ...tx, swapInfo: { ...describeSwap(app), builtAt } }))
    // The plain payment stands first, in the place of an approval. Were the age looked at one
    // transaction at a time, it would be signed before the old swap is noticed.
    const unsignedTxs = [...payment.unsignedTxs, ...swaps]
    return serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  }
  await expect(send(11)).rejects.toMatchObject({ key: ETranslations.swap_review_changed })
  expect(sign).not.toHaveBeenCalled()
  // The limit lies between 9 and 11 minutes. How the sending ends does not matter here, only that
  // signing began.
  await send(9).catch(() => undefined)
  expect(sign).toHaveBeenCalled()
})

it('sends no swap that a device signs only when the offer is long over', async () => {
  const app = await createSendTestSet(chain)
  const { serviceSend } = app.backgroundApi
  const to = Wallet.createRandom().address
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  const swapInfo = { ...describeSwap(app), builtAt: Date.now() }
  const unsignedTxs = payment.unsignedTxs.map((tx) => ({ ...tx, swapInfo }))
  // Bound before the spy is set, since calling the method through the service later would end in
  // the mock itself.
  const sign = serviceSend.signTransaction.bind(serviceSend)
  vi.spyOn(serviceSend, 'signTransaction').mockImplementation(async (asked) => {
    const signedTx = await sign(asked)
    // Two hours pass between the signature and the sending. Only Date is faked, so timers and
    // waiting go on as usual.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ hour: 2 }) })
    onTestFinished(() => void vi.useRealTimers())
    return signedTx
  })
  await expect(serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })).rejects.toMatchObject({
    key: ETranslations.swap_review_changed,
  })
  // The recipient is a fresh address and the balance includes waiting transactions, so zero shows
  // that the signed payment never reached the node.
  expect(await chain.node.send('eth_getBalance', [to, 'pending'])).toBe('0x0')
})

it('lists a token again that was hidden, once the user buys it', async () => {
  const { backgroundApi, account } = await createSendTestSet(chain)
  const { serviceCustomToken, serviceSwap } = backgroundApi
  // Through it, the store asks for an account's address.
  Object.assign(appSingletons, { $backgroundApiProxy: backgroundApi })
  onTestFinished(() => void Reflect.deleteProperty(appSingletons, '$backgroundApiProxy'))
  const item = createSwapHistoryItem({ account })
  // The swap calls the field contractAddress, the token services call it address.
  const { contractAddress: address, ...token } = item.baseInfo.toToken
  await serviceCustomToken.hideToken({ ...account, token: { ...token, address, riskLevel: 0 } })
  expect(await serviceCustomToken.getHiddenTokens(account)).toHaveLength(1)
  await serviceSwap.addSwapHistoryItem(item)
  // Polled, because the token may be listed only after the adding of the swap has returned.
  await expect.poll(() => serviceCustomToken.getCustomTokens(account)).toMatchObject([{ address }])
  expect(await serviceCustomToken.getHiddenTokens(account)).toEqual([])
})
