/*
 * Tests the steps between building a transaction and sending it: choosing a nonce, writing last
 * changes into a batch, judging the fee, asking about the recipient and decoding what is shown.
 * The tests with a test background create a fresh one and replace the server, the node or the
 * local history by spies, so an expected value follows from the answers given there. Developer
 * settings and the event bus live outside that background, so tests that touch them have to put
 * them back. Questions to the user travel over the bus and are answered through servicePromise, as
 * a dialog would.
 */
import { bech32 } from '@scure/base'
import { Address, OutScript, Transaction } from '@scure/btc-signer'
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createBtcVault } from '@chains/btc/testing/createBtcVault'
import { createHistoryTx } from '@chains/testing/testRecords'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { PendingQueueTooLong, PreCheckBeforeSendingCancelError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { decodeOrder } from './decodeOrder'

const { ada, cfx, cosmoshub, eth, kaspa, lightning, sol } = presetNetworksMap
const account = { accountId: 'imported--60--a', networkId: eth.id }
const { INTERACTED, NOT_INTERACTED, UNKNOWN } = EAddressInteractionStatus

/**
 * The data is all zeros, since only its length matters here: 32 bytes make the contract of a later
 * test, 20 the person.
 */
const writeCosmos = (length: number) => bech32.encode('cosmos', bech32.toWords(new Uint8Array(length)))

afterEach(async () => {
  vi.restoreAllMocks()
  // The settings atom outlives a test background. Left switched on, the mocked high fee would
  // answer 'high' for the tests that follow.
  await devSettingsPersistAtom.set(JOTAI_RESET)
})

// The next nonce is the first free one from the chain's nonce on. With 5 on the chain and 5, 6 and
// 8 pending it is 7, the gap, because 8 can't be mined before it. Pending nonces may come in any
// order, and those below the chain's, such as 2 and 3, don't count.
it.each([
  { pending: [], onChain: 5, next: 5 },
  { pending: [5, 6, 8], onChain: 5, next: 7 },
  { pending: [7, 5, 6], onChain: 5, next: 8 },
  { pending: [2, 3], onChain: 5, next: 5 },
  { pending: [], onChain: 0, next: 0 },
])('with $pending pending and $onChain on the chain, the next nonce is $next', async (given) => {
  const { serviceAccountProfile, serviceSend, simpleDb } = createTestBackground().backgroundApi
  vi.spyOn(simpleDb.localHistory, 'getPendingNonceList').mockResolvedValue(given.pending)
  const fetch = vi.spyOn(serviceAccountProfile, 'fetchAccountDetails')
  fetch.mockResolvedValue({ address: '0xa', nonce: given.onChain })
  expect(await serviceSend.getNextNonce({ ...account, accountAddress: '0xa' })).toBe(given.next)
})

it('gives no nonce while too many wait, or when the chain tells none', async () => {
  const { serviceAccountProfile, serviceSend, simpleDb } = createTestBackground().backgroundApi
  const fetch = vi.spyOn(serviceAccountProfile, 'fetchAccountDetails')
  fetch.mockResolvedValue({ address: '0xa', nonce: 3 })
  // Ten in a row from the chain's own nonce, 3 to 12, so there is no gap to fill and the queue
  // counts as too long.
  const waiting = Array.from({ length: 10 }, (_, index) => 3 + index)
  vi.spyOn(simpleDb.localHistory, 'getPendingNonceList').mockResolvedValue(waiting)
  const ask = () => serviceSend.getNextNonce({ ...account, accountAddress: '0xa' })
  await expect(ask()).rejects.toThrow(PendingQueueTooLong)
  // JSON.parse gets past the type, which has no room for such replies. The ten waiting nonces are
  // still mocked, so this also shows that a missing nonce is reported ahead of a long queue.
  for (const reply of ['{"address":"0xa"}', '{"address":"0xa","nonce":null}']) {
    fetch.mockResolvedValue(JSON.parse(reply))
    await expect(ask()).rejects.toThrow('Get on-chain nonce failed.')
  }
})

it('changes the amount only of a whole balance that is sent alone, and counts nonces up', async () => {
  const { serviceSend } = createTestBackground().backgroundApi
  // The stub returns the transaction untouched; what counts is the arguments each one was given,
  // read from the recorded calls.
  const update = vi
    .spyOn(serviceSend, 'updateUnsignedTx')
    .mockImplementation(async ({ unsignedTx }) => unsignedTx)
  const tx = { encodedTx: {} }
  const common = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
  const fees: FeeInfoUnit[] = ['1', '2'].map((gasPrice) => ({ common, gas: { gasPrice, gasLimit: '3' } }))
  const totals = {
    total: '',
    totalMin: '',
    totalNative: '',
    totalNativeMin: '',
    totalFiat: '',
    totalFiatMin: '',
  }
  const feeInfos = fees.map((feeInfo) => ({ feeInfo, ...totals }))
  const write = async (count: number, nativeAmountInfo: { amount?: string; maxSendAmount?: string }) => {
    // Without this, calls of an earlier write would show up in the next result.
    update.mockClear()
    const unsignedTxs = Array.from({ length: count }, () => tx)
    const changes = { feeInfos, nativeAmountInfo, nonceInfo: { nonce: 4 } }
    await serviceSend.updateUnSignedTxBeforeSending({ ...account, unsignedTxs, ...changes })
    return update.mock.calls.map(([call]) => [call.feeInfo, call.nonceInfo, call.nativeAmountInfo])
  }
  const maxSend = { maxSendAmount: '0.9' }
  // One transaction with a maxSendAmount is the only case that gets the native amount passed on. A
  // plain amount is dropped, and so is a maximum once there are two transactions. Those two get
  // their own fees by position and the nonces 4 and 5.
  expect(await write(1, maxSend)).toEqual([[fees[0], { nonce: 4 }, maxSend]])
  expect(await write(1, { amount: '1' })).toEqual([[fees[0], { nonce: 4 }, undefined]])
  expect(await write(2, maxSend)).toEqual([
    [fees[0], { nonce: 4 }, undefined],
    [fees[1], { nonce: 5 }, undefined],
  ])
})

it('gives an edited allowance to the last approval, and not to the one that takes the old one back', async () => {
  const { serviceSend } = createTestBackground().backgroundApi
  const update = vi
    .spyOn(serviceSend, 'updateUnsignedTx')
    .mockImplementation(async ({ unsignedTx }) => unsignedTx)
  const approve = (amount: string) => ({
    encodedTx: {},
    approveInfo: { owner: '0xa', spender: '0xb', amount },
  })
  const tokenApproveInfo = { allowance: '3', isUnlimited: false }
  // An approval of 0 takes the old allowance back before the new one of 5 is set. Were the edited
  // 3 written into both, the first would no longer clear anything. The last transaction has no
  // approveInfo and is handed the edit all the same.
  const unsignedTxs = [approve('0'), approve('5'), { encodedTx: {} }]
  await serviceSend.updateUnSignedTxBeforeSending({ ...account, unsignedTxs, tokenApproveInfo })
  const given = update.mock.calls.map(([call]) => call.tokenApproveInfo)
  expect(given).toEqual([undefined, tokenApproveInfo, tokenApproveInfo])
})

it('asks about a fee that is far too high, and whenever the server cannot tell', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceNetwork, serviceSend } = backgroundApi
  const preSendTransaction = vi.fn().mockRejectedValue(new Error('Offline'))
  answerServerCalls(backgroundApi, { preSendTransaction })
  const ask = (networkId = eth.id) => serviceSend.preCheckIsFeeInfoOverflow({ networkId, feeAmount: '1' })
  // Offline, Ethereum gives 'unchecked', while Lightning gives false because it is never asked
  // about.
  expect([await ask(), await ask(lightning.id)]).toEqual(['unchecked', false])
  vi.spyOn(serviceNetwork, 'isCustomNetwork').mockResolvedValue(true)
  expect(await ask()).toBe(false)
  // The mock setting alone does nothing; developer mode has to be enabled too.
  await devSettingsPersistAtom.set({ enabled: false, settings: { enableMockHighTxFee: true } })
  expect(await ask()).toBe(false)
  await devSettingsPersistAtom.set({ enabled: true, settings: { enableMockHighTxFee: true } })
  expect(await ask()).toBe('high')
  // Only the very first question got as far as the server: Lightning, the custom network and the
  // mocked fee are each settled before the call.
  expect(preSendTransaction).toHaveBeenCalledOnce()
})

// For Ethereum, price, node and paid are in wei per gas: what is offered, what the node names and
// what a confirmed transaction paid. An offer of 1e15 against 1e9 is a million times too much. On
// a wild day 9e10 is 90 times what was paid, yet under 1.3 times the node's price, so it passes.
// On an idle network even 40 times the node's price, 2e9 against 5e7, is usual. On Kaspa the
// number of inputs decides: 60 for one is high, 60 for a hundred is not.
it.each([
  ['a fee that no payment on Solana takes', sol, '1.1', {}, 'high'],
  ['a usual one', sol, '0.002', {}, false],
  ['a payment of one coin', kaspa, '60', { coins: 1 }, 'high'],
  ['one of a hundred coins', kaspa, '60', { coins: 100 }, false],
  ['a price far above that of the node', eth, '21', { price: 1e15, node: 1e9 }, 'high'],
  [
    'one far above what the account ever paid, by a node that lies as well',
    eth,
    '21',
    { price: 1e15, node: 1e15, paid: 1e9 },
    'high',
  ],
  ['the price of a wild day', eth, '0.05', { price: 9e10, node: 7e10, paid: 1e9 }, false],
  ['a call that takes much gas', eth, '0.05', { price: 2e9, node: 1e9, paid: 1e9 }, false],
  ['tips far above the price of an idle network', eth, '0.0006', { price: 2e9, node: 5e7 }, false],
  ['a first payment while the node is silent', eth, '0.05', { price: 1e12 }, false],
])(
  'judges by itself, whatever the server says: %s',
  async (_case, { id: networkId }, feeAmount, prices, expected) => {
    const { price = 0, node, paid, coins = 0 }: Partial<Record<string, number>> = prices
    const { backgroundApi } = createTestBackground()
    const { serviceAccountProfile, serviceSend, simpleDb } = backgroundApi
    // The server approves each fee, so a 'high' can only come from the vault's own check.
    answerServerCalls(backgroundApi, { preSendTransaction: async () => ({ success: true }) })
    const toHex = (amount: number) => `0x${amount.toString(16)}`
    // A case without a node price gets an empty reply, which stands for a silent node.
    vi.spyOn(serviceAccountProfile, 'sendProxyRequest').mockResolvedValue(node ? [toHex(node)] : [])
    const encodedPaid = { maxFeePerGas: toHex(paid ?? 0) }
    const confirmedTxs = paid
      ? [createHistoryTx({ networkId, encodedTx: encodedPaid, status: EDecodedTxStatus.Confirmed })]
      : []
    // The past payment has to be saved under the same network and address that are asked about
    // below, or it wouldn't be found for comparison.
    await simpleDb.localHistory.saveLocalHistoryTxs({ networkId, accountAddress: 'me', confirmedTxs })
    const encodedTx = { maxFeePerGas: toHex(price), inputs: Array(coins).fill({}) }
    const asked = { networkId, accountAddress: 'me', feeAmount, encodedTx }
    expect(await serviceSend.preCheckIsFeeInfoOverflow(asked)).toBe(expected)
  },
)

it('asks about a recipient that is a scam or a contract, and stops when the user cancels', async () => {
  const { serviceAccountProfile, servicePromise, serviceSend } = createTestBackground().backgroundApi
  const badge = { isCex: false, interacted: UNKNOWN, badges: [] }
  const getBadge = vi.spyOn(serviceAccountProfile, 'getAddressAccountBadge')
  const questions: string[] = []
  // Plays the user: goes on after a question about a contract and cancels at one about a scam. The
  // check waits for its promise, so a question left unanswered would hang the test.
  const answer = ({ promiseId: id, type }: { promiseId: number; type: string }) => {
    questions.push(type)
    if (type === 'contract') servicePromise.resolveCallback({ id, data: false })
    else servicePromise.rejectCallback({ id, error: new PreCheckBeforeSendingCancelError() })
  }
  appEventBus.on(EAppEventBusNames.CheckAddressBeforeSending, answer)
  const check = (isContract: boolean, isScam: boolean, isOrdered = false) => {
    getBadge.mockResolvedValue({ ...badge, isContract, isScam })
    const recipient = { networkId: eth.id, fromAddress: '0xa', toAddress: '0xb', isOrdered }
    return serviceSend.checkAddressBeforeSending(recipient)
  }
  await check(false, false)
  await check(true, false)
  // Providers take deposits by contracts, too.
  await check(true, false, true)
  // An order lifts the question about a contract but not the one about a scam. The recipient is
  // both here, and the scam is asked about first, so the cancelling ends the check before a
  // contract question.
  for (const isOrdered of [true, false]) {
    await expect(check(true, true, isOrdered)).rejects.toThrow(PreCheckBeforeSendingCancelError)
  }
  // The server may be silent, or not know.
  const vault = await vaultFactory.getChainOnlyVault({ networkId: eth.id })
  // The badge says no contract from here on, so a question can only come from the node's answer.
  // The spy sits on this one instance and relies on the service getting the same chain-only vault.
  const askNode = vi.spyOn(vault, 'checkIsContract').mockResolvedValueOnce(true)
  await check(false, false)
  askNode.mockRejectedValueOnce(new Error('Offline'))
  await check(false, false)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // This answer never comes, so only the check's own timer can end the wait. Awaiting the check
  // before the timers are run would hang.
  askNode.mockReturnValueOnce(new Promise(() => {}))
  const waiting = check(false, false)
  await vi.waitFor(() => expect(vi.getTimerCount()).toBe(1))
  vi.runAllTimers()
  vi.useRealTimers()
  await waiting
  // In order: the contract, the scam with and without an order, and the contract only the node
  // knew of. A node that fails or stays silent adds no question and doesn't stop the sending.
  expect(questions).toEqual(['contract', 'scam', 'scam', 'contract'])
  // The bus is shared, so a listener left behind would go on answering questions of later tests.
  appEventBus.off(EAppEventBusNames.CheckAddressBeforeSending, answer)
})

it.each([
  {
    network: ada,
    contract: 'addr1w8phkx6acpnf78fuvxn0mkew3l0fd058hzquvz7w36x4gtcyjy7wx',
    person: 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8',
  },
  { network: cosmoshub, contract: writeCosmos(32), person: writeCosmos(20) },
  {
    network: cfx,
    contract: 'cfx:acf2rcsh8payyxpg6xj7b0ztswwh81ute60tsw35j7',
    person: 'cfx:aapec3p391t1pexs98yr0wea2sve92uzfp2gkw4aw4',
  },
])('knows a contract on $network.name by its address', async ({ network, contract, person }) => {
  const vault = await vaultFactory.getChainOnlyVault({ networkId: network.id })
  // No server or node is mocked here: the form of the address has to be enough. On Cosmos, for
  // one, 32 bytes tell a contract from a person's 20.
  const found = await Promise.all([contract, person].map((address) => vault.checkIsContract(address)))
  expect(found).toEqual([true, false])
})

// The columns are what the badge adds, the network the address is saved for, and the questions
// expected when isPaidHere is set. An exchange passes, and so does a saved address paid before,
// whichever network it was saved for. Having been paid before isn't enough for one that isn't
// saved.
it.each([
  ['an exchange', { isCex: true }, undefined, []],
  ['an exchange that is a scam', { isCex: true, isScam: true }, undefined, ['scam']],
  ['a friend', { interacted: INTERACTED }, eth.id, []],
  ['a friend saved for another network', { interacted: INTERACTED }, 'evm--137', []],
  ['a friend for the first time', { interacted: NOT_INTERACTED }, eth.id, ['contract']],
  ['a friend whom only this phone knows to be paid before', { interacted: UNKNOWN }, eth.id, []],
  ['a stranger once more', { interacted: INTERACTED }, undefined, ['contract']],
])(
  'asks about a contract of %s only when it is paid by a swap or not known',
  async (_who, known, savedOn, asked) => {
    const { serviceAccountProfile, serviceAddressBook, servicePromise, serviceSend, simpleDb } =
      createTestBackground().backgroundApi
    // The local history names the payee in each case, written 0xB where the check asks for 0xb. It
    // tips the scale only where the badge is UNKNOWN; a clear NOT_INTERACTED still leads to the
    // question.
    const payee = { address: '0xB', networkId: eth.id, isCertain: true }
    vi.spyOn(simpleDb.localHistory, 'getPayees').mockResolvedValue([payee])
    const badge = { isCex: false, isScam: false, isContract: true, interacted: UNKNOWN, badges: [] }
    vi.spyOn(serviceAccountProfile, 'getAddressAccountBadge').mockResolvedValue({ ...badge, ...known })
    const entry = savedOn && { id: 'ann', name: 'Ann', address: '0xb', networkId: savedOn }
    vi.spyOn(serviceAddressBook, 'findItem').mockResolvedValue(entry || undefined)
    const questions: string[] = []
    const answer = ({ promiseId: id, type }: { promiseId: number; type: string }) => {
      questions.push(type)
      servicePromise.resolveCallback({ id, data: false })
    }
    appEventBus.on(EAppEventBusNames.CheckAddressBeforeSending, answer)
    const addresses = { networkId: eth.id, fromAddress: '0xa', toAddress: '0xb' }
    await serviceSend.checkAddressBeforeSending({ ...addresses, isPaidHere: true })
    expect(questions).toEqual(asked)
    await serviceSend.checkAddressBeforeSending(addresses)
    // Without isPaidHere the same recipient brings exactly one more question, even an exchange or
    // a friend. The scam also brings one and not two, though it is a contract as well.
    expect(questions).toHaveLength(asked.length + 1)
    appEventBus.off(EAppEventBusNames.CheckAddressBeforeSending, answer)
  },
)

it('shows of a withdrawal what it pays to others, and not what returns to the account', async () => {
  const { vault, account: owner } = await (
    await createBtcVault({ impl: 'btc', deriveType: 'BIP86' })
  ).prepare()
  const pool = 'bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqzk5jj0'
  const stranger = 'bc1qw508d6qejxtdg4y5r3zarvary0c5xw7kv8f3t4'
  const scriptOf = (address: string) => OutScript.encode(Address().decode(address))
  const listShown = async (recipient: string) => {
    const psbt = new Transaction()
    // The input belongs to the pool, so the account itself spends nothing. Of its 50,001,000
    // satoshis 50,000,000 go to the recipient, which is 0.5 BTC, and 1,000 are left as the fee.
    const witnessUtxo = { script: scriptOf(pool), amount: 50_001_000n }
    psbt.addInput({ txid: '01'.repeat(32), index: 0, witnessUtxo })
    psbt.addOutput({ script: scriptOf(recipient), amount: 50_000_000n })
    const encodedTx = await vault.buildInternalDappEncodedTx({
      internalDappTx: { psbtHex: bytesHelpers.bytesToHex(psbt.toPSBT()) },
      internalDappType: EInternalDappEnum.Staking,
    })
    const token = { address: '', symbol: 'BTC', name: 'Bitcoin', decimals: 8, isNative: true }
    const stakingInfo = { label: EEarnLabels.Withdraw, protocol: 'Pool', receive: { token, amount: '0.5' } }
    const { actions } = await decodeOrder({ vault, unsignedTx: { encodedTx, stakingInfo } })
    const transfers = actions.flatMap(({ assetTransfer }) => assetTransfer ?? [])
    // Boils a transfer down to whom it pays first and what it first brings in; undefined marks the
    // side it lacks.
    return transfers.map(({ sends, receives }) => [sends[0]?.to, receives[0]?.amount])
  }
  // The 0.5 comes from stakingInfo in both cases. An output to the account's own address adds no
  // row of its own, or the withdrawal would look like a payment too; one to a stranger does, next
  // to the promised 0.5.
  expect(await listShown(owner.address)).toEqual([[undefined, '0.5']])
  expect(await listShown(stranger)).toEqual([
    [undefined, '0.5'],
    [stranger, undefined],
  ])
})
