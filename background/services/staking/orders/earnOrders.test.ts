/*
 * Sends payments on a local test chain and checks which transaction ids the server hears of and
 * which messages the user sees. One chain serves all tests, while each test creates its own app.
 * listen decides how the server behaves from then on; send, replace and end then move an order
 * through its life. Reports go out in the background, so several expectations wait for them.
 */
import { Wallet } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { readFields } from '@shared/helpers/readFields'
import type { KeptPayment } from '@shared/types/keptPayment'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { createSendTestSet, prepareEvmPayment, startSendTestChain } from '../../../testing/createSendTestSet'

let chain: Awaited<ReturnType<typeof startSendTestChain>>
beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())

type App = Awaited<ReturnType<typeof createSendTestSet>>

const stakingInfo: StakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', orderId: 'order' }

/** The transactions that the server has heard of, while it isn't away. */
function listen({ isAway = false } = {}): string[] {
  const heard: string[] = []
  // Each call of listen replaces the previous behaviour and starts an empty list, so a test can
  // bring the server back by calling it again. Requests other than order reports are answered as
  // usual.
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call !== 'orders') return answer()
    if (isAway) throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    // The id is taken from the body of the latest platform request, which has to be the one being
    // answered here.
    const { body } = vi.mocked(platform.requests.send).mock.lastCall?.[0] ?? {}
    heard.push(JSON.parse(String(body)).txId)
    return answer()
  })
  return heard
}

async function send({
  app: { backgroundApi, account },
  encodedTx,
  fee,
  replaceTxInfo,
  data = '0x12345678',
  code = '0x5b00',
}: {
  app: App
  encodedTx?: unknown
  fee: string
  replaceTxInfo?: ReplaceTxInfo
  data?: string
  /** Of the contract that it calls, once it is sent. */
  code?: string
}): Promise<string> {
  const { serviceSend } = backgroundApi
  const to = Wallet.createRandom().address
  // The recipient has one code while the payment is prepared and gets another before it is sent.
  // That way a payment can be prepared normally and still fail in its block.
  await chain.node.send('anvil_setCode', [to, '0x60206000f3'])
  const { feeInfos, unsignedTxs: payments } = await prepareEvmPayment({
    backgroundApi,
    account,
    to,
    amount: '1',
  })
  // The prepared fees are overwritten, so each test controls them: a first payment offers 2 and a
  // replacement 100, which lets the replacement outbid it.
  for (const { feeInfo } of feeInfos) {
    Object.assign(feeInfo.gasEIP1559 ?? {}, {
      gasLimit: '90000',
      maxFeePerGas: fee,
      maxPriorityFeePerGas: fee,
    })
  }
  // Whatever a call says, an address without code is only paid.
  await chain.node.send('anvil_setCode', [to, code])
  // Sender and nonce come from the prepared payment, and the contract call is built around them. A
  // replacement brings its own encodedTx, which is used instead.
  const { from, nonce } = readFields(payments[0]?.encodedTx)
  const call = encodedTx ?? { from, to, value: '0x1', data, nonce }
  const unsignedTx = await serviceSend.buildUnsignedTx({ ...account, encodedTx: call })
  // Only a first payment carries stakingInfo. A replacement is tied to the pending one through
  // replaceTxInfo.
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [{ ...unsignedTx, ...(!replaceTxInfo && { stakingInfo }) }],
    feeInfos,
  })
  const [sent] = await serviceSend.batchSignAndSendTransaction({
    ...account,
    unsignedTxs,
    feeInfos,
    replaceTxInfo,
  })
  return sent?.signedTx.txid ?? ''
}

async function replace(app: App, replaceType: EReplaceTxType): Promise<string> {
  const { serviceHistory, serviceSend } = app.backgroundApi
  // Takes the first local transaction, so a test should have just one payment pending when it
  // calls this.
  const [pending] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  if (!pending) throw new Error('Nothing is pending')
  const encodedTx = await serviceSend.buildReplaceEncodedTx({ ...pending, replaceType })
  return send({ app, encodedTx, fee: '100', replaceTxInfo: { replaceHistoryId: pending.id, replaceType } })
}

/**
 * The block has to come before the look, or the journal would still find the payment waiting.
 */
const end = async ({ backgroundApi: { serviceJournal }, account: { networkId }, address }: App) => {
  await chain.mine()
  await serviceJournal.look({ accounts: [{ networkId, accountAddress: address }], toldTxs: [] })
}

it('tells the server of an order when it is sent, when it is sped up and when it is over', async () => {
  const app = await createSendTestSet(chain)
  const heard = listen()
  const first = await send({ app, fee: '2' })
  await vi.waitFor(() => expect(heard).toEqual([first]))
  const faster = await replace(app, EReplaceTxType.SpeedUp)
  await vi.waitFor(() => expect(heard).toEqual([first, faster]))
  await end(app)
  // The faster id is heard twice: once while it is pending, and again when it is confirmed,
  // because a finished order is reported even if its id was told before.
  await vi.waitFor(() => expect(heard).toEqual([first, faster, faster]))
  await app.backgroundApi.serviceStaking.updateEarnOrders()
  // The order is no longer pending in the store, so another update has nothing to report.
  expect(heard).toHaveLength(3)
})

it('tells the user once of an order that fails in its block, also while the server is away', async () => {
  const app = await createSendTestSet(chain)
  listen({ isAway: true })
  const showToast = vi.spyOn(app.backgroundApi.serviceApp, 'showToast')
  await send({ app, fee: '2', code: '0x60006000fd' })
  expect(showToast).not.toHaveBeenCalled()
  await end(app)
  // The message must appear although no report gets through, since the user is told before the
  // server is called.
  await vi.waitFor(() => expect(showToast).toHaveBeenCalled(), 5000)
  listen()
  await app.backgroundApi.serviceStaking.updateEarnOrders()
  // The failed report left the order open, so this update handles it again. The app remembers that
  // it has told the user, and the list still holds a single toast.
  expect(showToast.mock.calls).toMatchObject([[{ method: 'error', title: 'Your transaction failed' }]])
})

// Each row gives the changes to the decoded transaction, the reason kept with the confirmed entry,
// and the message expected. An undefined reason means that no confirmed entry is written, and then
// no toast may appear.
it.each([
  [
    'failed in its block',
    { status: EDecodedTxStatus.Failed },
    {},
    /^Nothing was deposited.* fee was charged/,
  ],
  ['lost its place', {}, { replacedBy: { txid: '0xother' } }, /^Another transaction took its place/],
  ['was refused once its page was gone', {}, { refusal: 'Too little gold' }, /^Too little gold$/],
  ['was refused at once, as its page says', {}, undefined, undefined],
])('speaks of a fee only where one was charged: an order that %s', async (_, ended, reason, told) => {
  const app = await createSendTestSet(chain)
  listen()
  const { serviceApp, serviceStaking, simpleDb } = app.backgroundApi
  const showToast = vi.spyOn(serviceApp, 'showToast')
  await send({ app, fee: '2' })
  // As the journal writes it down.
  await simpleDb.localHistory.changeAccount({ ...app.account, accountAddress: app.address }, (row) => {
    const [tx] = row.pendingTxs
    if (!tx) return undefined
    // Dropped is the default and ended is spread last, so the first row's Failed replaces it.
    const decodedTx = { ...tx.decodedTx, status: EDecodedTxStatus.Dropped, ...ended }
    return {
      pendingTxs: [],
      confirmedTxs: reason ? [{ ...tx, ...reason, decodedTx }] : [],
      payments: { [tx.id]: { ...row.payments[tx.id], refused: tx } as KeptPayment },
    }
  })
  await serviceStaking.updateEarnOrders()
  expect(showToast.mock.calls.map(([{ message }]) => message)).toEqual(
    told ? [expect.stringMatching(told)] : [],
  )
})

it('never takes the cancellation of an order for the order', async () => {
  const app = await createSendTestSet(chain)
  const heard = listen()
  const first = await send({ app, fee: '2' })
  await replace(app, EReplaceTxType.Cancel)
  await end(app)
  // The first id is heard when the order is sent and again when it is over; the id of the
  // cancellation must not appear.
  await vi.waitFor(() => expect(heard).toEqual([first, first]))
})

it('tells it after the next start if the server was away', async () => {
  const app = await createSendTestSet(chain)
  listen({ isAway: true })
  const first = await send({ app, fee: '2' })
  const heard = listen()
  // A second app starts with nothing in memory, so it can know of the order only from what was
  // stored.
  const backgroundApi = await app.startApp()
  await backgroundApi.serviceStaking.updateEarnOrders()
  // Compared as a set, because the id may be reported more than once while both apps are running.
  expect(new Set(heard)).toEqual(new Set([first]))
  // The app that was closed would go on trying, into other tests.
  await app.backgroundApi.serviceStaking.updateEarnOrders()
})

it('tells nothing of a payment that stands in the order’s place', async () => {
  const app = await createSendTestSet(chain)
  const heard = listen()
  // Without call data this is a plain payment. send still attaches stakingInfo to it, yet no order
  // may be reported.
  await send({ app, fee: '2', data: '0x' })
  // Waiting for an update gives a wrong report the chance to show up before the list is checked.
  await app.backgroundApi.serviceStaking.updateEarnOrders()
  expect(heard).toEqual([])
})
