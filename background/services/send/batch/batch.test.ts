/*
 * Sends payments through the whole background to a test chain and compares what the service
 * returns with the node, the signature records and the local history. The chain is started once
 * for all tests, while each test sets up its own app. Calls to the node pass through
 * `chain.carry`, which a test replaces to refuse or watch them. It has to let them through again
 * at the end, as the next test uses the same chain.
 */
import { Wallet } from 'ethers'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { createSendTestSet, prepareEvmPayment, startSendTestChain } from '../../../testing/createSendTestSet'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETransactionType } from '@shared/enums/transactionType'

let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The setting outlasts a test. Left on, it would make later sends sign and not broadcast.
afterEach(() => devSettingsPersistAtom.set(JOTAI_RESET))

/**
 * A new address starts with nothing, so its balance is exactly what the test paid.
 */
const newAddress = () => Wallet.createRandom().address
/**
 * The refusal is in the body: the HTTP status is 200 all the same.
 */
const refusal = {
  url: '',
  status: 200,
  headers: {},
  body: new TextEncoder().encode('{"code":1,"message":"insufficient funds for gas * price + value"}'),
}

it('goes on after the steps that went out, and tells of the one that counts', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceSend, serviceSignature } = backgroundApi
  const to = newAddress()
  const payment = await prepareEvmPayment({ ...app, to, amount: '1' })
  const token = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token, amount: '1' } }
  // Makes three steps of one payment. Each gets its own uuid, by which a second call knows what to
  // skip, and only the last carries `stakingInfo`.
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [{}, {}, { stakingInfo }].flatMap((fields, step) =>
      structuredClone(payment.unsignedTxs).map((tx) => ({ ...tx, ...fields, uuid: `step ${step}` })),
    ),
    nonceInfo: { nonce: 0 },
  })
  // Counted up from the given nonce 0, which must not be taken for a missing one.
  expect(unsignedTxs.map(({ nonce }) => nonce)).toEqual([0, 1, 2])

  // Both calls get this same array. It is all that tells the second where the first stopped.
  const successfullySentTxs: string[] = []
  const sign = vi.spyOn(serviceSend, 'signTransaction')
  const send = () => serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, successfullySentTxs })
  // With one step out, the next broadcast is refused. Everything else still reaches the node.
  chain.carry.mockImplementation(async ({ call, answer }) =>
    call === 'send-transaction' && successfullySentTxs.length === 1 ? refusal : answer(),
  )
  await expect(send()).rejects.toThrow(/doesn’t cover/)
  // Step 1 was signed and then refused, hence two signatures but one uuid. Step 2 was never
  // reached.
  expect([successfullySentTxs, sign.mock.calls.length]).toEqual([['step 0'], 2])

  chain.carry.mockImplementation(({ answer }) => answer())
  // Skips step 0 and signs steps 1 and 2, which makes four signatures in all. Of the two results
  // only the one with `stakingInfo` is returned.
  expect(await send()).toMatchObject([{ signedTx: { stakingInfo, uuid: 'step 2' } }])
  expect([successfullySentTxs.length, sign.mock.calls.length]).toEqual([3, 4])
  await chain.mine()
  // Three payments of 1 coin with 18 decimals. Had step 0 been sent again, it would be four.
  expect(await chain.node.getBalance(to)).toBe(3n * 10n ** 18n)
  const records = await serviceSignature.getSignedTransactions()
  // Newest first. The refused attempt adds no fourth record.
  expect(records.map(({ data }) => data.type)).toEqual([
    ETransactionType.EARN,
    ETransactionType.SEND,
    ETransactionType.SEND,
  ])
  // By what it is, and not by its name, the list finds its picture.
  const coin = { networkId: account.networkId, address: '', isNative: true }
  expect(records.map(({ data }) => data)).toMatchObject([
    { send: { token: coin } },
    { token: coin },
    { token: coin },
  ])
})

it('keeps as pending only what went out', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account } = app
  const { serviceHistory, serviceSend, serviceSignature } = backgroundApi
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  const countPending = async () => (await serviceHistory.getAccountLocalPendingTxsNonceList(account)).length
  const settings = { alwaysSignOnlySendTx: true }

  // Shared by all three calls: if a run that only signs added its uuid, the last call would skip
  // the payment.
  const successfullySentTxs: string[] = []
  await serviceSend.batchSignAndSendTransaction({ ...payment, signOnly: true, successfullySentTxs })
  await devSettingsPersistAtom.set({ enabled: true, settings })
  const results = await serviceSend.batchSignAndSendTransaction({ ...payment, successfullySentTxs })
  expect(results).toMatchObject([{ isOnlySigned: true }])
  expect([await countPending(), successfullySentTxs]).toEqual([0, []])
  // The pending count includes what still waits for a block, so 0 means that the node got nothing.
  expect(await chain.node.getTransactionCount(app.address, 'pending')).toBe(0)
  // Signing is recorded even when nothing is sent.
  expect(await serviceSignature.getSignedTransactions()).toHaveLength(2)

  // The setting counts in developer mode only.
  await devSettingsPersistAtom.set({ enabled: false, settings })
  await serviceSend.batchSignAndSendTransaction({ ...payment, successfullySentTxs })
  expect([await countPending(), successfullySentTxs.length]).toEqual([1, 1])
})

it('records also what is sent by itself, as the steps of a swap are', async () => {
  const app = await createSendTestSet(chain)
  const { serviceSend, serviceSignature } = app.backgroundApi
  const { unsignedTxs } = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  // Goes past the batch, so the record has to come from `signAndSendTransaction` itself.
  const sent = await Promise.all(
    unsignedTxs.map((unsignedTx) => serviceSend.signAndSendTransaction({ ...app.account, unsignedTx })),
  )
  expect(await serviceSignature.getSignedTransactions()).toMatchObject([{ hash: sent[0]?.txid }])
})

it('has sent what it can no longer write down', async () => {
  const app = await createSendTestSet(chain)
  const { serviceHistory, serviceSend, serviceSignature, simpleDb } = app.backgroundApi
  const payment = await prepareEvmPayment({ ...app, to: newAddress(), amount: '1' })
  const diskIsFull = new Error('The disk is full')
  vi.spyOn(serviceSignature, 'addItemFromSendProcess').mockRejectedValue(diskIsFull)
  // The history fails only from the broadcast on. What is written before it still succeeds, as on
  // a disk that fills up at the worst moment.
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call === 'send-transaction') {
      vi.spyOn(simpleDb.localHistory, 'changeRows').mockRejectedValue(diskIsFull)
    }
    return answer()
  })
  // It must not throw: the payment is out, and an error would invite the user to pay again.
  const [sent] = await serviceSend.batchSignAndSendTransaction(payment)
  const nextNonce = await serviceSend.getNextNonce({ ...app.account, accountAddress: app.address })
  const [entry] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  // The payment took nonce 0, so the next must be 1, or a second payment would compete with the
  // first.
  expect([entry?.decodedTx.txid, nextNonce]).toEqual([sent?.signedTx.txid, 1])
  chain.carry.mockImplementation(({ answer }) => answer())
})

it('keeps what an outside wallet sent, and sends nothing itself', async () => {
  const app = await createSendTestSet(chain)
  const { serviceAccount, serviceHistory, serviceSend } = app.backgroundApi
  const { address } = app
  const { accounts } = await serviceAccount.addExternalAccount({
    connectResult: {
      connectionInfo: { evmInjected: { global: 'ethereum', name: 'Other wallet' } },
      accountInfo: {
        name: 'Outside',
        createAtNetwork: app.account.networkId,
        impl: 'evm',
        networkIds: [app.account.networkId],
        addresses: { evm: address },
      },
    },
  })
  const account = { ...app.account, accountId: accounts[0]?.id ?? '' }
  const payment = await prepareEvmPayment({ ...app, account, to: newAddress(), amount: '1' })
  // A made-up hash of 32 bytes. The node doesn't know it, so in the history it can come only from
  // the outside wallet's answer.
  const txid = `0x${'ab'.repeat(32)}`
  vi.spyOn(app.backgroundApi.serviceDappSide, 'sendTransaction').mockResolvedValue({
    txid,
    rawTx: '',
    encodedTx: {},
  })
  // Forgets the calls made while preparing but keeps how they are answered, so the check below
  // sees this send alone.
  chain.carry.mockClear()
  expect(await serviceSend.batchSignAndSendTransaction(payment)).toMatchObject([{ signedTx: { txid } }])
  expect(chain.carry.mock.calls.map(([{ call }]) => call)).not.toContain('send-transaction')
  const [entry] = await serviceHistory.getAccountsLocalHistoryTxs(account)
  expect(entry?.decodedTx).toMatchObject({ txid, status: 'Pending' })
})
