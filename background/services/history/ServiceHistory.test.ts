/*
 * Sends real payments on a local test chain and checks how the history list and the journal follow
 * them from waiting to settled, replaced or taken back. The tests share one chain, and each makes
 * its own app and account on it, so nonces start at 0 in each. Blocks come when a test calls for
 * them, which lets it read the list before and after. What a node or explorer might wrongly tell
 * is put in by spies, and the passing of time by moving the clock.
 */
import { Wallet } from 'ethers'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import {
  createSendTestSet,
  networkId,
  prepareEvmPayment,
  startSendTestChain,
} from '../../testing/createSendTestSet'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { Pending, Confirmed, Failed } = EDecodedTxStatus
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
// Moving the system time replaces the clock even without fake timers, so it has to be given back,
// or the next test would start minutes ahead.
afterEach(() => void vi.useRealTimers())
afterAll(() => chain.stop())

/** By then, the nodes behind one address agree. */
const waitForNodes = () => void vi.setSystemTime(Date.now() + 300_000)

it.each([
  { teller: 'the wallet server', isCustomNetwork: false },
  { teller: "the node of the user's own network", isCustomNetwork: true },
])(
  'shows a payment and its faster copy as one, until $teller has it in a block',
  async ({ isCustomNetwork }) => {
    const app = await createSendTestSet(chain)
    const { backgroundApi, account } = app
    const { serviceCustomRpc, serviceHistory, serviceNetwork, serviceSend } = backgroundApi
    if (isCustomNetwork) {
      // The user's own node is the same test chain, so both cases see the same blocks and differ
      // in whom the service asks.
      await serviceCustomRpc.addCustomRpc({
        customRpc: { networkId, rpc: chain.url, enabled: true, isCustomNetwork },
      })
      vi.spyOn(serviceNetwork, 'isCustomNetwork').mockResolvedValue(true)
    }
    const onChange = vi.fn()
    appEventBus.on(EAppEventBusNames.HistoryTxStatusChanged, onChange)
    // Pairs of id and status, compared as a whole list: a second entry for the same payment would
    // fail the check as surely as a wrong status.
    const readHistory = async () =>
      (await serviceHistory.fetchAccountHistory(account)).txs.map(({ decodedTx }) => [
        decodedTx.txid,
        decodedTx.status,
      ])

    const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
    const [first] = await serviceSend.batchSignAndSendTransaction(payment)
    expect(await readHistory()).toEqual([[first?.signedTx.txid, Pending]])

    // The replacement is built from the stored entry, as it is this entry's id that the second
    // send must name.
    const [pending] = await serviceHistory.getAccountsLocalHistoryTxs(account)
    if (!pending) throw new Error('Nothing is pending')
    const replaceType = EReplaceTxType.SpeedUp
    const vault = await vaultFactory.getVault(account)
    const encodedTx = await vault.buildReplaceEncodedTx({ decodedTx: pending.decodedTx, replaceType })
    const feeInfos = payment.feeInfos.map((fee) => {
      // Cloned, because the doubling below writes into the fee object, and payment.feeInfos would
      // otherwise change with it.
      const { gasEIP1559, ...feeInfo } = structuredClone(fee.feeInfo)
      if (!gasEIP1559) throw new Error('No fee')
      // Prices are strings, so they go through a number and back: '1.5' becomes '3'.
      const double = (price: string) => String(Number(price) * 2)
      // Cap and tip are raised together, since Ethereum nodes commonly refuse a second transaction
      // with the same nonce unless it pays clearly more in both.
      gasEIP1559.maxFeePerGas = double(gasEIP1559.maxFeePerGas)
      gasEIP1559.maxPriorityFeePerGas = double(gasEIP1559.maxPriorityFeePerGas)
      return { ...fee, feeInfo: { ...feeInfo, gasEIP1559 } }
    })
    const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
      ...account,
      unsignedTxs: [await serviceSend.buildUnsignedTx({ ...account, encodedTx })],
      feeInfos,
    })
    // Ties the new send to the waiting entry. By this the list can show one payment where two were
    // signed.
    const replaceTxInfo = { replaceHistoryId: pending.id, replaceType }
    const [second] = await serviceSend.batchSignAndSendTransaction({
      ...account,
      unsignedTxs,
      feeInfos,
      replaceTxInfo,
    })
    expect(second?.signedTx.txid).not.toBe(first?.signedTx.txid)
    // Still one entry, now with the id of the copy, and nobody has been told of a change: a
    // replacement alone doesn't settle anything.
    expect(await readHistory()).toEqual([[second?.signedTx.txid, Pending]])
    expect(onChange).not.toHaveBeenCalled()

    await chain.mine()
    expect(await readHistory()).toEqual([[second?.signedTx.txid, Confirmed]])
    // Neither the copy nor the first payment may keep the nonce waiting, although just one of them
    // is in the block.
    expect(await serviceHistory.getAccountLocalPendingTxsNonceList(account)).toEqual([])
    expect(onChange).toHaveBeenCalledOnce()
    // The bus outlives the test, and the listener would go on hearing the payments of later ones.
    appEventBus.off(EAppEventBusNames.HistoryTxStatusChanged, onChange)
  },
)

it('keeps a payment that waits at its node, though an explorer calls it failed', async () => {
  const app = await createSendTestSet(chain)
  const { serviceHistory, serviceSend } = app.backgroundApi
  const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
  await serviceSend.batchSignAndSendTransaction(payment)
  const [waiting] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  if (!waiting) throw new Error('Nothing waits')
  // Keeps the id of the waiting entry, so that the explorer's failure meets the stored payment and
  // isn't taken for another one.
  const told = { ...waiting, decodedTx: { ...waiting.decodedTx, status: Failed } }
  const page = { txs: [told], addressMap: {}, hasMore: false, isFromExplorer: true }
  // The list asks through the service's own method, so a spy there replaces the answer from the
  // chain and leaves the joining with stored entries real.
  vi.spyOn(serviceHistory, 'fetchAccountOnChainHistory').mockResolvedValue(page)
  const { txs } = await serviceHistory.fetchAccountHistory(app.account)
  expect(txs.map(({ decodedTx }) => decodedTx.status)).toEqual([Pending])
})

it('has on a token’s own page what the server alone knows of a payment', async () => {
  const app = await createSendTestSet(chain)
  const { serviceHistory, serviceSend } = app.backgroundApi
  const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
  await serviceSend.batchSignAndSendTransaction(payment)
  await chain.mine()
  const query = { ...app.account, tokenIdOnNetwork: '' }
  const page = await serviceHistory.fetchAccountHistory(query)
  // A copy, so that the prices set below are found in the second answer alone and not in what was
  // fetched before.
  const told = structuredClone(page.txs)
  for (const { assetTransfer } of told[0]?.decodedTx.actions ?? []) {
    for (const send of assetTransfer?.sends ?? []) send.price = '2500'
  }
  vi.spyOn(serviceHistory, 'fetchAccountOnChainHistory').mockResolvedValue({ ...page, txs: told })
  // Only the mocked answer has the price 2500. Finding it in the list shows that the told entry
  // goes before the stored one.
  expect((await serviceHistory.fetchAccountHistory(query)).txs).toEqual(told)
})

it('shows a payment among all networks, pending and then confirmed', async () => {
  const app = await createSendTestSet(chain)
  const { serviceAllNetwork, serviceHistory, serviceSend } = app.backgroundApi
  await serviceAllNetwork.updateAllNetworksState({
    enabledNetworks: { [networkId]: true },
    disabledNetworks: {},
  })
  const account = { ...app.account, networkId: presetNetworksMap.zodoradaz.id }
  const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
  const [sent] = await serviceSend.batchSignAndSendTransaction(payment)
  const { accountId } = app.account
  // An entry keeps the network and account it was sent from, though the list was asked for under
  // another network id.
  const entry = { txid: sent?.signedTx.txid, networkId, accountId, currency: 'usd' }

  // Has to be read before the block comes: these pending entries are written down once more at the
  // end.
  const before = await serviceHistory.fetchAccountHistory(account)
  expect(before.txs[0]?.decodedTx).toMatchObject({ ...entry, status: Pending })
  await chain.mine()
  const after = await serviceHistory.fetchAccountHistory(account)
  expect(after.txs[0]?.decodedTx).toMatchObject({ ...entry, status: Confirmed })
  // As when the send itself is written down after its block has come.
  const { localHistory } = app.backgroundApi.simpleDb
  await localHistory.saveLocalHistoryTxs({ networkId, accountAddress: app.address, pendingTxs: before.txs })
  // The late write makes nonce 0 wait again in the store, yet the list read from it still shows
  // the payment as confirmed.
  expect(await serviceHistory.getAccountLocalPendingTxsNonceList(app.account)).toEqual([0])
  expect(await serviceHistory.getAccountsLocalHistoryTxs(account)).toEqual(after.txs)
})

it('ends a payment whose nonce another one took, as soon as the one is found or its node can surely tell', async () => {
  const app = await createSendTestSet(chain)
  const { backgroundApi, account, address } = app
  const countPending = async () => {
    // No transactions are told, so the journal has to find out by itself what became of the
    // payment.
    await backgroundApi.serviceJournal.look({
      accounts: [{ networkId, accountAddress: address }],
      toldTxs: [],
    })
    return (await backgroundApi.serviceHistory.getAccountLocalPendingTxsNonceList(account)).length
  }
  const pay = async () => {
    const payment = await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' })
    await backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  }
  await pay()
  await chain.mine()
  // Nonce 0 is used up here, so the next payment gets nonce 1, the one that the rival below takes
  // as 0x1.
  expect(await countPending()).toBe(0)

  await pay()
  // Lets the node send from this address without its key, past the app, which therefore knows
  // nothing of the rival.
  await chain.node.send('anvil_impersonateAccount', [address])
  // A plain transfer to itself: 0x5208 is 21000 gas, and 0x1000000000 is about 68.7 gwei, to
  // outbid the payment that waits with the same nonce.
  const other = { from: address, to: address, nonce: '0x1', gas: '0x5208', gasPrice: '0x1000000000' }
  await chain.node.send('eth_sendTransaction', [other])
  await chain.mine()
  // Some nodes keep no old states, and some forget old transactions.
  const vault = Object.getPrototypeOf(await vaultFactory.getVault(account))
  // Set on the prototype, so the spies also hold for other vaults of this class, whichever one the
  // journal works with.
  const withoutWinner = vi.spyOn(vault, 'findObstacle').mockResolvedValue({})
  const forgetful = vi.spyOn(vault, 'isTransactionKnown').mockResolvedValue(false)
  expect(await countPending()).toBe(1)
  waitForNodes()
  // Time alone ends nothing while the node doesn't know the transaction it is asked about: its
  // silence about the payment proves little.
  expect(await countPending()).toBe(1)
  forgetful.mockRestore()
  // Two looks in a row aren't enough either. The payment ends once the clock has moved 300 seconds
  // on from them.
  expect([await countPending(), await countPending()]).toEqual([1, 1])
  waitForNodes()
  expect(await countPending()).toBe(0)
  // The prototype is shared with the tests that follow, so the spy must not stay on it.
  withoutWinner.mockRestore()
})

it('lets a payment wait again when the chain takes its block back', async () => {
  const app = await createSendTestSet(chain)
  const { serviceHistory, serviceJournal, serviceSend } = app.backgroundApi
  const readStatus = async () => {
    const { txs } = await serviceHistory.fetchAccountHistory(app.account)
    return txs.map(({ decodedTx }) => decodedTx.status)
  }
  await serviceSend.batchSignAndSendTransaction(
    await prepareEvmPayment({ ...app, to: Wallet.createRandom().address, amount: '1' }),
  )
  // Taken after the send and before the block, so going back to it removes the block but not the
  // app's record of the payment.
  const before: unknown = await chain.node.send('evm_snapshot', [])
  await chain.mine()
  expect(await readStatus()).toEqual([Confirmed])
  await chain.node.send('evm_revert', [before])
  const accounts = [{ networkId, accountAddress: app.address }]
  const look = () => serviceJournal.findUndone({ accounts, toldTxs: [] })
  await look()
  await look()
  // Looks in quick succession could all have reached a node that lags behind, so the payment stays
  // confirmed until a later one agrees.
  expect(await readStatus()).toEqual([Confirmed])
  waitForNodes()
  await look()
  expect(await readStatus()).toEqual([Pending])
  expect(await serviceHistory.getAccountLocalPendingTxsNonceList(app.account)).toEqual([0])
  const [waiting] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  if (!waiting) throw new Error('Nothing is pending')
  expect(waiting.isLocalCreated).toBe(true)
  // The payment must be complete enough to be sped up again: same nonce 0, and 0xde0b6b3a7640000
  // is 10^18 wei, the amount of 1 that was sent.
  const replacement = serviceSend.buildReplaceEncodedTx({ ...waiting, replaceType: EReplaceTxType.SpeedUp })
  await expect(replacement).resolves.toMatchObject({ nonce: 0, value: '0xde0b6b3a7640000' })
})
