/*
 * Runs the wallet's background services against an emulated TON network and checks what they show,
 * send, record and refuse. A test makes an account and a friend without any history, acts through
 * the app's services, and then reads balances from the chain and states from the app, which have
 * to agree. The chain is started once and shared, so whatever a test changes in it, such as its
 * config, has to be put back. Replies pass through one mock, carry, by which tests lose sendings
 * or rewrite what the server says. States move on when a test looks again.
 */
import { randomBytes } from 'node:crypto'
import { Address, beginCell, Dictionary } from '@ton/core'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { encodeComment } from '@chains/ton/messages/comment'
import { encodeJettonPayload } from '@chains/ton/messages/encodeJettonPayload'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { InvalidAddress, InvalidMnemonic } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findSame } from '../../../testing/findSame'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startTestChain } from '../../../testing/startTestChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { vaultFactory } from '@chains/vaultFactory'
import { startTon } from '../../../../tests/support/ton/startTon'
import { serveTonNode } from '../../../../tests/support/ton/serveTonNode'

const { Confirmed, Dropped, Failed, Pending } = EDecodedTxStatus
/**
 * Each of these letters takes two bytes in UTF-8, so the memo has 246. A cell holds at most 127,
 * so the memo has to be spread over several.
 */
const longMemo = 'Ж'.repeat(123)

const startChain = () => startTestChain(startTon())
let chain: Awaited<ReturnType<typeof startChain>>
beforeAll(async () => {
  chain = await startChain()
})
afterAll(() => chain.stop())
// Puts back the plain passing on of replies after tests that lose or rewrite them. The void
// matters: Vitest would take a returned function, which the mock is, for a cleanup and call it.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

/** Of somebody who has nothing yet. */
const createFriend = () => new Address(0, randomBytes(32)).toString({ bounceable: false })
/**
 * Asks the chain and not the app's history, so that the two can be checked against each other.
 */
const readBalance = async (address: string) =>
  (await chain.readAccount({ account: { address }, withCoins: false })).balanceParsed

const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId: chain.networkId, signer })),
  friend: createFriend(),
})

/**
 * The server's list can put records of its own into the history. Only those that the app made
 * itself are counted here.
 */
const readSent = async ({ backgroundApi, account }: TestAccount) => {
  const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  return txs.filter(({ isLocalCreated }) => isLocalCreated).map(({ decodedTx }) => decodedTx.status)
}

const signers = ['a phrase', 'a device'] as const

it.each(signers)(
  'pays with %s from a wallet that the first payment brings to the network, and right behind it',
  async (signer) => {
    const { app, address, friend } = await createAccount(signer)
    const first = await pay(app, { to: friend, amount: '1', memo: longMemo })
    // Of 10 coins, 1 was sent, so whatever is missing from 9 is the real fee. A balance of 8.997,
    // for example, would mean 0.003.
    const fee = toDecimal(9).minus((await readBalance(address)) ?? 0)
    // The fee shown has to be above the real one by about 0.0005: enough to be on the safe side,
    // and no more than that.
    expect(toDecimal(first.shown.fee).minus(fee).toNumber()).toBeCloseTo(0.0005, 5)
    // No look in between: the app has to go on from the first payment, which also put the wallet's
    // contract on the chain, without being told of it.
    await pay(app, { to: friend, amount: '1' })
    expect(await readBalance(friend)).toBe('2')
    await look(app)
    expect(await readSent(app)).toEqual([Confirmed, Confirmed])
  },
)

it('asks about the same payment also where the recipient is written in another form', async () => {
  const { app, friend } = await createAccount()
  await pay(app, { to: friend, amount: '1' })
  // The friend's address was written in the form that doesn't bounce, and this is the bounceable
  // one. The text differs, the account is the same.
  const to = Address.parse(friend).toString()
  expect(await findSame(app, { to, amount: '1' })).toBeDefined()
  expect(await findSame(app, { to, amount: '2' })).toBeUndefined()
})

it('pays once for one Confirm, also when a block has had the payment for a while', async () => {
  const { app, friend } = await createAccount()
  const { send } = await pay(app, { to: friend, amount: '1' })
  await look(app)
  // The uuid stands for one Confirm. Sent again with it, even a payment that is long confirmed
  // must not go out a second time, so the friend keeps 1 and the history one record.
  await pay(app, { to: friend, amount: '1', uuid: send.unsignedTxs[0]?.uuid })
  expect([await readBalance(friend), await readSent(app)]).toEqual(['1', [Confirmed]])
})

it('sends jettons with a long memo, and doesn’t take them for coins of the same name', async () => {
  const { app, address, friend } = await createAccount()
  await chain.giveJettons(address, 5_000_000n)
  // As many write it. What is shown has to look the same.
  const to = Address.parse(friend).toString()
  const payment = await preparePayment({
    ...app,
    to,
    amount: '1.5',
    memo: longMemo,
    tokenAddress: chain.jetton,
  })
  const [unsignedTx] = payment.send.unsignedTxs
  const { actions, extraInfo, txDisplay } = await app.backgroundApi.serviceSend.buildDecodedTx({
    ...app.account,
    unsignedTx,
  })
  // The jetton bears the symbol TON as well. Only isNative and the token's id tell it from the
  // coin, so both are checked.
  expect(actions.flatMap(({ assetTransfer }) => assetTransfer?.sends)).toMatchObject([
    { to, amount: '1.5', symbol: 'TON', isNative: false, tokenIdOnNetwork: chain.jetton },
  ])
  // The coins that travel along to pay for the jetton's way are shown apart from the amount, since
  // they are not what the friend gets.
  expect(extraInfo).toEqual({ memo: longMemo, attachedCoins: { amount: '0.05', symbol: 'TON' } })
  expect(txDisplay).toBeUndefined()

  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment.send)
  // The jetton has six decimals: 1.5 is 1,500,000 units, which leaves 3,500,000 of 5,000,000.
  expect([await chain.readJettons(address), await chain.readJettons(friend)]).toEqual([
    3_500_000n,
    1_500_000n,
  ])
  // The recipient's wallet hears of it, with the memo.
  const told = chain.transactions.find(
    ({ inMessage }) => inMessage?.info.dest?.toString() === Address.parse(friend).toString(),
  )
  expect(told?.inMessage?.body.beginParse().loadUint(32)).toBe(0x7362d09c)
  // Of 10 coins, the 0.05 attached and the fees may cost less than 0.1 together.
  expect(Number(await readBalance(address))).toBeGreaterThan(9.9)
})

it('tells each recipient’s memo, where the first could stand for that of who gets the most', async () => {
  const { app, address: from, friend } = await createAccount()
  // Both messages carry the same amount, so neither recipient stands out by it. Each memo has to
  // be shown, and the second with the end of the address that it belongs to.
  const messages = ['yours', 'the thief’s'].map((memo, index) => ({
    address: [createFriend(), friend][index],
    amount: '1',
    payload: encodeComment(memo),
  }))
  const unsignedTx = { encodedTx: { from, messages } }
  const { txDisplay } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  expect(txDisplay?.components).toMatchObject([
    { value: 'yours' },
    { label: expect.stringContaining(friend.slice(-4)), value: 'the thief’s' },
  ])
})

it('lets a second payment wait for the first, and both go out once', async () => {
  const { app, friend } = await createAccount()
  await pay(app, { to: friend, amount: '1' })
  // Only the payment of 2 is lost. A wallet takes its payments in the order of their numbers, so
  // the 3 behind it can't go first, and the friend still has 1.
  chain.loseSending({ times: 1 })
  await pay(app, { to: friend, amount: '2' })
  await pay(app, { to: friend, amount: '3' })
  expect(await readBalance(friend)).toBe('1')
  // Looking is what sends the lost payment again and then lets the waiting one follow: 1 + 2 + 3
  // makes 6.
  for (const _look of [1, 2, 3]) await look(app)
  expect(await readBalance(friend)).toBe('6')
  expect(await readSent(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it('gives a payment up once the network’s own time is past its end', async () => {
  const { app, friend } = await createAccount()
  await pay(app, { to: friend, amount: '1' })
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '2' })
  await look(app)
  expect(await readSent(app)).toContain(Pending)
  // The device's clock alone goes 400 seconds ahead. It may simply be wrong, so the payment has to
  // stay pending until the chain's time has passed the end, too.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 400_000)
  await look(app)
  expect(await readSent(app)).toContain(Pending)
  chain.skipTime(400)
  await look(app)
  expect((await readSent(app)).toSorted()).toEqual([Confirmed, Dropped].toSorted())
  // Ends the losses, so that the same order can go out anew. The clock is put back only after
  // that, since the chain is 400 seconds ahead by now and the new payment has to fit its time.
  chain.carry.mockImplementation(({ answer }) => answer())
  await pay(app, { to: friend, amount: '2' })
  clock.mockRestore()
  expect(Number(await readBalance(friend))).toBeCloseTo(3, 6)
})

it('sends a whole balance, also some minutes after the fee was told', async () => {
  const { app, address, friend } = await createAccount()
  await pay(app, { to: friend, amount: '1' })
  const rest = await preparePayment({ ...app, to: friend, amount: '8.9', isMaxSend: true })
  // Four minutes pass between the fee that was shown and the sending. The order has to be valid
  // still and empty the wallet all the same.
  chain.skipTime(240)
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(rest.send)
  expect(Number(await readBalance(address))).toBeLessThan(0.001)
  // The 8.9 is not what goes out. With it the friend would have 9.9 and about 0.1 would stay
  // behind; more than 9.98 means that the whole rest was sent.
  expect(Number(await readBalance(friend))).toBeGreaterThan(9.98)
})

/** Before a payment's own id, where the server's records have others. */
const prefixes = ['event-', '']

it.each(prefixes)('tells a transfer that the wallet left out, in a record named "%s…"', async (prefix) => {
  const { app, address, friend } = await createAccount()
  const payment = await preparePayment({ ...app, to: friend, amount: '10' })
  // The whole 10 leaves nothing for the fee, which the check reports. It is sent nevertheless, to
  // get a payment that the network takes in while the wallet skips the transfer.
  await expect(payment.check()).rejects.toMatchObject({ info: { token: 'TON' } })
  const [sent] = await app.backgroundApi.serviceSend.batchSignAndSendTransaction(payment.send)
  expect(await readBalance(friend)).toBe('0')

  // In the server's list it is a success, and the list may be there first.
  const tx = `${prefix}${sent?.signedTx.txid}`
  const told = { tx, status: '1', from: address, to: friend, sends: [], receives: [] }
  chain.carry.mockImplementation(async ({ call, answer }) => {
    const reply = await answer()
    const text = new TextDecoder().decode(reply.body).replaceAll('event-', prefix)
    // Only the list gets the made-up record. For other calls the empty data is replaced by the
    // same empty data, and so stays as it was.
    const list = call === 'list' ? [told] : []
    const body = text.replace('"data":[]', `"data":${JSON.stringify(list)}`)
    return { ...reply, body: new TextEncoder().encode(body) }
  })
  // The second look makes sure that the record of success doesn't win later on. One state in all
  // also means that the server's record and the app's own are taken for the same payment.
  for (const _look of [1, 2]) {
    const { txs } = await look(app)
    expect(txs.map(({ decodedTx }) => decodedTx.status)).toEqual([Failed])
  }
})

it('pays only addresses of this network, in the form that reaches new wallets', async () => {
  const { app, friend } = await createAccount()
  const parsed = Address.parse(friend)
  // An address can carry a mark that it is meant for test networks only. Such a one has to be
  // refused before anything is signed.
  await expect(
    preparePayment({ ...app, to: parsed.toString({ testOnly: true }), amount: '1' }),
  ).rejects.toThrow(InvalidAddress)
  // Jettons that are sent to their own contract are lost.
  await expect(
    preparePayment({ ...app, to: chain.jetton, amount: '1', tokenAddress: chain.jetton }),
  ).rejects.toThrow(InvalidAddress)
  // The raw form says nothing about bouncing, and the other asks for it. From a wallet that
  // doesn't exist yet the coins would come back, so the app has to send both in the form that
  // doesn't bounce.
  for (const to of [parsed.toRawString(), parsed.toString()]) await pay(app, { to, amount: '1' })
  expect(await readBalance(friend)).toBe('2')
})

it('pays through a node of the user’s own, and knows one of a test network', async () => {
  const { app, address, friend } = await createAccount()
  const { networkId } = chain
  const { serviceCustomRpc } = app.backgroundApi
  const { rpcUrl, stop } = await serveTonNode(chain)
  const ask = () => serviceCustomRpc.getCustomRpcStatus({ networkId, rpcUrl })
  expect(await ask()).toMatchObject({ bestBlockNumber: expect.any(Number) })
  const mainnet = chain.machine.config
  const numbers = Dictionary.loadDirect(Dictionary.Keys.Int(32), Dictionary.Values.Cell(), mainnet)
  // With this value in the config, the node answers as one of a test network. The app has to find
  // that out from the node's data, as the address is still the same.
  numbers.set(19, beginCell().storeInt(-3, 32).endCell())
  chain.machine.setConfig(beginCell().storeDictDirect(numbers).endCell())
  await expect(ask()).rejects.toThrow('Invalid chainId')
  // The other tests use the same machine, so its own config has to come back.
  chain.machine.setConfig(mainnet)

  const customRpc = { networkId, rpc: rpcUrl, enabled: true, isCustomNetwork: false }
  await serviceCustomRpc.addCustomRpc({ customRpc })
  // The usual way now loses whatever is sent. That both payments arrive shows that they went
  // through the user's node.
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '1' })
  await pay(app, { to: friend, amount: '2' })
  await look(app)
  expect([await readBalance(friend), await readSent(app)]).toEqual(['3', [Confirmed, Confirmed]])
  expect(Number(await readBalance(address))).toBeLessThan(7)
  await stop()
})

it('lets no node pass the account’s jettons for others', async () => {
  const { app, address: owner, friend } = await createAccount()
  await chain.giveJettons(owner, 5_000_000n)
  const other = Address.parse(createFriend())
  // What a jetton wallet would answer if it belonged to the other token: an address in a cell, put
  // third in the stack below, where a jetton wallet names its master contract.
  const claim = ['cell', { bytes: beginCell().storeAddress(other).endCell().toBoc().toString('base64') }]
  // Read at each call, so the same server can begin to hide more in the middle of the test.
  let isLyingThroughout = false
  const callNode: typeof chain.callNode = async ({ method, params }) => {
    const { address: asked, ...rest } = Object(params)
    const asksOther = asked === other.toString()
    // Questions about the other token are answered with the data of the real jetton. The account's
    // own jettons would so be spent under the other's name.
    const address = asksOther ? chain.jetton : asked
    const answer = await chain.callNode({ method, params: { ...rest, address } })
    const result = Object(answer.result)
    if (rest.method === 'get_wallet_data') return { ...answer, result: { ...result, stack: [0, 0, claim] } }
    // Without the contract's code, the app can't work out for itself which token the wallet
    // belongs to and has only the node's word.
    const hidesCode = isLyingThroughout && method === 'getAddressInformation'
    return hidesCode ? { ...answer, result: { ...result, code: '' } } : answer
  }
  const { rpcUrl: rpc, stop } = await serveTonNode({ callNode })
  const customRpc = { networkId: chain.networkId, rpc, enabled: true, isCustomNetwork: false }
  await app.backgroundApi.serviceCustomRpc.addCustomRpc({ customRpc })

  const order = () => preparePayment({ ...app, to: friend, amount: '1', tokenAddress: other.toString() })
  await expect(order()).rejects.toMatchObject({ key: 'send_refused_other_token' })
  // Forgets the vaults in use, and with them what they learned from the first answers. The next
  // order has to ask the node again.
  vaultFactory.getVault.clear()
  isLyingThroughout = true
  const [unsignedTx] = (await order()).send.unsignedTxs
  const { txDisplay } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  // The contradiction above was a reason to refuse. Where there is nothing to check against, the
  // payment can be made, but it has to carry a warning.
  expect(txDisplay?.alerts).toEqual([expect.stringContaining('only the network’s node says so')])
  await stop()
})

it('shows what a site’s message really moves', async () => {
  const { app, address, friend } = await createAccount()
  await chain.giveJettons(address, 5_000_000n)
  const { serviceSend } = app.backgroundApi
  const own = await preparePayment({ ...app, to: friend, amount: '1', tokenAddress: chain.jetton })
  const { messages }: { messages: { address: string }[] } = Object(own.send.unsignedTxs[0]?.encodedTx)
  // Takes the message of a correct jetton payment and changes just the given fields. What comes
  // out differently is then due to these alone.
  const decode = async (changes: object) => {
    const encodedTx = { from: address, messages: [{ ...messages[0], ...changes }] }
    const unsignedTx = await serviceSend.buildUnsignedTx({ ...app.account, encodedTx })
    const { actions } = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
    return actions.map(({ type, assetTransfer }) => [
      type,
      assetTransfer?.sends[0]?.tokenIdOnNetwork,
      assetTransfer?.sends[0]?.amount,
    ])
  }
  // The message claims another master contract. The token shown has to be that of the jetton
  // wallet which gets the message, and not the one claimed.
  const jetton = { jettonMasterAddress: friend, amount: '1' }
  expect(await decode({ jetton })).toEqual([['ASSET_TRANSFER', chain.jetton, '1']])
  // Somebody else's contract gets the coins, whatever it is told.
  expect(await decode({ address: friend, amount: '3000000000' })).toEqual([
    ['UNKNOWN', undefined, undefined],
    ['ASSET_TRANSFER', '', '3'],
  ])
  // What is attached comes back to nobody but the one whom the message names.
  const payload = encodeJettonPayload({
    tokenAmount: '1000000',
    toAddress: friend,
    responseAddress: createFriend(),
  })
  // 3,000,000,000 units at nine decimals are 3 coins. They are listed as sent of their own, beside
  // the jetton, because the rest of them would go to a stranger.
  expect(await decode({ payload, amount: '3000000000' })).toEqual([
    ['ASSET_TRANSFER', chain.jetton, '1'],
    ['ASSET_TRANSFER', '', '3'],
  ])
  // Nor from contracts that keep it: jettons can be anybody's.
  expect(await decode({ amount: '3000000000' })).toEqual([
    ['ASSET_TRANSFER', chain.jetton, '1'],
    ['ASSET_TRANSFER', '', '3'],
  ])
  // Something is passed on to the recipient that the app can't read. The jettons are still shown,
  // but with an unknown action ahead of them, so that it isn't taken for a plain transfer.
  const order = encodeJettonPayload({
    tokenAmount: '1000000',
    toAddress: friend,
    responseAddress: address,
    forwardPayload: beginCell().storeUint(1, 32).endCell().toBoc().toString('base64'),
  })
  expect(await decode({ payload: order })).toEqual([
    ['UNKNOWN', undefined, undefined],
    ['ASSET_TRANSFER', chain.jetton, '1'],
  ])
  await expect(decode({ address: Address.parse(friend).toRawString() })).rejects.toMatchObject({ code: 1 })
})

it('takes the call of a swap’s quote, if it is for this account', async () => {
  const { app, address, friend } = await createAccount()
  const vault = await vaultFactory.getVault(app.account)
  const [to, data] = [Address.parse(friend).toString(), encodeComment('Swap')]
  // Builds the same call for different senders, so that only the from address decides whether it
  // is taken.
  const build = (from: string) => vault.buildOkxSwapEncodedTx({ okxTx: { from, to, value: '5', data } })
  const messages = [{ address: to, amount: '5', payload: data }]
  // The quote names the account in raw form, and the result has it as the app writes it. Addresses
  // have to be compared by what they mean, not by their text.
  expect(await build(Address.parse(address).toRawString())).toMatchObject({ from: address, messages })
  await expect(build(friend)).rejects.toThrow('Invalid from address')
})

it('takes the key that it exports, and any form of its address, back as the same account', async () => {
  const { app, address } = await createAccount()
  const { serviceAccount } = app.backgroundApi
  const { networkId } = chain
  const raw = Address.parse(address).toRawString()
  const watched = await serviceAccount.addWatchingAccount({ input: raw, networkId })
  const accountId = watched.accounts[0]?.id ?? ''
  expect(await serviceAccount.getAccount({ accountId, networkId })).toMatchObject({ address })
  // The payment is the real test of the exported key: the import alone wouldn't show that it can
  // sign for a wallet.
  await pay(await importOwnKey(app, { key: await exportKey(app) }), { to: createFriend(), amount: '1' })
})

it('makes the account that other wallets have of a TON phrase, and gives the phrase back', async () => {
  const { app } = await createAccount()
  const { serviceAccount } = app.backgroundApi
  const phrase =
    'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
    'nerve inquiry senior coconut label tumble carry category beauty bean road solution'
  const mnemonic = await encodeSensitiveTextAsync({ text: phrase })
  const { accounts, isOverrideAccounts } = await serviceAccount.createTonImportedWallet({ mnemonic })
  // The address is fixed because it has to be the one that other wallets derive from this phrase.
  // Any other would show the user an empty account.
  expect([accounts[0]?.address, isOverrideAccounts]).toEqual([
    'UQAYZ-rchbaHK4IUkCvcyl3V8spcAnO8IBRCNvS3are-CbyQ',
    false,
  ])

  const accountId = accounts[0]?.id ?? ''
  const shown = await serviceAccount.getTonImportedAccountMnemonic({ accountId })
  // What the app gives back goes in again just as it is. The same id and the override flag show
  // that the phrase came back whole and made no second account.
  const again = await serviceAccount.createTonImportedWallet(shown)
  expect([again.accounts[0]?.id, again.isOverrideAccounts]).toEqual([accountId, true])

  // Twelve words that are valid by the common BIP39 standard. TON phrases have a check of their
  // own, and this one fails it, so it must be refused and not turned into some account.
  const common = await encodeSensitiveTextAsync({ text: `${'abandon '.repeat(11)}about` })
  await expect(serviceAccount.createTonImportedWallet({ mnemonic: common })).rejects.toThrow(InvalidMnemonic)
})
