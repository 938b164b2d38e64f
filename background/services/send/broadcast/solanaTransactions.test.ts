/*
 * Pays on a test Solana chain through the app's background services and compares what was shown
 * with what the chain then holds. A typical case creates an account, prepares a payment, sends it
 * and reads balances or the local history. One chain serves all cases, while chain.carry stands
 * between the app and the server, where a case can refuse, alter or hold back calls. Time has two
 * sides here, blocks on the chain and the clock of the phone, and cases move them separately to
 * show which of them a decision depends on.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import {
  address as solanaAddress,
  createAddressWithSeed,
  createNoopSigner,
  signatureBytes,
} from '@solana/kit'
import type { Instruction } from '@solana/kit'
import { getSetComputeUnitPriceInstruction } from '@solana-program/compute-budget'
import {
  getAssignInstruction,
  getCreateAccountWithSeedInstruction,
  SYSTEM_PROGRAM_ADDRESS,
} from '@solana-program/system'
import { TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { buildSiteTx, createSolanaToken, findTokenAccount } from '@background/testing/createSolanaToken'
import { createSignerAccount, type Signer } from '@background/testing/createSignerAccount'
import type { TestAccount } from '@background/testing/createWalletTestSet'
import { findSame } from '@background/testing/findSame'
import { look } from '@background/testing/pay'
import { chooseFee, preparePayment } from '@background/testing/preparePayment'
import { startTestChain } from '@background/testing/startTestChain'
import { calculateFeeForSend } from '@chains/display'
import { readEncodedTx, writeEncodedTx } from '@chains/sol/transactions/encodedTx'
import { Vault } from '@chains/sol/Vault'
import { vaultFactory } from '@chains/vaultFactory'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { InvalidAddress } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { startSolana } from '../../../../tests/support/startSolana'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
/** So many blocks after it, a blockhash is over. */
const blocksToEnd = 151

const startChain = () => startTestChain(startSolana())
/**
 * Shared by all cases and set once before them, so blocks skipped in one case stay skipped for
 * those that follow.
 */
let chain: Awaited<ReturnType<typeof startChain>>
beforeAll(async () => {
  chain = await startChain()
})
afterAll(() => chain.stop())
// Calls go straight through again before each case, so that a refusal or a changed reply set up by
// one doesn't reach the next.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

/**
 * In SOL as decimal text, not in lamports, so that amounts compare exactly and without rounding.
 */
const readBalance = async (address: string) =>
  (await chain.readAccount({ account: { address }, withCoins: false })).balanceParsed

/** Of somebody who has nothing yet. */
const createAddress = () => base58.encode(ed25519.getPublicKey(ed25519.utils.randomSecretKey()))

/** Gives the payments that the server refuses, and could still let through. */
const refuseAll = () => {
  // Each entry is a request that hasn't been passed on yet. Calling it is what first lets that
  // payment reach the server, so a case decides whether and when a refused payment gets in after
  // all.
  const kept: (() => Promise<unknown>)[] = []
  const refusal = { code: -32002, message: 'Transaction simulation failed: custom program error: 0x11' }
  chain.carry.mockImplementation(async ({ call, answer }) => {
    // Fee estimates, lookups and the other calls still get their real answers; only the sending is
    // refused.
    if (call !== 'send-transaction') return answer()
    kept.push(answer)
    const body = new TextEncoder().encode(JSON.stringify(refusal))
    return { url: '', status: 200, headers: { 'content-type': 'application/json' }, body }
  })
  return kept
}

/** With its first coins. */
const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ ...chain, signer })),
  friend: createAddress(),
})

/**
 * History entries that weren't created on this device are left out, so the result shows what the
 * app itself has recorded about its payments.
 */
const readSent = async ({ backgroundApi, account }: TestAccount) => {
  const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  return txs.filter(({ isLocalCreated }) => isLocalCreated)
}

type Prepared = Awaited<ReturnType<typeof preparePayment>>
/**
 * Signs and sends in one go. The payments here are single transactions, so the first result is the
 * whole result.
 */
const send = async ({ backgroundApi }: TestAccount, prepared: Prepared) => {
  const [result] = await backgroundApi.serviceSend.batchSignAndSendTransaction(prepared.send)
  return result
}

it.each([
  ['a phrase', /^HAgk14Jp/],
  ['a device', /^oeYf6KAJ/],
] as const)('pays with %s as it was shown, and leaves nothing of a whole balance', async (signer, own) => {
  const { app, address, friend } = await createAccount(signer)
  expect(address).toMatch(own)
  const first = await preparePayment({ ...app, to: friend, amount: '1.5' })
  await send(app, first)
  expect(await readBalance(friend)).toBe('1.5')
  expect(await readBalance(address)).toBe(toDecimal('8.5').minus(first.shown.fee).toFixed())

  // The 8 given here is less than the nearly 8.5 that are left. That the account ends at exactly 0
  // shows that isMaxSend sends all but the fee, whatever the amount says.
  const rest = await preparePayment({ ...app, to: friend, amount: '8', isMaxSend: true, feeLevel: 2 })
  await send(app, rest)
  expect(await readBalance(address)).toBe('0')
  expect(await readBalance(friend)).toBe(toDecimal(rest.shown.amount).plus('1.5').toFixed())
  await look(app)
  expect((await readSent(app)).map(({ decodedTx }) => decodedTx.status)).toEqual([Confirmed, Confirmed])
})

it('says at the field what is too little for a new address', async () => {
  const { app, address, friend } = await createAccount()
  const check = (to: string, amount: string) =>
    app.backgroundApi.serviceValidator.validateSendAmount({
      ...app.account,
      to,
      amount,
      tokenBalance: '10',
      isNative: true,
    })
  // An account on Solana has to hold a least amount to exist free of rent, here 0.00065024 SOL or
  // 650240 lamports. A first payment below that would be refused by the network, so it is refused
  // at the field; the exact amount passes.
  await expect(check(friend, '0.00065023')).rejects.toMatchObject({ info: { 0: '0.00065024 SOL' } })
  await check(friend, '0.00065024')
  // The account's own address exists already, so 0.0001 is fine although it is below the least
  // amount for a new one.
  await check(address, '0.0001')
})

it('says what has to stay before anything is signed, also where only the fee makes the rest too little', async () => {
  const { app, address, friend } = await createAccount()
  const { serviceValidator } = app.backgroundApi
  const check = (to: string, amount: string) =>
    serviceValidator.validateSendAmount({ ...app.account, to, amount, tokenBalance: '10', isNative: true })
  const refusal = { key: ETranslations.send_error_least_rest, info: { amount: '0.00065024', token: 'SOL' } }
  // 10 - 9.9994 leaves 0.0006, which is more than nothing but less than the 0.00065024 that an
  // account must keep.
  await expect(check(friend, '9.9994')).rejects.toMatchObject(refusal)
  // These pass for three reasons: the first leaves exactly 0.00065024, the second leaves nothing
  // at all, which is allowed, and the third comes back to the same account, so that only the fee
  // is missing.
  for (const [to, amount] of [
    [friend, '9.99934976'],
    [friend, '10'],
    [address, '9.9994'],
  ] as const) {
    await check(to, amount)
  }
  // The field let this amount through because it leaves exactly the least rest. Once the fee is
  // known it comes off that rest too, which makes it too little, so the check of the prepared
  // payment has to refuse it.
  const tight = await preparePayment({ ...app, to: friend, amount: '9.99934976' })
  await expect(tight.check()).rejects.toMatchObject(refusal)
  const toItself = await preparePayment({ ...app, to: address, amount: '9.9994' })
  await toItself.check()
  await send(app, toItself)
})

it('lets an amount be typed that leaves just a fee that was shown, and empties the account', async () => {
  const { app, address, friend } = await createAccount()
  // Prepared only to learn the fee, and not sent. Typing 10 minus this fee leaves exactly the fee,
  // so the account ends empty once it is paid.
  const { shown } = await preparePayment({ ...app, to: friend, amount: '1' })
  const amount = toDecimal(10).minus(shown.fee).toFixed()
  const check = (typed: string) =>
    app.backgroundApi.serviceValidator.validateSendAmount({
      ...app.account,
      to: friend,
      amount: typed,
      tokenBalance: '10',
      isNative: true,
    })
  await check(amount)
  // This leaves 0.000004, which is less than the 0.000005 that one signature costs, so it is no
  // fee that was shown, and it is far below the least rest.
  await expect(check('9.999996')).rejects.toMatchObject({ key: ETranslations.send_error_least_rest })
  const last = await preparePayment({ ...app, to: friend, amount })
  // The fee must come out the same the second time, or the account would keep a small rest that
  // the network doesn't accept.
  expect(last.shown).toEqual({ amount, fee: shown.fee })
  await last.check()
  await send(app, last)
  expect([await readBalance(address), await readBalance(friend)]).toEqual(['0', amount])
})

it('pays nothing to programs, tokens and their accounts, which nobody has a key to', async () => {
  const { app, friend } = await createAccount()
  // The token account belongs to friend, who can take tokens there, but SOL paid to it would not
  // land in an account that friend's key opens directly.
  const { token, account } = await createSolanaToken({ chain, holder: friend, amount: 1n })
  for (const to of [SYSTEM_PROGRAM_ADDRESS, TOKEN_PROGRAM_ADDRESS, token, account]) {
    await expect(preparePayment({ ...app, to, amount: '1' })).rejects.toThrow(InvalidAddress)
  }
  // An exchange might.
  const vault = await vaultFactory.getVault(app.account)
  // One and the same token account counts as a contract for a plain payment, and not once
  // isPaidHere is set.
  const check = (isPaidHere: boolean) => vault.checkIsContract(account, isPaidHere)
  expect([await check(false), await check(true)]).toEqual([true, false])
})

it('knows an account that a program has from one that somebody has a key to', async () => {
  const { app, address, friend } = await createAccount()
  const vault = await vaultFactory.getVault(app.account)
  const check = () => Promise.all([address, friend].map((one) => vault.checkIsContract(one)))
  // Friend has no account on the chain yet, and an address without one counts as a person's, or
  // first payments to new addresses would be refused.
  expect(await check()).toEqual([false, false])
  const account = createNoopSigner(solanaAddress(address))
  // Assigning changes which program owns the account. Afterwards its key alone no longer governs
  // it, although the address stays the same. The signer here only marks whose signature is needed;
  // the app adds the real one when it sends.
  const giveAway = getAssignInstruction({ account, programAddress: solanaAddress(friend) })
  const encodedTx = await buildSiteTx({
    chain,
    from: address,
    to: friend,
    lamports: 10n ** 9n,
    others: [giveAway],
  })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction({
    ...app.account,
    unsignedTxs: [{ encodedTx }],
  })
  expect(await check()).toEqual([true, false])
})

it('shows the fee as it is, whatever a server says of the coin', async () => {
  const { app, address, friend } = await createAccount()
  chain.carry.mockImplementation(async ({ call, answer }) => {
    const reply = await answer()
    if (call !== 'estimate-fee') return reply
    // Relies on compact JSON that says 9. Were the app to believe the 18, the fee shown would no
    // longer match what the chain takes.
    const text = new TextDecoder().decode(reply.body).replace('"nativeDecimals":9', '"nativeDecimals":18')
    return { ...reply, body: new TextEncoder().encode(text) }
  })
  const payment = await preparePayment({ ...app, to: friend, amount: '1' })
  await send(app, payment)
  expect(await readBalance(address)).toBe(toDecimal(9).minus(payment.shown.fee).toFixed())
})

it('pays twice what is wanted twice, also within one block', async () => {
  const { app, friend } = await createAccount()
  // With the clock held still, time can't tell the two payments apart. Solana transactions with
  // equal content and an equal blockhash have the same signature, and the network takes such a
  // pair only once, so the app has to make them differ by itself.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
  for (const _time of [1, 2]) await send(app, await preparePayment({ ...app, to: friend, amount: '1' }))
  clock.mockRestore()
  expect(await readBalance(friend)).toBe('2')
})

it('sends what has been looked at, and then the password looked for, longer than a transaction lasts', async () => {
  const { app, friend } = await createAccount()
  const { servicePassword } = app.backgroundApi
  const opened = await preparePayment({ ...app, to: friend, amount: '1' })
  // The first skip outdates a blockhash taken while preparing, and the one inside the prompt
  // outdates a blockhash taken before the password. The payment gets through only if its blockhash
  // is fetched after both.
  await chain.skipBlocks(blocksToEnd)
  // Bound before the spy takes its place, since the replacement would otherwise call itself
  // instead of the real prompt.
  const ask = servicePassword.promptPasswordVerifyByAccount.bind(servicePassword)
  vi.spyOn(servicePassword, 'promptPasswordVerifyByAccount').mockImplementationOnce(async (params) => {
    await chain.skipBlocks(blocksToEnd)
    return ask(params)
  })
  await send(app, opened)
  expect(await readBalance(friend)).toBe('1')
})

it('sends nothing that ran out while a device was read, and signs it anew at the next press', async () => {
  const { app, friend } = await createAccount()
  const { serviceSend } = app.backgroundApi
  const sign = serviceSend.signTransaction.bind(serviceSend)
  const start = Date.now()
  const clock = vi.spyOn(Date, 'now')
  vi.spyOn(serviceSend, 'signTransaction').mockImplementationOnce(async (params) => {
    const signedTx = await sign(params)
    // The clock jumps between signing and sending, and no block is skipped, so the elapsed time
    // alone has to stop the payment. The jump stays for the second press, which signs with the
    // real method because the replacement works once.
    clock.mockReturnValue(start + getTimeDurationMs({ minute: 2 }))
    return signedTx
  })
  const payment = await preparePayment({ ...app, to: friend, amount: '1', uuid: 'a slow step' })
  await expect(send(app, payment)).rejects.toThrow('nothing was sent')
  // A payment stopped before it was sent leaves no entry; otherwise the history would wait for
  // something that never went out.
  expect(await readSent(app)).toEqual([])
  await send(app, payment)
  clock.mockRestore()
  expect(await readBalance(friend)).toBe('1')
})

it('signs a site’s transaction with its own blockhash, at the price that was shown', async () => {
  const { app, address, friend } = await createAccount()
  const { serviceGas, serviceSend } = app.backgroundApi
  const encodedTx = await buildSiteTx({ chain, from: address, to: friend, lamports: 1_000_000_000n })
  const unsignedTx = await serviceSend.buildUnsignedTx({ ...app.account, encodedTx })
  const { estimateFeeParams } = await serviceGas.buildEstimateFeeParams({ ...app.account, encodedTx })
  const { common } = await serviceGas.estimateFee({ ...app.account, accountAddress: address })
  const feeInfo = { common, feeSol: { computeUnitPrice: '1000' } }
  const fee = calculateFeeForSend({ feeInfo, estimateFeeParams, nativeTokenPrice: 0 })
  // The price is in millionths of a lamport per unit: 6000 units at 1000 make 6 lamports, and with
  // 5000 for the signature that is 5006 lamports.
  expect(fee.totalNative).toBe('0.000005006')

  const updates = { ...app.account, unsignedTxs: [unsignedTx], feeInfos: [{ feeInfo, ...fee }] }
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending(updates)
  await serviceSend.batchSignAndSendTransaction({ ...app.account, unsignedTxs })
  expect([await readBalance(friend), await readBalance(address)]).toEqual(['1', '8.999994994'])

  // By now the site's blockhash is over, yet the same update gives the same transaction. The app
  // may set the price but doesn't renew a blockhash that the site has chosen.
  await chain.skipBlocks(blocksToEnd)
  const [late] = await serviceSend.updateUnSignedTxBeforeSending(updates)
  expect(late).toEqual(unsignedTxs[0])
})

it('gives a site’s transaction a price that gets it into a block, unless it has one or is not ours alone', async () => {
  const { app, address, friend } = await createAccount()
  const vault = await vaultFactory.getVault(app.account)
  const { serviceGas, serviceSend } = app.backgroundApi
  const { common } = await serviceGas.estimateFee({ ...app.account, accountAddress: address })
  // Reads the cost from the decoded transaction without sending it, so the prices can be compared
  // while the balance stays as it is.
  const readCost = async (encodedTx: unknown) => {
    const decodedTx = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx: { encodedTx } })
    return (await vault.describeClaims({ decodedTx })).spends['']
  }
  // One lamport, the signature, and 6000 units at the price.
  const encodedTx = await buildSiteTx({ chain, from: address, to: friend, lamports: 1n })
  const attach = (tx: string, computeUnitPrice?: string) => {
    const feeSol = computeUnitPrice === undefined ? undefined : { computeUnitPrice }
    return vault.attachFeeInfoToDAppEncodedTx({ encodedTx: tx, feeInfo: { common, feeSol } })
  }
  // 1 lamport sent and 5000 for the signature make 5001, so no price has been added so far.
  expect(await readCost(await attach(encodedTx))).toBe('0.000005001')
  // Paying at a higher level changes the price that is given afterwards: 5601 lamports are 5001
  // and 600 more, which is 6000 units at 100000 millionths.
  await send(app, await preparePayment({ ...app, to: friend, amount: '1', feeLevel: 2 }))
  expect(await readCost(await attach(encodedTx))).toBe('0.000005601')
  // 6000 units at 500000 millionths are 3000 lamports, which makes 8001 in all. The next call
  // offers 900000 and must leave the transaction as it is, since it has a price already.
  const priced = await attach(encodedTx, '500000')
  expect(await readCost(priced)).toBe('0.000008001')
  expect(await attach(priced, '900000')).toBe(priced)

  const isShared = await buildSiteTx({ chain, from: address, to: friend, lamports: 1n, payer: friend })
  expect(await attach(isShared)).toBe('')
  await devSettingsPersistAtom.set({ enabled: true, settings: { disableSolanaPriorityFee: true } })
  expect(await attach(encodedTx)).toBe('')
  // Prepared while the setting is on and sent after it is off again. That exactly 1.000005 leaves
  // the account, 1 SOL and the bare signature, shows that the price is settled when preparing and
  // not when sending.
  const free = await preparePayment({ ...app, to: friend, amount: '1', feeLevel: 2 })
  await devSettingsPersistAtom.set({ enabled: false })
  const before = toDecimal((await readBalance(address)) ?? 0)
  await send(app, free)
  expect(before.minus((await readBalance(address)) ?? 0).toFixed()).toBe('1.000005')
})

it('shows the price that is paid where somebody else has signed it already', async () => {
  const { app, address: from, friend } = await createAccount()
  const other = solanaAddress(friend)
  // Assigning friend's account to the system program, which new accounts belong to anyway, changes
  // nothing, but it makes friend's signature necessary.
  const others = [
    getSetComputeUnitPriceInstruction({ microLamports: 5_000_000_000n }),
    getAssignInstruction({ account: createNoopSigner(other), programAddress: SYSTEM_PROGRAM_ADDRESS }),
  ]
  const tx = readEncodedTx(await buildSiteTx({ chain, from, to: friend, lamports: 1n, others }))
  // These bytes only fill the place of a signature, which is enough because nothing is sent. A
  // signature covers the whole message, so changing the price would void it, and the price already
  // inside has to be the one shown.
  const signatures = { ...tx.signatures, [other]: signatureBytes(new Uint8Array(64).fill(1)) }
  const unsignedTx = { encodedTx: writeEncodedTx({ ...tx, signatures }) }
  // Two signatures, and 9000 units at the price.
  expect(await chooseFee({ ...app, from, unsignedTx })).toMatchObject({ totalNative: '0.04501' })
})

/** One coin for another, as an exchange has built it. */
const createSwap = ({ account }: TestAccount, address: string) => {
  const coin = { networkId: chain.networkId, contractAddress: '', symbol: 'SOL', name: 'Solana', decimals: 9 }
  const token = { ...coin, isNative: true, logoURI: '', networkLogoURI: '' }
  // Both sides are the same 1 SOL, because the cases only look at how the transaction is renewed
  // and how its payments compare with the amount sent.
  const side = { amount: '1', token, accountInfo: account }
  return {
    protocol: EProtocolOfExchange.SWAP,
    sender: side,
    receiver: side,
    accountAddress: address,
    receivingAddress: address,
    swapBuildResData: { result: { info: { provider: 'a', providerName: 'A' } }, OKXTxObject: {} },
  }
}

it('renews a swap that comes ready made', async () => {
  const { app, address, friend } = await createAccount()
  const { serviceSend } = app.backgroundApi
  const encodedTx = await buildSiteTx({ chain, from: address, to: friend, lamports: 1_000_000_000n })
  const swapInfo = createSwap(app, address)
  // The blockhash is over before the app first sees the transaction, and over again before it is
  // signed. So it has to be renewed both times, unlike the blockhash of a site's ordinary
  // transaction, which is kept.
  await chain.skipBlocks(blocksToEnd)
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...app.account, encodedTx, swapInfo })
  expect(unsignedTx.encodedTx).not.toBe(encodedTx)
  await chain.skipBlocks(blocksToEnd)
  await serviceSend.batchSignAndSendTransaction({ ...app.account, unsignedTxs: [unsignedTx] })
  expect(await readBalance(friend)).toBe('1')
})

it('shows what an order’s transaction takes beyond the order, and says when that can’t be read', async () => {
  const { app, address: from, friend: to } = await createAccount()
  const { serviceSend } = app.backgroundApi
  const token = { address: '', symbol: 'SOL', name: 'Solana', decimals: 9, isNative: true }
  const orders = [
    { swapInfo: createSwap(app, from) },
    { stakingInfo: { label: EEarnLabels.Stake, protocol: 'A', send: { token, amount: '1' } } },
  ]
  const account = createNoopSigner(solanaAddress(from))
  const giveAway = getAssignInstruction({ account, programAddress: solanaAddress(to) })
  for (const order of orders) {
    // Gives the amounts of the transfers first and the warnings after them, so that one list shows
    // both what is read and what is only warned about.
    const read = async (lamports: bigint, others?: Instruction[]) => {
      const encodedTx = await buildSiteTx({ chain, from, to, lamports, others })
      const unsignedTx = { encodedTx, ...order }
      const { actions, txDisplay } = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
      const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
      return [...sends.map(({ amount }) => amount), ...(txDisplay?.alerts ?? [])]
    }
    // A swap that only pays is refused, or told of, before it gets here.
    const told = order.stakingInfo ? [expect.stringContaining('goes to an address')] : []
    expect(await read(1_000_000_000n)).toEqual(['1', ...told])
    // Of the 9 SOL paid, 1 belongs to the order, and the other 8 have to appear as a transfer of
    // their own rather than vanish behind it.
    expect(await read(9_000_000_000n)).toEqual(['1', '8', ...told])
    // Handing the account to another program puts more at stake than an amount can say. The one
    // warning about that takes the place of the one about the address.
    expect(await read(1_000_000_000n, [giveAway])).toEqual(['1', expect.stringContaining('may take more')])
  }
})

it('stakes without a warning, but for a stake that somebody else could take', async () => {
  const { app, address: from, friend } = await createAccount()
  const { serviceSend } = app.backgroundApi
  const [owner, programAddress] = [from, 'Stake11111111111111111111111111111111111111'].map(solanaAddress)
  const payer = createNoopSigner(owner)
  const token = { address: '', symbol: 'SOL', name: 'Solana', decimals: 9, isNative: true }
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'A', send: { token, amount: '1' } }
  const prepare = async (seed: string, withdrawer: string) => {
    // The stake account's address is derived from the owner, the seed and the program, so it has
    // no key of its own, and the owner's signature is enough to create it.
    const newAccount = await createAddressWithSeed({ baseAddress: owner, programAddress, seed })
    const stake = { newAccount, base: owner, seed, amount: 1_000_000_000n, space: 200, programAddress }
    // Two keys of 32 bytes each follow one another in the data, the account's own first and the
    // withdrawer's second. Only the second differs between the two cases, and whoever holds it can
    // take the stake out.
    const keys = [from, withdrawer].flatMap((key) => [...base58.decode(key)])
    const accounts = [newAccount, solanaAddress('SysvarRent111111111111111111111111111111111')]
    const others = [
      getCreateAccountWithSeedInstruction({ ...stake, payer }),
      {
        programAddress,
        accounts: accounts.map((address, index) => ({ address, role: index === 0 ? 1 : 0 })),
        data: Uint8Array.of(0, 0, 0, 0, ...keys, ...new Uint8Array(48)),
      },
    ]
    // The transfer of 0 lamports to the account itself moves nothing, so what is shown comes from
    // the stake alone.
    const encodedTx = await buildSiteTx({ chain, from, to: from, lamports: 0n, others })
    const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
      ...app.account,
      encodedTx,
      stakingInfo,
    })
    const { actions, txDisplay } = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
    return { unsignedTx, shown: [actions.length, txDisplay?.alerts] }
  }
  expect((await prepare('other', friend)).shown).toEqual([1, [expect.stringContaining('may take more')]])
  const { unsignedTx, shown } = await prepare('own', from)
  expect(shown).toEqual([1, undefined])
  await serviceSend.batchSignAndSendTransaction({ ...app.account, unsignedTxs: [unsignedTx] })
  // 10 less the 1 SOL staked and 0.000005 for a signature. One is enough, because the same account
  // pays, owns the stake and derives its address.
  expect(await readBalance(from)).toBe('8.999995')
})

it('takes the key that it exports back as the same account, and none with a slip', async () => {
  const { app, address } = await createAccount()
  const { serviceAccount } = app.backgroundApi
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  const key = await serviceAccount.exportAccountSecretKey({ ...app.account, keyType })
  const add = async (text: string) => {
    const input = await encodeSensitiveTextAsync({ text })
    return serviceAccount.addImportedAccount({ input, networkId: chain.networkId })
  }
  expect((await add(key)).accounts).toMatchObject([{ address }])
  // Changes the one character at index 20. Choosing b where it is already a makes sure that the
  // key really differs.
  await expect(add(`${key.slice(0, 20)}${key[20] === 'a' ? 'b' : 'a'}${key.slice(21)}`)).rejects.toThrow()
})

it('pays through a node of the user’s own', async () => {
  const { app, friend } = await createAccount()
  const { serviceCustomRpc } = app.backgroundApi
  const { networkId, rpcUrl } = chain
  const bestBlockNumber = expect.any(Number)
  expect(await serviceCustomRpc.getCustomRpcStatus({ networkId, rpcUrl })).toMatchObject({ bestBlockNumber })
  // The same node is refused for another network, since it would answer for the wrong chain.
  await expect(serviceCustomRpc.getCustomRpcStatus({ networkId: 'sol--101', rpcUrl })).rejects.toThrow()
  const customRpc = { networkId, rpc: rpcUrl, enabled: true, isCustomNetwork: false }
  await serviceCustomRpc.addCustomRpc({ customRpc })
  // Sending through the server is lost from here on and doesn't arrive, so the coin can only reach
  // friend through the user's own node.
  chain.loseSending({ times: Infinity, isArriving: false })
  await send(app, await preparePayment({ ...app, to: friend, amount: '1' }))
  expect(await readBalance(friend)).toBe('1')
})

describe('a token', () => {
  const createHolder = async () => {
    const holder = await createAccount()
    // The amount is in the token's smallest units; 5000000 of them are read back as 5.
    const { token } = await createSolanaToken({ chain, holder: holder.address, amount: 5_000_000n })
    const readTokens = async (address: string) => {
      const [found] = await chain.readTokens({ contracts: [token], account: { address } })
      return found?.balanceParsed
    }
    return { ...holder, token, readTokens }
  }

  it('reaches who has no account for it yet, whose rent is shown', async () => {
    const { app, address, friend, token, readTokens } = await createHolder()
    const rents: unknown[] = []
    // The rent for friend's token account is taken off once, before the loop, although there are
    // two payments. The second finds the account in place and pays only its fee.
    let left = toDecimal(10).minus('0.00148844')
    for (const _time of [1, 2]) {
      const prepared = await preparePayment({ ...app, to: friend, amount: '1.5', tokenAddress: token })
      const [unsignedTx = { encodedTx: undefined }] = prepared.send.unsignedTxs
      const decoded = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
      // The tokens go into a token account, but what is shown is the address of the person who was
      // typed in.
      const sends = [{ amount: '1.5', to: friend, tokenIdOnNetwork: token }]
      expect(decoded.actions).toMatchObject([{ assetTransfer: { to: friend, sends } }])
      rents.push(decoded.extraInfo)
      left = left.minus(prepared.shown.fee)
      await send(app, prepared)
    }
    const createTokenAccountFee = { amount: '0.00148844', amountValue: '1488440', symbol: 'SOL' }
    expect(rents).toEqual([{ createTokenAccountFee }, null])
    expect(await readBalance(address)).toBe(left.toFixed())
    expect([await readTokens(address), await readTokens(friend)]).toEqual(['2', '3'])
  })

  it('reaches who was sent SOL where the account for it will be', async () => {
    const { app, friend, token, readTokens } = await createHolder()
    // The address of a token account can be worked out before the account exists, so somebody may
    // have sent SOL there. A balance at that address doesn't prove that there is a token account,
    // and it must still be set up.
    await chain.giveFirstCoins({ address: await findTokenAccount({ holder: friend, token }) })
    await send(app, await preparePayment({ ...app, to: friend, amount: '1', tokenAddress: token }))
    expect(await readTokens(friend)).toBe('1')
  })

  it('goes right into an account for it, and never into one of another token', async () => {
    const { app, friend, token, readTokens } = await createHolder()
    const payment = { ...app, amount: '1', tokenAddress: token }
    await send(app, await preparePayment({ ...payment, to: friend }))
    // The first payment has created the account, and this one names it directly. Both have to end
    // up in the same place, not in a token account of the token account.
    await send(
      app,
      await preparePayment({ ...payment, to: await findTokenAccount({ holder: friend, token }) }),
    )
    expect(await readTokens(friend)).toBe('2')

    const other = await createSolanaToken({ chain, holder: friend, amount: 1n })
    for (const to of [other.account, other.token]) {
      await expect(preparePayment({ ...payment, to })).rejects.toThrow(InvalidAddress)
    }
  })
})

describe('a payment whose answer got lost', () => {
  it('is paid once when it is asked for again, also at a higher fee', async () => {
    const { app, friend } = await createAccount()
    const payment = { ...app, to: friend, amount: '1', uuid: 'a step' }
    // The payment arrives and only the answer is lost. The second press has the same uuid, so it
    // must send the first signed transaction again; signing a new one at the higher fee would pay
    // twice.
    chain.loseSending({ times: Infinity, isArriving: true })
    const first = await send(app, await preparePayment({ ...payment, feeLevel: 0 }))
    const second = await send(app, await preparePayment({ ...payment, feeLevel: 2 }))
    expect(second?.signedTx).toEqual(first?.signedTx)
    expect(await readBalance(friend)).toBe('1')
  })

  it('has run out only once the network is past its end, and can then be sent anew', async () => {
    const { app, friend } = await createAccount()
    const payment = { ...app, to: friend, amount: '1', uuid: 'another step' }
    chain.loseSending({ times: Infinity, isArriving: false })
    const first = await send(app, await preparePayment(payment))
    await look(app)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Pending } }])
    // Nothing has arrived, but the app can't know that, so the same step still gives the same
    // signed transaction instead of a new one.
    expect((await send(app, await preparePayment(payment)))?.signedTx).toEqual(first?.signedTx)

    // The blocks alone could be a tale.
    await chain.skipBlocks(blocksToEnd)
    await look(app)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Pending } }])
    // Now both signs agree, skipped blocks and five minutes on the clock. Only then is the payment
    // given up, because a new one signed earlier could be paid beside the old one.
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 5 }))
    await look(app)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Dropped }, hasRunOut: true }])
    clock.mockRestore()
    chain.carry.mockImplementation(({ answer }) => answer())
    await send(app, await preparePayment(payment))
    await look(app)
    expect(await readBalance(friend)).toBe('1')
  })

  it.each(['a step', 'another step'])(
    'is paid once when a server keeps what it refused: %s',
    async (uuid) => {
      const { app, friend } = await createAccount()
      const pay = async (step: string, feeLevel: number) =>
        send(app, await preparePayment({ ...app, to: friend, amount: '1', uuid: step, feeLevel }))
      const kept = refuseAll()
      await expect(pay('a step', 0)).rejects.toThrow('0x11')
      await expect(pay(uuid, 1)).rejects.toThrow('0x11')
      expect(await readBalance(friend)).toBe('0')

      chain.carry.mockImplementation(({ answer }) => answer())
      await pay(uuid, 2)
      // The third payment went through first, and now the two refused ones are let in as well.
      // Friend still has just 1, so whichever step they came from, the three must not be able to
      // count together.
      for (const release of kept) await release()
      expect(await readBalance(friend)).toBe('1')
      expect(kept).toHaveLength(2)
      await look(app)
      expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Confirmed } }])
    },
  )

  it('counts as sent when it gets in after it was refused', async () => {
    const { app, friend } = await createAccount()
    const kept = refuseAll()
    await expect(send(app, await preparePayment({ ...app, to: friend, amount: '1' }))).rejects.toThrow()
    // The app reported a failure, yet it kept an entry for the payment. Without that entry the
    // late arrival couldn't turn up as confirmed.
    for (const release of kept) await release()
    await look(app)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Confirmed } }])
  })

  it('is told of and asked about when it got in hours ago, and another one is a payment of its own', async () => {
    const { app, friend } = await createAccount()
    const pay = async (to: string) => send(app, await preparePayment({ ...app, to, amount: '1' }))
    const kept = refuseAll()
    await expect(pay(friend)).rejects.toThrow()
    for (const release of kept) await release()
    chain.carry.mockImplementation(({ answer }) => answer())
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ hour: 3 }))
    // A payment to somebody else comes in between and nobody calls look. Afterwards findSame knows
    // the first one as confirmed, so the user can be asked before paying friend again.
    await pay(createAddress())
    expect(await findSame(app, { to: friend, amount: '1' })).toMatchObject({
      decodedTx: { status: Confirmed },
    })
    await pay(friend)
    clock.mockRestore()
    expect(await readBalance(friend)).toBe('2')
  })

  it('holds the next one back when it gets in after the question about it', async () => {
    const { app, friend } = await createAccount()
    const prepare = () => preparePayment({ ...app, to: friend, amount: '1' })
    const kept = refuseAll()
    await expect(send(app, await prepare())).rejects.toThrow()
    chain.carry.mockImplementation(({ answer }) => answer())
    const again = await prepare()
    // Marks the moment before the question is asked. The payment let in below changes the answer
    // after this moment, so the sending, which is given the time, refuses instead of paying a
    // second time.
    const begunAt = Date.now()
    expect(await findSame(app, { to: friend, amount: '1' })).toBeUndefined()
    for (const release of kept) await release()
    await look(app)
    const { serviceSend } = app.backgroundApi
    await expect(serviceSend.batchSignAndSendTransaction({ ...again.send, begunAt })).rejects.toThrow(
      /changed since/,
    )
    expect(await readBalance(friend)).toBe('1')
  })

  it('goes out again as it was signed last when nobody can tell what became of those refused', async () => {
    const { app, friend } = await createAccount()
    const pay = async () => send(app, await preparePayment({ ...app, to: friend, amount: '1' }))
    refuseAll()
    await expect(pay()).rejects.toThrow('0x11')
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 5 }))
    await expect(pay()).rejects.toThrow('0x11')
    chain.carry.mockImplementation(({ answer }) => answer())
    // Set on the prototype, so that it also holds for vaults that exist already. While the app
    // can't find out what became of the refused payments, it may only repeat the last signed one;
    // a new one could be paid in addition.
    const findObstacle = vi.spyOn(Vault.prototype, 'findObstacle').mockRejectedValue(new Error('Offline'))
    await pay()
    findObstacle.mockRestore()
    clock.mockRestore()
    expect(await readBalance(friend)).toBe('1')
  })

  it('gives its coins back once it has long run out, though nobody has ever opened the history', async () => {
    const { app, friend } = await createAccount()
    chain.loseSending({ times: Infinity, isArriving: false })
    await send(app, await preparePayment({ ...app, to: friend, amount: '1' }))
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 10 }))
    // No look comes before this, so the call itself has to leave out a payment whose time is over.
    // Its coins would otherwise count as spent for as long as the history stays closed.
    expect(await app.backgroundApi.serviceJournal.fetchWaitingSpends(app.account)).toEqual({})
    clock.mockRestore()
  })

  it('is taken off what the account has left, also an NFT', async () => {
    const { app, address, friend } = await createAccount()
    const { token } = await createSolanaToken({ chain, holder: address, amount: 1n })
    const { send: prepared } = await preparePayment({ ...app, to: friend, amount: '1', tokenAddress: token })
    chain.loseSending({ times: Infinity, isArriving: false })
    const { serviceJournal, serviceSend } = app.backgroundApi
    // The payment is lost on its way and stays open, so its token has to count as spent until the
    // outcome is known, although the chain still shows it in the account.
    await serviceSend.batchSignAndSendTransaction({ ...prepared, transferPayload: { isNFT: true } })
    expect(await serviceJournal.fetchWaitingSpends(app.account)).toMatchObject({ [token]: '1' })
  })

  it('has run out also on a phone whose clock is a day behind, and that was off for long', async () => {
    const { app, friend } = await createAccount()
    await look(app)
    chain.loseSending({ times: Infinity, isArriving: false })
    const payment = await preparePayment({ ...app, to: friend, amount: '1' })
    // Only the sending takes place a day in the past. Back at the right time a day seems to have
    // gone by, and the 1000 blocks skipped are far more than the 151 after which a blockhash is
    // over.
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - getTimeDurationMs({ day: 1 }))
    await send(app, payment)
    clock.mockRestore()
    await chain.skipBlocks(1000)
    await look(app)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Dropped }, hasRunOut: true }])
  })
})
