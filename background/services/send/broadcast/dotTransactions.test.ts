/*
 * Pays on simulated Polkadot networks, one reached through the wallet server and one only through
 * the user's own node. A test prepares or pays, moves blocks or the clock, looks at the chain, and
 * compares its ledger with the wallet's states. The first network lives through all tests and its
 * list of payments is never emptied, so each account comes with a new recipient and payments are
 * counted by that. Much here turns on two traits of these networks: a signed payment is good for a
 * limited number of blocks, and an emptied account vanishes and later starts over with its nonce.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { calculateFeeForSend } from '@chains/display'
import { writeAddress } from '@chains/dot/addresses/dotAddress'
import { ClientDot } from '@chains/dot/client/ClientDot'
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { InsufficientBalance, InvalidAddress, InvalidTokenAddress } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createPolkadotChain, otherDot } from '../../../../tests/support/createPolkadotChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createWalletTestSet } from '../../../testing/createWalletTestSet'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
/** The wallet server knows this one. */
const assetHub = createPolkadotChain('assetHub')
/** This one has only a node of the user's. */
const polkadot = createPolkadotChain()

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(assetHub)
})
afterAll(() => chain.stop())
// Only the loss of sendings is reset between tests. Whoever changes something else on the shared
// chain, such as holding back blocks, has to undo it.
beforeEach(() => chain.loseSending({ times: 0 }))

const createFriend = (prefix = 0) => {
  // A random key gives an account that doesn't exist on the chain yet, so a payment to it has to
  // bring the minimum deposit.
  const publicKey = bytesHelpers.bytesToHex(crypto.getRandomValues(new Uint8Array(32)))
  return writeAddress({ publicKey, prefix })
}

const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId: assetHub.networkId, signer })),
  friend: createFriend(),
})

/**
 * Like `pay`, but with a tip of 0.5 DOT. The fee is calculated anew with the tip, and the same fee
 * infos go into both the update and the sending, so that what is signed agrees with what is
 * recorded.
 */
async function payWithTip(app: TestAccount, params: Parameters<typeof pay>[1]) {
  const { serviceSend } = app.backgroundApi
  const { send } = await preparePayment({ ...app, ...params })
  const feeInfos = send.feeInfos.map(({ feeInfo }) => {
    const fee = { ...feeInfo, feeDot: { extraTipInDot: '0.5' } }
    return { feeInfo: fee, ...calculateFeeForSend({ feeInfo: fee, nativeTokenPrice: 0 }) }
  })
  const { unsignedTxs } = send
  const tipped = await serviceSend.updateUnSignedTxBeforeSending({ ...app.account, unsignedTxs, feeInfos })
  await serviceSend.batchSignAndSendTransaction({ ...send, unsignedTxs: tipped, feeInfos })
}
/**
 * Sorted, for tests where it matters which states there are but not which payment has which.
 */
const readSorted = async (app: TestAccount) => (await readStates(app)).toSorted()
/**
 * The recipient is the first argument of a coin transfer and the second of an asset transfer, so
 * it is looked for anywhere in the arguments.
 */
const countPaid = (to: string) => assetHub.payments.filter(({ args }) => Object(args).includes(to)).length

it.each([
  ['a phrase', /^14E9Stbj/],
  ['a device', /^13AYmj8x/],
] as const)(
  'pays with %s what is shown: the coin, an asset of the same name, and the whole balance',
  async (signer, ownAddress) => {
    const { app, address, friend } = await createAccount(signer)
    expect(address).toMatch(ownAddress)
    const coin = await pay(app, { to: friend, amount: '1.5' })
    expect(coin.sends).toMatchObject([{ to: friend, amount: '1.5', isNative: true, tokenIdOnNetwork: 'DOT' }])
    const asset = await pay(app, { to: friend, amount: '1.25', tokenAddress: otherDot.address })
    expect(asset.sends).toMatchObject([
      { to: friend, amount: '1.25', isNative: false, tokenIdOnNetwork: otherDot.address },
    ])
    const rest = await pay(app, { to: friend, amount: '98', isMaxSend: true })
    // 100 minus the 1.5 sent and three fees of 0.0156 is 98.4532. The typed 98 isn't used for the
    // whole balance.
    expect(rest.shown).toEqual({ amount: '98.4532', fee: '0.0156' })
    // The coin has 10 decimals and the asset of the same name has 6: 1.5 becomes 15,000,000,000
    // and 1.25 becomes 1,250,000. Only the last three are compared, since the list also holds
    // payments of earlier runs.
    expect(assetHub.payments.slice(-3)).toMatchObject([
      { call: 'balances.transferAllowDeath', args: [friend, '15000000000'] },
      { call: 'assets.transfer', args: [otherDot.address, friend, '1250000'] },
      { call: 'balances.transferAllowDeath', args: [friend, '984532000000'] },
    ])
    // Nothing remains with the sender, and the friend has 1.5 + 98.4532 coins. The asset isn't
    // part of this sum.
    expect([assetHub.readCoins(address), assetHub.readCoins(friend)]).toEqual(['0', '99.9532'])
    await look(app)
    expect(await readSorted(app)).toEqual([Confirmed, Confirmed, Confirmed])
    // Several hundred KB: once for all of it.
    expect(assetHub.asked.filter((method) => method === 'state_getMetadata')).toHaveLength(1)
  },
)

it('counts an asset as its network does, whatever the server says', async () => {
  const { app, friend } = await createAccount()
  const [told, wrong] = ['"decimals":6', '"decimals":8']
  // Changes the decimals in the text of whatever the server answers. If the wallet believed it,
  // 1.25 would go out as 125,000,000 units, a hundred times too much.
  chain.carry.mockImplementation(async ({ answer }) => {
    const reply = await answer()
    const text = replyText(reply).replaceAll(told, wrong)
    return { ...reply, body: new TextEncoder().encode(text) }
  })
  const { amounts } = await pay(app, { to: friend, amount: '1.25', tokenAddress: otherDot.address })
  expect(amounts).toEqual(['1.25 DOT'])
  expect(assetHub.payments.at(-1)).toMatchObject({ args: [otherDot.address, friend, '1250000'] })
})

it('signs nothing for another network because a node passes for one of it', async () => {
  const { app, friend } = await createAccount()
  const { send } = await preparePayment({ ...app, to: friend, amount: '1' })
  const { encodedTx } = checkIsDefined(send.unsignedTxs[0])
  const { vaultFactory } = await import('@chains/vaultFactory')
  const joystream = await vaultFactory.getChainOnlyVault({ networkId: presetNetworksMap.joystream.id })
  // The node of the other network now claims the genesis hash of the network that the payment was
  // built for. The refusal below therefore can't rest on the node's word alone.
  const lie = vi.spyOn(ClientDot.prototype, 'getGenesisHash').mockResolvedValue(assetHub.genesisHash)
  await expect(joystream.buildUnsignedTx({ encodedTx })).rejects.toThrow('of another network')
  lie.mockRestore()
})

it.each([true, false])(
  'pays once when the answer is lost (arrived: %s), and twice if asked to',
  async (isArriving) => {
    const { app, friend } = await createAccount()
    const lost = await preparePayment({ ...app, to: friend, amount: '1' })
    chain.loseSending({ times: 1, isArriving })
    await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
    const uuid = lost.send.unsignedTxs[0]?.uuid
    // Same uuid, other fee: the tip makes it a different transaction, and it still has to count as
    // the same payment.
    await payWithTip(app, { to: friend, amount: '1', uuid })
    await look(app)
    await look(app)
    expect([countPaid(friend), await readSorted(app)]).toEqual([1, [Confirmed]])
    // Without a uuid it is a payment that the user wants on top, even though recipient and amount
    // are the same.
    await payWithTip(app, { to: friend, amount: '1' })
    await look(app)
    expect([countPaid(friend), await readSorted(app)]).toEqual([2, [Confirmed, Confirmed]])
    // The tip of 0.5 DOT has arrived as 5,000,000,000 units, so the second payment was signed with
    // the fee that was set.
    expect(assetHub.payments.at(-1)).toMatchObject({ tip: 5_000_000_000 })
  },
)

it('gives a payment up once the network is past its last block, and then signs it anew', async () => {
  const { app, friend } = await createAccount()
  // Every try gets lost, also those made while looking, so the payment can never reach the chain
  // in this part.
  chain.loseSending({ times: Infinity })
  const { send } = await pay(app, { to: friend, amount: '1' })
  assetHub.mine(60)
  await look(app)
  expect(await readSorted(app)).toEqual([Pending])
  assetHub.mine(10)
  // Blocks that come too fast are a lie of the server, which may still have the payment.
  await look(app)
  expect(await readSorted(app)).toEqual([Pending])
  // Seven minutes later by the clock, the 70 blocks become believable. Only both together, blocks
  // and time, allow the payment to be given up.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 7 }))
  await look(app)
  clock.mockRestore()
  expect(await readSorted(app)).toEqual([Dropped])
  chain.loseSending({ times: 0 })
  // The same prepared payment is sent once more. It can't reuse the dropped signature, whose
  // blocks are over, and it gets an entry of its own beside the dropped one.
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(send)
  await look(app)
  expect([countPaid(friend), await readSorted(app)]).toEqual([1, [Confirmed, Dropped].toSorted()])
})

it('sends what was opened before the network changed its rules', async () => {
  const { app, friend } = await createAccount()
  const opened = await preparePayment({ ...app, to: friend, amount: '1' })
  // A signature on these networks covers the version of the network's rules. A payment signed with
  // the version from when it was opened would be refused, so it has to be read again before
  // signing.
  assetHub.polkadot.specVersion += 1
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(opened.send)
  clock.mockRestore()
  expect(countPaid(friend)).toBe(1)
})

it('says at the amount which deposit a new recipient or the sender lacks', async () => {
  const { app, address, friend } = await createAccount()
  const check = (amount: string, to = friend) =>
    app.backgroundApi.serviceValidator.validateSendAmount({
      ...app.account,
      to,
      amount,
      isNative: true,
      tokenBalance: '100',
    })
  const tooLittle = { info: { amount: '0.01' } }
  // 0.009 is below the 0.01 that a new account must hold, so the recipient would not come into
  // being.
  await expect(check('0.009')).rejects.toMatchObject(tooLittle)
  await check('0.01')
  // The own account exists already, so even 0.001 is enough there.
  await check('0.001', address)
  // Now the sender is the one who lacks the deposit: 100 - 99.995 leaves 0.005, less than 0.01.
  await expect(check('99.995')).rejects.toMatchObject(tooLittle)
  // Sending everything is allowed, because an account with nothing left needs no deposit.
  await check('100')
  // The account doesn't pay what a swap brings.
  const token = createSwapToken({ networkId: app.account.networkId, decimals: 10 })
  const checkPayout = (amount: string) =>
    app.backgroundApi.serviceSwap.checkPayout({ token, address: friend, amount })
  await expect(checkPayout('0.009')).rejects.toMatchObject(tooLittle)
  // The same amount was refused above for what it leaves to the sender. With a payout only the
  // recipient's side counts.
  expect(await checkPayout('99.995')).toBe('possible')
  // At the amount this looks fine, as 0.02 is left. The fee of 0.0156 brings that down to 0.0044,
  // below the deposit, and only the check of the prepared payment knows the fee.
  const payment = await preparePayment({ ...app, to: friend, amount: '99.98' })
  await expect(payment.check()).rejects.toMatchObject(tooLittle)
  // What is staked is there, but can't be sent.
  assetHub.give(address, '0').locked = 50_000_000_000n
  // 50,000,000,000 units are 5 DOT. With those locked, 99.98 of 100 can't be paid any more, and
  // this is reported before the matter of the deposit.
  await expect(payment.check()).rejects.toThrow(InsufficientBalance)
})

it('sends nothing twice to an account that a payment has emptied and somebody has filled again', async () => {
  const { app, address, friend } = await createAccount()
  const account = assetHub.give(address, '100')
  // Holding an asset can keep an account in existence. It has to be without any, so that paying
  // out the coins really removes it and its nonce starts over.
  account.assets = 0n
  assetHub.control.hold = true
  // The payment reaches the chain but the wallet gets no answer, so it has to find out by itself
  // what became of it.
  chain.loseSending({ times: 1, isArriving: true })
  await pay(app, { to: friend, amount: '100', isMaxSend: true })
  // Somebody sends 100 DOT to the emptied account. With coins and a fresh nonce, the old payment
  // could be made again if the wallet simply sent it once more.
  account.coins = 1_000_000_000_000n
  await look(app)
  await look(app)
  expect(countPaid(friend)).toBe(1)
  assetHub.mine(70)
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 7 }))
  await look(app)
  await look(app)
  // Blocks and time are both past the limit that drops a payment elsewhere. Here the fresh nonce
  // proves nothing about the old payment, so it stays pending and is neither dropped nor repeated.
  expect([countPaid(friend), await readStates(app)]).toEqual([1, [Pending]])
  clock.mockRestore()
  // The chain is shared with the tests that follow, and their payments would otherwise never get
  // into a block.
  assetHub.control.hold = false
})

it('keeps what was paid before an account was emptied apart from what it pays since', async () => {
  const { app, address, friend } = await createAccount()
  const account = assetHub.give(address, '100')
  account.assets = 0n
  // 100 minus the fee of 0.0156, which empties the account.
  await pay(app, { to: friend, amount: '99.9844', isMaxSend: true })
  await look(app)
  // 10 DOT come in afterwards, enough for the payment of 4 below.
  account.coins = 100_000_000_000n
  assetHub.mine(100)
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 10 }))
  assetHub.control.hold = true
  const { serviceHistory, serviceJournal } = app.backgroundApi
  const [first] = await serviceHistory.getAccountsLocalHistoryTxs(app.account)
  const { send } = await pay(app, { to: friend, amount: '4' })
  const { encodedTx: _encodedTx, ...decodedTx } = checkIsDefined(first).decodedTx
  // The account has started over, so the new payment has the nonce of the old one. Sender and
  // nonce together no longer tell one payment from another.
  expect(send.unsignedTxs).toMatchObject([{ nonce: decodedTx.nonce }])
  // As the server's history tells it.
  const toldTxs = [{ ...checkIsDefined(first), decodedTx }]
  const accounts = [{ networkId: assetHub.networkId, accountAddress: address }]
  // The server reports the old payment, with the same sender and nonce as the waiting one. The
  // waiting one must not be taken for confirmed because of that.
  await serviceJournal.look({ accounts, toldTxs })
  // The newest comes first: the payment of 4 still waits, the earlier one is done.
  expect(await readStates(app)).toEqual([Pending, Confirmed])
  assetHub.control.hold = false
  assetHub.mine()
  // Nothing is told by the server this time, so the confirmation has to come from the chain
  // itself.
  for (let count = 0; count < 2; count += 1) await serviceJournal.look({ accounts, toldTxs: [] })
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
  clock.mockRestore()
})

it('signs no payment that its block would refuse for a fee', async () => {
  const { app, address, friend } = await createAccount()
  const all = await preparePayment({ ...app, to: friend, amount: '100', isMaxSend: true })
  const assets = (amount: string) =>
    preparePayment({ ...app, to: friend, amount, tokenAddress: otherDot.address })
  // Both are prepared before anything on the chain changes. `check` reads the state anew on each
  // call, which is why the same payment can pass now and fail further down.
  const [few, enough] = [await assets('0.009'), await assets('0.01')]
  await all.check()
  await enough.check()
  // The friend holds nothing of the asset yet, and its minimum is 0.01. The chain would refuse
  // 0.009 and keep the fee.
  await expect(few.check()).rejects.toMatchObject({ info: { amount: '0.01', unit: 'DOT' } })
  // Something else needs the account, so that it can't be emptied.
  assetHub.give(address, '0').consumers = 1
  await expect(all.check()).rejects.toMatchObject({ key: ETranslations.send_error_reserve })
  // An asset that isn't sufficient can't bring an account into being by itself. The recipient then
  // needs coins of its own first, whatever the amount of the asset.
  Object.assign(assetHub.polkadot, { isAssetSufficient: false })
  await expect(enough.check()).rejects.toMatchObject({
    key: ETranslations.form_amount_recipient_deposit,
  })
  // With 1 DOT the friend's account exists, and the very payment that was just refused is fine.
  assetHub.give(friend, '1')
  await enough.check()
})

it('refuses addresses of other networks, slips of the pen and more than one recipient', async () => {
  const { app, address, friend } = await createAccount()
  // The first two are well formed but carry the prefixes of other networks. The third has its last
  // character changed, and the condition makes sure that it really becomes a different one.
  const wrong = [
    createFriend(2),
    createFriend(42),
    `${friend.slice(0, -1)}${friend.endsWith('1') ? '2' : '1'}`,
  ]
  for (const to of wrong)
    await expect(preparePayment({ ...app, to, amount: '1' })).rejects.toThrow(InvalidAddress)
  const transfer = { from: address, to: friend, amount: '1' }
  // As a number, it would be that of some other asset.
  const tokenInfo = { address: '0x1984', decimals: 6, name: 'A', symbol: 'A', isNative: false }
  // Read as a number, 0x1984 is 6532, which may well be the id of another asset. Only the plain
  // decimal form may pass as an id.
  await expect(
    app.backgroundApi.serviceSend.buildUnsignedTx({
      ...app.account,
      transfersInfo: [{ ...transfer, tokenInfo }],
    }),
  ).rejects.toThrow(InvalidTokenAddress)
  const { serviceValidator } = app.backgroundApi
  const checkToken = (text: string) => serviceValidator.checkIsTokenAddress({ ...app.account, address: text })
  expect([await checkToken(otherDot.address), await checkToken('0x1984')]).toEqual([true, false])
  await expect(
    app.backgroundApi.serviceSend.buildUnsignedTx({ ...app.account, transfersInfo: [transfer, transfer] }),
  ).rejects.toThrow('One transaction can pay one recipient only')
})

it('takes the key that it exports back as the same account', async () => {
  const { app, friend } = await createAccount()
  // The exported key goes through the import like one typed by the user. The new account has no
  // coins of its own, so the payment below only works if it is the same account.
  const imported = await importOwnKey(app, { key: await exportKey(app) })
  await pay(imported, { to: friend, amount: '1' })
  expect(assetHub.readCoins(friend)).toBe('1')
})

it('works without any server where the user gave a node, also one that loses answers', async () => {
  const { networkId } = polkadot
  const { backgroundApi, addAccount } = await createWalletTestSet({ networkId })
  const requests = vi.mocked(platform.requests.send)
  // Kept to be put back at the end, because the mock of the requests is shared with whatever runs
  // after this test.
  const toServer = requests.getMockImplementation()
  backgroundApi.serviceCustomRpc.isLocalStart = true
  const rpc = 'https://dot.example'
  const lost: string[] = []
  // Answers one call as a node would. When the chain refuses something it throws, and this must
  // become a proper JSON-RPC error; a thrown exception would look like a broken connection, after
  // which a payment counts as lost and not as refused.
  const answer = ({ id, ...call }: { id: number; method: string; params: unknown }) => {
    try {
      return { jsonrpc: '2.0', id, result: polkadot.callNode(call) }
    } catch (error) {
      return {
        jsonrpc: '2.0',
        id,
        error: { code: 1010, message: 'Invalid Transaction', data: String(error) },
      }
    }
  }
  requests.mockImplementation(async (request) => {
    // Makes the test fail on any request that goes to the wallet server or elsewhere, and not to
    // the user's node.
    if (request.url !== rpc) throw new Error(`Nobody should ask ${request.url}`)
    const body = JSON.parse(String(request.body))
    const text = JSON.stringify(Array.isArray(body) ? body.map(answer) : answer(body))
    // Thrown only after the call was carried out above, so a payment that loses its answer is on
    // the chain nevertheless. A batch is an array without a method of its own and is never lost.
    if (lost.includes(body.method)) throw new RequestError({ kind: 'network', message: 'It broke off' })
    return { url: request.url, status: 200, headers: {}, body: new TextEncoder().encode(text) }
  })
  await expect(
    backgroundApi.serviceCustomRpc.getCustomRpcStatus({ networkId, rpcUrl: rpc }),
  ).resolves.toMatchObject({ bestBlockNumber: 23_456_789 })
  const customRpc = { networkId, rpc, enabled: true, isCustomNetwork: false }
  await backgroundApi.serviceCustomRpc.addCustomRpc({ customRpc })
  const app = await addAccount()
  const { address } = await backgroundApi.serviceAccount.getAccount(app.account)
  polkadot.give(address, '100')
  const friend = createFriend()

  const first = await pay(app, { to: friend, amount: '2' })
  expect(first.shown.fee).toBe('0.0156')
  // From here on the node takes payments but doesn't say so. The next one has to be found on the
  // chain by looking.
  lost.push('author_submitExtrinsic')
  await pay(app, { to: friend, amount: '3' })
  lost.pop()
  await look(app)
  // 100 minus payments of 2 and 3 and two fees of 0.0156 leaves 94.9688, the balance given here.
  const check = (amount: string) =>
    backgroundApi.serviceValidator.validateSendAmount({
      ...app.account,
      to: friend,
      amount,
      isNative: true,
      tokenBalance: '94.9688',
    })
  // This leaves 0.0155, which doesn't cover the fee and is far below the minimum of 1 DOT on this
  // network.
  await expect(check('94.9533')).rejects.toMatchObject({ info: { amount: '1' } })
  // What the fee leaves may be typed, too.
  await check('94.9532')
  await (await preparePayment({ ...app, to: friend, amount: '94.9532' })).check()
  // Pays the same 94.9532 as could have been typed, as the balances below show: 2 + 3 + 94.9532 is
  // 99.9532, and the sender has nothing left.
  await pay(app, { to: friend, amount: '95', isMaxSend: true })
  await look(app)
  expect(await readSorted(app)).toEqual([Confirmed, Confirmed, Confirmed])
  expect([polkadot.readCoins(address), polkadot.readCoins(friend)]).toEqual(['0', '99.9532'])
  requests.mockImplementation(checkIsDefined(toServer))
})
