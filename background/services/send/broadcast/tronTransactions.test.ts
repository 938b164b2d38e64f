/*
 * Sends Tron payments through the wallet's background services to a scripted chain and checks what
 * was signed, what arrived and what the history says. A payment is prepared, signed and sent, then
 * looked up until its state is known; the steps are separate helpers so that a test can let time
 * pass or change the chain in between. The chain's `script` and its `sent` transactions are shared
 * by all tests and reset before each one, which also opens an account. Many tests turn on two
 * clocks, the chain's `script.timeMs` and the phone's `Date.now()`, which move apart unless a test
 * ties them together.
 */
import { Interface } from 'ethers'
import { TronWeb, utils } from 'tronweb'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { createSignerAccount, type Signer } from '@background/testing/createSignerAccount'
import type { TestAccount } from '@background/testing/createWalletTestSet'
import { findSame } from '../../../testing/findSame'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, readStates } from '../../../testing/pay'
import { preparePayment } from '@background/testing/preparePayment'
import { startScriptedTestChain } from '@background/testing/startScriptedTestChain'
import { vaultFactory } from '@chains/vaultFactory'
import { readEncodedTx, writeEncodedTx } from '@chains/tron/transactions/encodedTx'
import { buildContract } from '@chains/tron/core/rawData'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { createTronChain, usdt } from '../../../../tests/support/createTronChain'

const { Confirmed, Dropped, Failed, Pending } = EDecodedTxStatus
const { toHex } = TronWeb.address
const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'
const stranger = 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf'

const tron = createTronChain()
const { script, sent } = tron
/**
 * A copy taken before any test touches the script. `script` and `sent` are the chain's own
 * objects, so they are changed in place; a new object would leave the chain with the old one.
 */
const usual = { ...script }
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(tron)
})
afterAll(() => chain.stop())

let app: TestAccount
let address: string
/**
 * Replaces the shared `app` and `address`, so a test that calls it again goes on with the new
 * account, and `listPaid` follows.
 */
const openAccount = async (signer?: Signer) => {
  ;({ app, address } = await createSignerAccount({ ...tron, signer }))
}
beforeEach(async () => {
  Object.assign(script, usual)
  sent.clear()
  // Some tests lose every sending; without this the loss would last into the next test.
  chain.loseSending({ times: 0 })
  await openAccount()
})

/**
 * Leaves out what `prepare` fills in itself. A test that needs another recipient calls
 * `preparePayment` directly.
 */
type Payment = Omit<Parameters<typeof preparePayment>[0], 'backgroundApi' | 'account' | 'to'>
const prepare = (payment: Payment) => preparePayment({ ...app, to: friend, ...payment })
const send = ({ send: prepared }: Awaited<ReturnType<typeof prepare>>) =>
  app.backgroundApi.serviceSend.batchSignAndSendTransaction(prepared)
const pay = async (payment: Payment) => send(await prepare(payment))
/** Without what the accounts of earlier tests still send. */
const listPaid = () =>
  [...sent.values()]
    .map((text) => JSON.parse(text).raw_data)
    .filter(({ contract }) => contract[0].parameter.value.owner_address === toHex(address))

it.each([
  ['a phrase', 'TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH'],
  ['a device', 'TWer2Ygk5TEheHp3TPuYeqxmB6SsGZmaL6'],
] as const)('pays coins and tokens with %s, and the whole balance', async (signer, ownAddress) => {
  await openAccount(signer)
  expect(address).toBe(ownAddress)
  await pay({ amount: '1.5' })
  await pay({ amount: '2', tokenAddress: usdt.address })
  // The fee comes out of the amount when everything is sent: 100 − 0.345 = 99.655, which the chain
  // gets as 99,655,000 millionths.
  const { shown } = await prepare({ amount: '100', isMaxSend: true })
  expect(shown).toEqual({ amount: '99.655', fee: '0.345' })
  await pay({ amount: '100', isMaxSend: true })

  // The arguments of a token transfer as the contract reads them, each padded to 32 bytes. The
  // address loses its leading byte 41, and 2,000,000 is written as 1e8480.
  const words = [toHex(friend).slice(2), (2_000_000).toString(16)].map((word) => word.padStart(64, '0'))
  expect(listPaid().map(({ contract }) => contract[0].parameter.value)).toMatchObject([
    { to_address: toHex(friend), amount: 1_500_000 },
    { contract_address: toHex(usdt.address), data: `a9059cbb${words.join('')}` },
    { to_address: toHex(friend), amount: 99_655_000 },
  ])
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

// Too low a limit is lost with the payment, and too high a one can be spent.
it.each([
  { ownEnergy: 0, requiredEnergy: 65_000, limit: 3 * 6_845_000 },
  { ownEnergy: 65_000, requiredEnergy: 65_000, limit: 3 * (345_000 + 65_000 * 420) },
  { ownEnergy: 0, requiredEnergy: 9_000_000, limit: 150_000_000 },
])(
  'lets a token’s contract cost little more than was shown: $requiredEnergy energy, $ownEnergy there',
  async ({ limit, ...energy }) => {
    // The first limit is three times 345,000 + 65,000 × 100 = 6,845,000, so 20,535,000. When the
    // account's own energy covers the call, 420 per unit are reckoned instead of 100, which gives
    // 82,935,000. The last row would go far beyond 150,000,000 and is held there.
    Object.assign(script, energy)
    await pay({ amount: '2', tokenAddress: usdt.address })
    expect(listPaid()).toMatchObject([{ fee_limit: limit }])
  },
)

it('sends no tokens to their own contract, where they would be lost', async () => {
  const payment = { ...app, to: usdt.address, amount: '2', tokenAddress: usdt.address }
  // Refusals are matched by their translation key, which stays the same when the wording changes.
  const key = ETranslations.send_refused_own_contract
  await expect(preparePayment(payment)).rejects.toMatchObject({ key })
})

it('signs no token payment whose fee nobody could tell', async () => {
  // An estimate of zero for a contract call counts as no estimate, and the payment fails while it
  // is prepared, before there is anything to sign.
  script.requiredEnergy = 0
  await expect(prepare({ amount: '2', tokenAddress: usdt.address })).rejects.toThrow('Couldn’t estimate')
})

it('pays twice what is wanted twice, also within one moment', async () => {
  // A transaction's id is the hash of its content, so two equal payments of the same moment could
  // end up as one. With the random number held at 0, they have to differ without the help of
  // chance.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  for (const _time of [1, 2]) await pay({ amount: '1' })
  vi.mocked(Math.random).mockRestore()
  expect(listPaid()).toHaveLength(2)
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  // Either the chain takes the payment and just the answer is lost, or the payment itself is. The
  // sender sees the same in both cases and must act correctly without knowing which it was.
  chain.loseSending({ times: 1, isArriving })
  await pay({ amount: '1', uuid: 'one' })
  // The same uuid marks this as a retry of the first payment, not as a second one.
  await pay({ amount: '1', uuid: 'one' })
  await look(app)
  await look(app)
  // The single state also shows that the retry left no second entry in the history.
  expect([listPaid().length, await readStates(app)]).toEqual([1, [Confirmed]])
})

it('asks before it pays again tokens that the server alone calls failed', async () => {
  const payment = { to: friend, amount: '2', tokenAddress: usdt.address }
  // Lets every call through to the scripted server and changes one answer on the way back: the
  // details of a transaction report status 0 instead of 1. What the node itself says stays true.
  chain.carry.mockImplementation(async ({ call, answer }) => {
    const reply = await answer()
    const text = new TextDecoder().decode(reply.body)
    const told = call === 'detail' ? text.replace('"status":"1"', '"status":"0"') : text
    return { ...reply, body: new TextEncoder().encode(told) }
  })
  await pay(payment)
  await look(app)
  expect(await readStates(app)).toEqual([Failed])
  // The history believed the server, but the search before another payment gets the state right.
  // Otherwise the user would take the tokens for unpaid and send them twice.
  expect(await findSame(app, payment)).toMatchObject({ decodedTx: { status: Confirmed } })
})

it('knows by a refusal of the user’s own node that it has the payment already', async () => {
  const taken: unknown[] = []
  type Call = Parameters<typeof tron.answerNode>[0] & { id: number }
  // Stands in for the user's node. Batches are answered one by one in their order, bodies with an
  // `id` are JSON-RPC calls, and whatever has none is a transaction to broadcast.
  const answer = async (body: Call | Call[]): Promise<unknown> => {
    if (Array.isArray(body)) return Promise.all(body.map(answer))
    if ('id' in body) return { id: body.id, result: await tron.answerNode(body) }
    // Recorded before the connection breaks, as a node may have received what it never confirmed.
    // The next broadcast is then told that the transaction is a duplicate.
    taken.push(body)
    if (taken.length === 1) throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    return { code: 'DUP_TRANSACTION_ERROR', message: '447570207472616e73616374696f6e2e' }
  }
  vi.spyOn(app.backgroundApi.serviceCustomRpc, 'getCustomRpcForNetwork').mockResolvedValue({
    networkId: app.account.networkId,
    rpc: 'http://node.example/',
    enabled: true,
    isCustomNetwork: false,
  })
  // The mock that serves the scripted chain is kept, because requests over https still go to it
  // and the tests after this one need it back.
  const askServer = vi.mocked(platform.requests.send).getMockImplementation()
  const asked = new Set<string>()
  vi.mocked(platform.requests.send).mockImplementation(async (request) => {
    const { url, body } = request
    if (url.startsWith('https:') && askServer) return askServer(request)
    asked.add(url)
    const text = JSON.stringify(await answer(JSON.parse(String(body))))
    return { url, status: 200, headers: {}, body: new TextEncoder().encode(text) }
  })
  await pay({ amount: '1' })
  await look(app)
  if (askServer) vi.mocked(platform.requests.send).mockImplementation(askServer)
  const [entry] = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  // The duplicate counts as proof of arrival: the payment waits for its block and is neither still
  // being sent nor marked as refused.
  expect([entry?.decodedTx.status, entry?.sending, entry?.refusal]).toEqual([Pending, undefined, undefined])
  // The second broadcast carries the very same signed transaction. One signed anew would have
  // another id and could be paid beside the first.
  expect(taken[1]).toEqual(taken[0])
  // The node was asked at these two addresses and no others.
  expect(asked).toEqual(
    new Set(['http://node.example/jsonrpc', 'http://node.example/wallet/broadcasttransaction']),
  )
})

it('signs a payment anew only once the first has run out, by the node’s time', async () => {
  chain.loseSending({ times: Infinity })
  await pay({ amount: '1', uuid: 'one' })
  // A minute on the node's clock is not enough to give the payment up.
  script.timeMs += 61_000
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  // The node is now 241 seconds ahead of where it was, while the phone's clock has hardly moved. A
  // leap of the node's clock alone doesn't drop the payment either.
  script.timeMs += 180_000
  await look(app)
  // Minutes don't go by that fast.
  expect(await readStates(app)).toEqual([Pending])
  // Now the phone agrees that the time has gone by, for this one look.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(script.timeMs)
  await look(app)
  clock.mockRestore()
  expect(await readStates(app)).toEqual([Dropped])
  // Only the node's word says that it never got in.
  expect(await findSame(app, { to: friend, amount: '1' })).toMatchObject({ hasRunOut: true })

  chain.loseSending({ times: 0 })
  // The same uuid as before: since the first payment is dropped, the retry may be signed anew.
  // Both entries stay in the history, and one payment reaches the chain.
  await pay({ amount: '1', uuid: 'one' })
  await look(app)
  expect([listPaid().length, (await readStates(app)).toSorted()]).toEqual([
    1,
    [Confirmed, Dropped].toSorted(),
  ])
})

it('sends what has been looked at for longer than a transaction lasts', async () => {
  const opened = await prepare({ amount: '1' })
  // Ten minutes pass between preparing and sending, so the lifetime can't be counted from when the
  // payment was prepared.
  script.timeMs += 600_000
  await send(opened)
  expect(listPaid()).toHaveLength(1)
})

/** Time goes by while the user reads what is signed. */
const readFor = (ms: number) => {
  const { serviceSend } = app.backgroundApi
  const sign = serviceSend.signTransaction.bind(serviceSend)
  // Signs first and moves the chain's clock afterwards, so the signature exists but comes back
  // late. This holds for one signing; the next one takes no time.
  vi.spyOn(serviceSend, 'signTransaction').mockImplementationOnce(async (params) => {
    const signedTx = await sign(params)
    script.timeMs += ms
    return signedTx
  })
}

it('gives whoever reads a device ten minutes, and signs anew at once what nobody has got', async () => {
  await openAccount('a device')
  // Ties the phone's clock to the chain's, so both see the same time go by while the device is
  // read.
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => script.timeMs)
  readFor(500_000)
  await pay({ amount: '1' })
  expect(listPaid()).toHaveLength(1)
  // One second more than the 600 that a device gets. The payment is held back on the phone, so
  // nobody else has it.
  readFor(601_000)
  const payment = await prepare({ amount: '2', uuid: 'slow' })
  await expect(send(payment)).rejects.toThrow('nothing was sent')
  // That is why the same prepared payment can be signed again without a wait: the late one can't
  // turn up on the chain.
  await send(payment)
  clock.mockRestore()
  expect(listPaid()).toHaveLength(2)
})

it('tells how long a refused payment may still get in, and signs no other one before', async () => {
  // Its clock is ahead of the phone's by what was read.
  const phoneMs = script.timeMs
  // The phone's clock stands still, so the phone doesn't notice the 61 seconds and sends what the
  // node then refuses as too late.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(phoneMs)
  readFor(61_000)
  const payment = await prepare({ amount: '1', uuid: 'late' })
  await expect(send(payment)).rejects.toThrow('too late')
  // From here on the phone follows the chain, 61 seconds after signing. The refused payment has
  // left the phone and might still get in, so a second signature has to wait.
  clock.mockImplementation(() => script.timeMs)
  await expect(send(payment)).rejects.toThrow('confirm it again in 2 minutes')
  script.timeMs += 60_000
  await expect(send(payment)).rejects.toThrow('confirm it again in 1 minute')
  // 181 seconds after signing, the first payment is out of the running and the same one can be
  // signed again.
  script.timeMs += 60_000
  await send(payment)
  clock.mockRestore()
  expect(listPaid()).toHaveLength(1)
})

it('refuses what the server built for somebody else', async () => {
  // Swaps the recipient wherever it appears in the built transaction but leaves the id, which then
  // no longer fits the content.
  script.forge = (builtTx) => JSON.parse(JSON.stringify(builtTx).replaceAll(toHex(friend), toHex(stranger)))
  await expect(prepare({ amount: '1' })).rejects.toThrow('the id of another one')
  const { transactionBuilder } = tron.tronWeb
  // This one is consistent in itself, with a matching id and the user as payer. It can be told
  // apart just by comparing it with what was asked for.
  const other = await transactionBuilder.sendTrx(stranger, 1_000_000, address)
  script.forge = () => other
  await expect(prepare({ amount: '1' })).rejects.toThrow('another transaction than asked for')
})

it('shows an allowance as it will be signed, and what a site’s call takes along and may cost', async () => {
  const { backgroundApi, account } = app
  const { serviceGas, serviceSend } = backgroundApi
  const decode = (encodedTx: unknown) => serviceSend.buildDecodedTx({ ...account, unsignedTx: { encodedTx } })
  // Takes an allowance through the steps of a confirmation: prepare, estimate the fee, then write
  // the fee and the user's choice into the transaction. The result is what would be signed.
  const approve = async (approveInfo: ApproveInfo, tokenApproveInfo: TokenApproveInfo) => {
    const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, approveInfo })
    const { encodedTx } = unsignedTx
    const estimate = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress: address })
    const feeInfo: FeeInfoUnit = { common: estimate.common, feeTron: estimate.feeTron?.[0] }
    return serviceSend.updateUnsignedTx({ ...account, unsignedTx, feeInfo, tokenApproveInfo })
  }
  const tokenInfo =
    (await backgroundApi.serviceToken.getToken({
      ...account,
      tokenIdOnNetwork: usdt.address,
    })) ?? undefined
  const approveInfo = { owner: address, spender: friend, amount: '5', tokenInfo }
  // The site asks for 5 and the user changes it to 7, so 7 has to be shown. Without a limit the 7
  // is ignored, and the amount is the greatest 256-bit number, whose digits begin with 1157920892.
  for (const [isUnlimited, amount] of [
    [false, '7'],
    [true, expect.stringMatching(/^1157920892/)],
  ] as const) {
    const { encodedTx } = await approve(approveInfo, { allowance: '7', isUnlimited })
    expect(await decode(encodedTx)).toMatchObject({
      to: usdt.address,
      actions: [{ tokenApprove: { spender: friend, amount, symbol: 'USDT', isInfiniteAmount: isUnlimited } }],
    })
  }

  const vault = await vaultFactory.getChainOnlyVault(account)
  expect(await vault.checkIsContract(friend)).toBe(true)
  // An address without code belongs to no contract. An allowance for it is refused, while the same
  // one went through above.
  script.code = '0x'
  expect(await vault.checkIsContract(friend)).toBe(false)
  const toPerson = approve(approveInfo, { allowance: '7', isUnlimited: false })
  await expect(toPerson).rejects.toMatchObject({ key: ETranslations.send_refused_spender })

  const call = buildContract('TriggerSmartContract', {
    owner_address: toHex(address),
    contract_address: toHex(stranger),
    call_value: 3_000_000,
    data: '12345678',
  })
  const data = bytesHelpers.textToHex('=:b:thief')
  // Whatever the call takes along has to be visible: 3,000,000 millionths as 3 TRX, a limit of
  // 5,000,000,000 as 5,000 TRX, and the attached text in readable form.
  expect(await decode(writeEncodedTx({ contract: [call], fee_limit: 5_000_000_000, data }))).toMatchObject({
    to: '',
    extraInfo: { feeLimit: { amount: '5000', symbol: 'TRX' } },
    actions: [
      { functionCall: { to: stranger, args: [expect.stringContaining('"data":"12345678"')] } },
      { assetTransfer: { to: stranger, sends: [{ amount: '3', symbol: 'TRX' }] } },
    ],
    txDisplay: { components: [{ value: '=:b:thief' }] },
  })
  const words = [toHex(friend).slice(2), '5'].map((word) => word.padStart(64, '0'))
  const unnamed = buildContract('TriggerSmartContract', {
    owner_address: toHex(address),
    contract_address: toHex(stranger),
    data: `a9059cbb${words.join('')}`,
  })
  // The data has the form of a token transfer, but it is shown as a call marked `isOfToken`,
  // without a transfer beside it.
  expect(await decode(writeEncodedTx({ contract: [unnamed] }))).toMatchObject({
    actions: [{ functionCall: { to: stranger }, isOfToken: true }],
  })
  const lent = { owner_address: toHex(address), receiver_address: toHex(friend), balance: 9, lock: true }
  const { actions } = await decode(
    writeEncodedTx({ contract: [buildContract('DelegateResourceContract', lent)] }),
  )
  // The contract holds the receiver in hex; the user gets to see the address in its usual form.
  expect(actions).toMatchObject([{ functionCall: { args: [expect.stringContaining(friend)] } }])
})

it('signs the very call that a swap came with, also after a while', async () => {
  const { backgroundApi, account } = app
  const vault = await vaultFactory.getVault(account)
  // The spaces, the list of addresses and the fixed array of pairs make this signature harder to
  // encode than a plain transfer.
  const functionSelector = 'swap(address[], uint256, (uint256,bool)[2])'
  const router = Interface.from([`function ${functionSelector}`])
  const path = [friend, stranger].map((item) => `0x${toHex(item).slice(2)}`)
  const pairs = [
    [2n ** 255n, true],
    [1, false],
  ]
  // Behind the arguments, it says who brought the customer.
  const data = `${router.encodeFunctionData('swap', [path, 5, pairs])}c0ffee`
  const okxTx = {
    from: address,
    to: stranger,
    value: '3000000',
    data,
    signatureData: [JSON.stringify({ functionSelector })],
  }
  const { SWAP, BRIDGE } = ESwapTabSwitchType
  // `txCheck` confirms that the id belongs to the content, so the transaction can be signed as it
  // is.
  const swap = await vault.buildOkxSwapEncodedTx({ okxTx, type: SWAP })
  expect(utils.transaction.txCheck(swap)).toBe(true)
  const bridge = await vault.buildOkxSwapEncodedTx({ okxTx, type: BRIDGE })
  const calls = [swap, bridge].map((encodedTx) => readEncodedTx(encodedTx).raw_data)
  // A swap keeps the call data to the last byte, while a bridge loses the three bytes `c0ffee`
  // behind the arguments. `slice(2)` takes off the leading 0x.
  expect(calls).toMatchObject(
    [data, data.slice(0, -6)].map((expected) => {
      const value = { data: expected.slice(2), call_value: 3_000_000, contract_address: toHex(stranger) }
      return { fee_limit: 300_000_000, contract: [{ parameter: { value } }] }
    }),
  )
  // Without the signature of the function, the call for a bridge is refused.
  const other = { ...okxTx, signatureData: undefined }
  await expect(vault.buildOkxSwapEncodedTx({ okxTx: other, type: BRIDGE })).rejects.toThrow(
    'another function',
  )

  script.timeMs += 600_000
  const { serviceGas, serviceSend } = backgroundApi
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    encodedTx: swap,
    stakingInfo: { label: EEarnLabels.Stake, protocol: 'Pool' },
  })
  const { common, feeTron } = await serviceGas.estimateFee({
    ...account,
    encodedTx: swap,
    accountAddress: address,
  })
  const feeInfo = { common, feeTron: feeTron?.[0] }
  // Writes the estimated fee into the swap: the limit goes from 300,000,000 down to 20,535,000,
  // while the call data keeps even its tail.
  const unsignedTx = await serviceSend.updateUnsignedTx({ ...account, unsignedTx: prepared, feeInfo })
  await backgroundApi.serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs: [unsignedTx] })
  // A payment of the test before may still be on its way.
  expect(listPaid().at(-1)).toMatchObject({
    fee_limit: 3 * 6_845_000,
    contract: [{ parameter: { value: { data: data.slice(2) } } }],
  })
})

it('takes the key that it exports back as the same account', async () => {
  await importOwnKey(app, { key: await exportKey(app) })
})
