/*
 * Pays coins and tokens on a Conflux node through the app's services and reads balances and
 * allowances back from that node. Each test makes an account with 10 coins and a friend with a new
 * key, so the amounts can be followed exactly from there. The node and the chain in front of it
 * are started once and shared, and lost answers are switched off before each test. Further tests
 * cover approvals, the deposit for storage, addresses, and requests from sites.
 */
import { hexlify, randomBytes } from 'ethers'
import { address as addresses, PrivateKeyAccount } from 'js-conflux-sdk'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { readEncodedTx } from '@chains/cfx/transactions/encodedTx'
import { calculateFeeForSend } from '@chains/display'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { parseAmount } from '@shared/numbers/parseAmount'
import { startConflux } from '../../../../tests/support/cfx/startConflux'
import { createDeviceTestSet } from '../../../testing/createDeviceTestSet'
import { createWalletTestSet, wellKnownPhrase } from '../../../testing/createWalletTestSet'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed } = EDecodedTxStatus
const coin = 10n ** 18n
const wellKnownAddress = 'cfx:aapec3p391t1pexs98yr0wea2sve92uzfp2gkw4aw4'
/**
 * A random key each time, so the friend starts with nothing and a balance read later is exactly
 * what the test has paid.
 */
const createFriend = () => new PrivateKeyAccount(hexlify(randomBytes(32)), 1029).address

let conflux: Awaited<ReturnType<typeof startConflux>>
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  conflux = await startConflux()
  // The chain is built on the running node, so the node starts first and is stopped last. Starting
  // may take up to two minutes, more than a hook gets by default.
  chain = await startScriptedTestChain(conflux)
}, 120_000)
afterAll(async () => {
  await chain.stop()
  await conflux.stopNode()
})
beforeEach(() => chain.loseSending({ times: 0 }))

async function createAccount({ phrase, isOnDevice }: { phrase?: string; isOnDevice?: boolean } = {}) {
  const { networkId } = conflux
  const app = isOnDevice
    ? await createDeviceTestSet({ networkId })
    : await (await createWalletTestSet({ networkId, phrase })).addAccount()
  const { address } = await app.backgroundApi.serviceAccount.getAccount(app.account)
  await conflux.giveCoins(address, 10n * coin)
  return { app, address, friend: createFriend() }
}

it.each([
  { name: 'a phrase', phrase: wellKnownPhrase },
  { name: 'a device', isOnDevice: true },
])('pays coins, tokens and the whole balance with $name, over a node of the user’s', async (wallet) => {
  const { app, address, friend } = await createAccount(wallet)
  expect(address).toBe(wellKnownAddress)
  const { networkId, rpcUrl: rpc, token: tokenAddress } = conflux
  const customRpc = { networkId, rpc, enabled: true, isCustomNetwork: false }
  // Turned on before the first payment, so that the sendings go to the user's node first and the
  // server is then asked just to record them.
  await app.backgroundApi.serviceCustomRpc.addCustomRpc({ customRpc })
  // The token has six decimals: these are 5 tokens, and the 2 paid below arrive as 2_000_000
  // units.
  await conflux.giveTokens(address, 5_000_000n)

  await pay(app, { to: friend, amount: '1.5' })
  await pay(app, { to: friend, amount: '2', tokenAddress })
  expect(await conflux.readTokens(friend)).toBe(2_000_000n)
  const { shown } = await pay(app, { to: friend, amount: '8', isMaxSend: true })
  // The friend has the 1.5 coins of the first payment as well. It is multiplied before it is
  // divided, because whole numbers would cut 3 / 2 down to 1.
  const received = parseAmount({ amount: shown.amount, decimals: 18 }) + (coin * 3n) / 2n
  // Exactly 0 must be left, so the fee shown for the whole balance has to be the fee that is
  // really taken.
  expect([await conflux.readBalance(address), await conflux.readBalance(friend)]).toEqual([0n, received])
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it('approves what the user lowered it to, and nothing where the token is unknown', async () => {
  const { app, address: owner } = await createAccount()
  const { backgroundApi, account } = app
  const { serviceGas, serviceSend, serviceToken } = backgroundApi
  const tokenIdOnNetwork = conflux.token
  const spender = tokenIdOnNetwork
  const tokenInfo = (await serviceToken.getToken({ ...account, tokenIdOnNetwork })) ?? undefined
  const approveInfo = { owner, spender, amount: '', isMax: true, tokenInfo }
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, approveInfo })
  const { encodedTx } = unsignedTx
  const { common, gas } = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress: owner })
  const feeInfo = { common, gas: gas?.[0] }
  // Works on a copy, so the prepared transaction stays unlimited and can be lowered again by a
  // later call.
  const lower = (allowance: string) =>
    serviceSend.updateUnSignedTxBeforeSending({
      ...account,
      unsignedTxs: [structuredClone(unsignedTx)],
      feeInfos: [{ feeInfo, ...calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }) }],
      tokenApproveInfo: { allowance, isUnlimited: false },
    })
  const unsignedTxs = await lower('2.5')
  const { actions } = await serviceSend.buildDecodedTx({ ...account, unsignedTx: unsignedTxs[0] })
  // The decoded action is what the user reads, and it must show the lowered 2.5 instead of the
  // unlimited approval that was prepared.
  expect(actions).toMatchObject([{ tokenApprove: { amount: '2.5', spender, isInfiniteAmount: false } }])
  await serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs })
  expect(await conflux.readAllowance(owner, spender)).toBe(2_500_000n)

  // One that takes nothing to store, until it is raised.
  const nothing = { ...approveInfo, spender: createFriend(), amount: '0', isMax: false }
  const [raised] = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [await serviceSend.prepareSendConfirmUnsignedTx({ ...account, approveInfo: nothing })],
    tokenApproveInfo: { allowance: '1', isUnlimited: false },
  })
  // An allowance of zero stores nothing and so needs no storage. Raised to 1 it does, and with the
  // old limit it would fail in its block.
  expect(raised?.encodedTx).toMatchObject({ storageLimit: readEncodedTx(encodedTx).storageLimit })

  await expect(lower('1e3')).rejects.toThrow('Not an amount')
  // Without the token its decimals are unknown, and 1 can't be turned into units. Refusing is
  // better than approving a wrong amount.
  vi.spyOn(serviceToken, 'getToken').mockResolvedValue(null)
  await expect(lower('1')).rejects.toThrow('unknown')
})

it.each([true, false])(
  'pays once when the answer is lost (arrived: %s), and twice if asked to',
  async (isArriving) => {
    const { app, friend } = await createAccount()
    const lost = await preparePayment({ ...app, to: friend, amount: '1' })
    chain.loseSending({ times: 1, isArriving })
    await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
    // The uuid says that this is the lost payment again, even with another fee level. The next one
    // has no uuid and counts as a new payment of the same amount.
    await pay(app, { to: friend, amount: '1', uuid: lost.send.unsignedTxs[0]?.uuid, feeLevel: 2 })
    await pay(app, { to: friend, amount: '1' })
    await look(app)
    await conflux.mine()
    await look(app)
    // Three sendings but two payments: 1 + 1 coins, whether or not the first one had arrived.
    expect(await conflux.readBalance(friend)).toBe(2n * coin)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed])
  },
)

it('refuses, before anything is signed, what would fail in its block', async () => {
  const { app, address, friend } = await createAccount()
  const { token: tokenAddress } = conflux
  await conflux.giveTokens(address, 5_000_000n)
  // The account has 5 tokens, so the contract rejects 6. This shows while the payment is prepared,
  // before there is anything to sign.
  await expect(preparePayment({ ...app, to: friend, amount: '6', tokenAddress })).rejects.toThrow('reverted')
  // A new holder's balance is stored for a deposit.
  const deposit = { key: 'send_storage_deposit_missing', info: { amount: '0.125', unit: 'CFX' } }
  // Takes a new friend each time, since somebody who already holds the token would need no
  // deposit.
  const prepare = () => preparePayment({ ...app, to: createFriend(), amount: '1', tokenAddress })
  const [unsignedTx] = (await prepare()).send.unsignedTxs
  const { extraInfo } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  expect(extraInfo).toEqual({ storageDeposit: { amount: '0.125', symbol: 'CFX' } })
  // Leaves at most 0.12505 coins, less this payment's own fee. The payment can still be prepared,
  // but the check finds that deposit and fee no longer fit together.
  await pay(app, { to: friend, amount: '9.87495' })
  await expect((await prepare()).check()).rejects.toMatchObject(deposit)
  await pay(app, { to: friend, amount: '0.1' })
  // Now at most 0.02505 are left, less than the deposit alone, and already the preparation
  // refuses.
  await expect(prepare()).rejects.toMatchObject(deposit)
})

it('takes addresses of this network only, in any form', async () => {
  const { app, friend } = await createAccount()
  const { networkId } = conflux
  const { serviceAccountProfile, serviceValidator } = app.backgroundApi
  const check = async (address: string) =>
    (await serviceAccountProfile.queryAddress({ networkId, address })).problem ?? 'valid'
  const hex = addresses.decodeCfxAddress(friend).hexAddress
  const verbose = addresses.encodeCfxAddress(hex, 1029, true)
  const other = 'This address belongs to another network'
  // In order: the usual form, the long form, the same account written for network 1, its bare hex
  // form, and one with a wrong last character. The hex form is refused because it doesn't say
  // which network it is for.
  expect([
    await check(friend),
    await check(verbose),
    await check(addresses.encodeCfxAddress(hex, 1)),
    await check(`0x${hex.toString('hex')}`),
    await check(`${friend.slice(0, -1)}${friend.endsWith('0') ? '1' : '0'}`),
  ]).toEqual(['valid', 'valid', other, other, 'Invalid address for this network'])
  // The long form is accepted, but shown in the usual one, so an account looks the same however it
  // was entered.
  const { displayAddress } = await serviceValidator.localValidateAddress({ networkId, address: verbose })
  expect(displayAddress).toBe(friend)
})

it('shows and signs what a site really asks for', async () => {
  const { app, address: from, friend } = await createAccount()
  const { serviceSend } = app.backgroundApi
  // Gives type and sent amount for each action. An action that moves nothing has no transfer, so
  // its amount is undefined.
  const decode = async (encodedTx: object) => {
    const unsignedTx = await serviceSend.buildUnsignedTx({
      ...app.account,
      encodedTx: { from, ...encodedTx },
    })
    const { actions } = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
    return actions.map(({ type, assetTransfer }) => [type, assetTransfer?.sends[0]?.amount])
  }
  const { ASSET_TRANSFER, UNKNOWN } = EDecodedTxActionType
  const { token: to } = conflux
  // The token's own question for a balance, called with coins and without.
  const data = `0x70a08231${'0'.repeat(64)}`
  expect(await decode({ to, data, value: '0x0' })).toEqual([[UNKNOWN, undefined]])
  // The same call with 1 coin added moves money, so it must be shown as a transfer and not as
  // something unknown.
  expect(await decode({ to, data, value: `0x${coin.toString(16)}` })).toEqual([[ASSET_TRANSFER, '1']])
  // Another contract that is named beside the called one counts for nothing.
  expect(await decode({ to, data, contract: friend })).toEqual([[UNKNOWN, undefined]])
  // A request that names another chain is rejected while it is built, before it could be signed
  // for this one.
  await expect(decode({ to: friend, value: '0x1', chainId: 1 })).rejects.toThrow('Not of Conflux network')
})

it('takes the key that it exports back as the same account', async () => {
  const { app, friend } = await createAccount()
  const imported = await importOwnKey(app, { key: await exportKey(app) })
  await pay(imported, { to: friend, amount: '1' })
  // Only the first account was given coins, so this payment proves that the imported key leads to
  // the same address.
  expect(await conflux.readBalance(friend)).toBe(coin)
})
