/*
 * Runs the referral service against a local chain, a perpetuals exchange and a store in a
 * temporary directory, with handlers called directly instead of over HTTP. One such place serves
 * all the tests that need a chain, so they share its state and their order matters; each signs up
 * its own member to keep the figures apart. They follow a wallet from binding through shared
 * interest and fees to payouts that survive a kill. The last test needs none of this and only
 * checks a signature.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { ExchangeClient, InfoClient } from '@nktkas/hyperliquid'
import { BigNumber } from 'bignumber.js'
import { parse } from 'csv-parse/sync'
import { Interface, parseEther, toQuantity, Wallet } from 'ethers'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { buildBindingMessage } from '@shared/endpoints/buildBindingMessage'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { EExportSubject, EExportTimeRange } from '@shared/enums/exportInvites'
import type { PerpsWalletBinding } from '@shared/types/referral'
import { startExchange } from '../../../tests/support/startExchange'
import { perpsVaultAddress } from '../../chains/evm/createPerpsVault'
import { evmChain } from '../../chains/evm/evmChain'
import { keeper } from '../../chains/evm/exchange/places'
import { gatherChains } from '../../chains/gatherChains'
import { createStore } from '../../store/createStore'
import { findProducts } from '../earn/findProducts'
import { startEarn } from '../earn/startEarn'
import { createMemberBook } from '../members/createMemberBook'
import { runPerps } from '../perps/runPerps'
import type { Service } from '../Service'
import { collectInterest } from './collectInterest'
import { openReferralBook } from './openReferralBook'
import { payRewards } from './payRewards'
import { isSignedByTaproot } from './isSignedByTaproot'
import { startReferral } from './startReferral'

/**
 * Just the two token functions the tests encode by hand.
 */
const dollars = new Interface([
  'function transfer(address to, uint256 amount)',
  'function balanceOf(address owner) view returns (uint256)',
])
const networkId = 'evm--31337'

const open = async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'referral-'))
  const exchange = await startExchange({ stateDir })
  const { node } = exchange
  const chains = gatherChains({
    chains: [
      evmChain({ nodeUrl: node._getConnection().url, hasExchange: true, hasEarn: true, hasPerps: true }),
    ],
    stateDir,
  })
  const [served] = chains.list
  const store = createStore({ stateDir: join(stateDir, 'services') })
  // openReferralBook finds its book by this very openStore function. Passing the same one
  // everywhere lets the tests change and read the book that the service uses; a wrapper function
  // would get a book of its own.
  const home = { chains: chains.list, openStore: store.open }
  const chain = await served.open()
  await chain.openExchange?.()
  const perps = await runPerps({ served, openStore: store.open, now: Date.now })
  const service: Service = startReferral(home)
  const calls = { ...startEarn(home).calls, ...service.calls }
  const members = createMemberBook(home)
  const payer = chain.dollarPayer
  if (!payer) throw new Error('There is no payer')
  // Keeps each signed exchange request, so that a test can hand a genuine signature on to another
  // call.
  const sent: Pick<PerpsWalletBinding, 'action' | 'nonce' | 'signature'>[] = []
  const transport = {
    isTestnet: true,
    // Takes the place of HTTP for the exchange clients: "info" goes to the reading side, and
    // anything else is recorded if it is "exchange" and then handled as an action.
    request: async <Answer>(way: string, payload: unknown): Promise<Answer> => {
      // The round trip through JSON leaves what a real connection would carry: undefined fields
      // vanish and only plain data arrives. The answer below gets the same treatment.
      const message = JSON.parse(JSON.stringify(payload))
      if (way === 'exchange') sent.push(message)
      const answer = await (way === 'info' ? perps.info(message) : perps.exchange(message))
      return JSON.parse(JSON.stringify(answer))
    },
  }
  return {
    node,
    payer,
    sent,
    transport,
    home,
    book: openReferralBook(home),
    look: perps.look,
    stopLooking: async () => service.stop?.(),
    // Without a token the call is made as somebody who isn't logged in, which is how the tests
    // bind wallets.
    ask: async <Name extends ServerCallName>(
      name: Name,
      request: ServerRequest<Name>,
      token = '',
    ): Promise<ServerReply<Name>> => {
      const call = calls[name]
      if (!call) throw new Error(`Nothing answers ${name}`)
      const caller = { token, instanceId: 'a', deviceName: '', platform: '', version: '' }
      // The origin is what invite links start with, as the first test checks.
      return call({ ...home, input: { ...request }, origin: 'http://wallet', caller })
    },
    // The token only serves as a login once logIn has tied it to a device. The email doubles as
    // instance id, so each member has a device of their own.
    signUp: async (email: string) => {
      const token = await members.createToken(email)
      const device = {
        instanceId: email,
        lastLoginTime: 0,
        platform: '',
        platformName: '',
        version: '',
        deviceName: '',
      }
      await members.logIn({ token, device })
      return token
    },
    createTrader: exchange.createTrader,
    // The keeper's key isn't needed: the node is told to accept transactions from that address
    // unsigned. parseEther scales by 18 decimals, and readDollars shifts back by the same 18, so
    // "1000" reads as "1000" again.
    giveDollars: async (to: string, amount: string) => {
      const data = dollars.encodeFunctionData('transfer', [to, parseEther(amount)])
      await node.send('anvil_impersonateAccount', [keeper])
      await node.send('eth_sendTransaction', [{ from: keeper, to: payer.dollar, data }])
    },
    readDollars: async (owner: string) => {
      const data = dollars.encodeFunctionData('balanceOf', [owner])
      return new BigNumber(await node.call({ to: payer.dollar, data })).shiftedBy(-18).toFixed()
    },
    // What uses the chain and the store stops before they do, and the directory goes last, since
    // the stopped parts keep their state in it.
    stop: async () => {
      await service.stop?.()
      await perps.stop()
      await chains.stop()
      await store.stop()
      await exchange.stop()
      await rm(stateDir, { recursive: true })
    },
  }
}

/**
 * Assigned in beforeAll, so it may be read inside tests but not while the file is being loaded.
 */
let place: Awaited<ReturnType<typeof open>>
beforeAll(async () => {
  place = await open()
})
afterAll(() => place.stop())

/**
 * The address and public key are the wallet's, whoever signs. Passing another signer therefore
 * makes a forgery that is right in all but its signature.
 */
const sign = async (wallet: Wallet, inviteCode: string, signer = wallet) => {
  const { address } = wallet
  const account = { networkId: 'evm--1', address }
  const signature = await signer.signMessage(buildBindingMessage({ ...account, inviteCode }))
  return { ...account, inviteCode, pubkey: wallet.signingKey.publicKey, signature }
}
/**
 * Narrows the transaction of a reply to one that can be sent as a call, by its data field.
 */
const isCall = (tx: unknown): tx is { to: string; data: string; value: string } =>
  typeof tx === 'object' && tx !== null && 'data' in tx
/**
 * createRandom gives an HD wallet; going through the private key makes it a plain Wallet, the type
 * that sign takes.
 */
const createWallet = () => new Wallet(Wallet.createRandom().privateKey)

it('binds a wallet that has signed for it, once', async () => {
  const token = await place.signUp('ada@example.org')
  const { inviteCode = '', inviteUrl } = await place.ask('fetchInviteSummary', {}, token)
  expect(inviteUrl).toBe(`http://wallet/r/${inviteCode}`)
  const second = await place.ask('createInviteCode', { note: 'Club' }, token)
  const [friend, thief] = [createWallet(), createWallet()]

  // Each case breaks one thing: a stranger's signature, a signature made for a different code, and
  // a good signature for a code that doesn't exist.
  const refused = [
    [await sign(friend, inviteCode, thief), 'signature'],
    [{ ...(await sign(friend, inviteCode)), inviteCode: second.code }, 'signature'],
    [await sign(friend, 'NOBODY'), 'no such code'],
  ] as const
  for (const [binding, reason] of refused) {
    await expect(place.ask('bindWallet', binding)).rejects.toThrow(reason)
  }
  // Signs the text after the account is changed, so the signature fits what is sent and only the
  // account itself can be at fault.
  const spell = async (account: { networkId?: string; address?: string }) => {
    const binding = { ...(await sign(friend, inviteCode)), ...account }
    return { ...binding, signature: await friend.signMessage(buildBindingMessage(binding)) }
  }
  // The text is truly signed, but an EVM key can't speak for an account on another kind of
  // network.
  await expect(place.ask('bindWallet', await spell({ networkId: 'sol--101' }))).rejects.toThrow('signature')
  // Nobody could be paid while an address has a wrong checksum.
  const address = friend.address.replaceAll(/[a-f]/gi, (letter) =>
    letter < 'a' ? letter.toLowerCase() : letter.toUpperCase(),
  )
  // Each letter from a to f has its case flipped, which spoils the checksum but not the account:
  // keyOf lowers EVM addresses, so the usual spelling finds the same wallet afterwards.
  await place.ask('bindWallet', await spell({ address }))
  await expect(place.ask('bindWallet', await sign(friend, second.code))).rejects.toThrow('first code stays')
  // Binding again to the same code is no error, and the counts at the end show that the wallet is
  // still there once.
  await place.ask('bindWallet', await sign(friend, inviteCode))

  // The approval of a trading key shows that another account belongs to it.
  const account = createWallet()
  const client = new ExchangeClient({ transport: place.transport, wallet: account })
  // Whether the exchange accepts the approval doesn't matter. The transport has recorded the
  // signed request before any answer.
  await client.approveAgent({ agentAddress: createWallet().address }).catch(() => undefined)
  // The first request of all, so this test has to run before others that send to the exchange.
  const approval = place.sent[0]
  const link = { referenceAddress: friend.address, signerAddress: account.address }
  const readIsBound = () =>
    place.ask('checkWalletBinding', { networkId: 'evm--42161', address: account.address })
  // The later signerAddress overrides the one in link: a genuine approval, but claimed for an
  // account that didn't sign it.
  const forged = { ...approval, ...link, signerAddress: thief.address }
  await expect(place.ask('bindPerpsWallet', forged)).rejects.toThrow('signature')
  expect(await readIsBound()).toEqual({ isBound: false })
  await place.ask('bindPerpsWallet', { ...approval, ...link })
  expect(await readIsBound()).toEqual({ isBound: true })

  const { items } = await place.ask('fetchReferredWallets', { subject: 'Earn', limit: 100 }, token)
  // The address comes back in its proper spelling although it was bound with the flipped one, and
  // the linked trading account isn't listed as a wallet of its own.
  expect(items.flatMap((wallet) => wallet.items.map(({ address }) => address))).toEqual([friend.address])
  const codes = await place.ask('fetchInviteCodes', {}, token)
  expect(codes.items.map(({ onchainWallets, note }) => [onchainWallets, note])).toEqual([
    [1, ''],
    [0, 'Club'],
  ])
})

it('gives a share of what a friend earns from then on', async () => {
  const { ask, node, book, home, createTrader } = place
  const token = await place.signUp('cleo@example.org')
  const { inviteCode = '' } = await ask('fetchInviteSummary', {}, token)
  const friend = await createTrader()
  const asked = { networkId, provider: 'Test lending', symbol: 'ETH', accountAddress: friend.address }
  // A thief names the friend's account in a deposit. That needs no signature, and may not bind it.
  const thief = createWallet()
  // The thief's wallet is bound to a code, because linkDepositor ignores a deposit that names an
  // unbound wallet.
  await ask('bindWallet', await sign(thief, (await ask('createInviteCode', {}, token)).code))
  // The fields that linkDepositor reads. A link made from them is unsigned, and findWallet passes
  // over it unless asked for unsigned ones, so the friend can still sign for a code later.
  const claim = { bindedAccountAddress: thief.address, bindedNetworkId: 'evm--1' }
  const { tx } = await ask('buildEarnStake', { ...asked, ...claim, amount: '50' })
  if (!isCall(tx)) throw new Error('A call was expected')
  await friend.send(tx)
  const [{ served, earn, product, valueOf }] = await findProducts({ ...home, input: asked })
  expect(served.network.id).toBe(networkId)
  const readEarned = async () => (await earn.readPosition({ product, owner: friend.address })).earned
  // Only the chain's clock moves, by 31,536,000 seconds; Date.now stays where it is. The new time
  // needs a mined block to show in what is read.
  const waitYear = async () => {
    await node.send('evm_increaseTime', [365 * 86_400])
    await node.send('evm_mine', [])
  }
  // Called directly, as the service's own loop waits a minute between two looks at interest.
  const look = () => collectInterest({ book, chains: home.chains, now: Date.now() })

  // This year passes before the friend signs for the code, and its interest must not turn up in
  // the member's reward.
  await waitYear()
  await ask('bindWallet', await sign(friend.wallet, inviteCode))
  // Looks once right after the binding, so that the second year is measured from here. The
  // position is read next for the same reason.
  await look()
  const before = await readEarned()
  await waitYear()
  await look()
  const earned = valueOf((await readEarned()).minus(before), product.token)
  // Without real interest the comparison below would hold for two zeros.
  expect(earned.gt(1)).toBe(true)
  const { items } = await ask('fetchEarnRewards', {}, token)
  expect(items[0]?.items).toMatchObject([{ provider: 'Test lending', symbol: 'ETH' }])
  // The member's share is 20 percent. Three decimals leave room for interest that may come in
  // between a look and the reading after it.
  expect(Number(items[0]?.fiatValue)).toBeCloseTo(earned.times(0.2).toNumber(), 3)
})

it('gives both their share of each fee, and pays it once, whatever is lost on the way', async () => {
  const { ask, node, payer, book, transport, look, readDollars } = place
  const token = await place.signUp('bob@example.org')
  const { inviteCode = '' } = await ask('fetchInviteSummary', {}, token)
  const [friend, payee] = [createWallet(), createWallet()]
  const { address } = friend

  await place.giveDollars(address, '1000')
  // The friend sends the deposit alone and needs ether for its gas.
  await node.send('anvil_setBalance', [address, toQuantity(parseEther('1'))])
  // A plain transfer to the vault is the deposit. The look that follows lets the exchange take
  // note of it before the first order.
  const deposit = dollars.encodeFunctionData('transfer', [perpsVaultAddress, parseEther('1000')])
  await friend.connect(node).sendTransaction({ to: payer.dollar, data: deposit })
  await look()
  const client = new ExchangeClient({ transport, wallet: friend })
  const info = new InfoClient({ transport })
  // An order that fills at once or not at all, with a limit 5 percent beyond the mark price to
  // make sure it fills: at a mark of 3000 it buys up to 3150 and sells down to 2850.
  const trade = async (b: boolean) => {
    const { markPx } = await info.activeAssetData({ user: address, coin: 'ETH' })
    const p = String(Math.round(Number(markPx) * (b ? 1.05 : 0.95)))
    const t = { limit: { tif: 'Ioc' as const } }
    await client.order({ orders: [{ a: 0, b, p, s: '0.1', r: false, t }] })
  }
  // The friend buys before binding and sells after it. Only the sale's fees may be shared, so the
  // ids of the earlier fills are kept to tell the two apart.
  await trade(true)
  const before = new Set((await info.userFills({ user: address })).map(({ tid }) => tid))
  await ask('bindWallet', await sign(friend, inviteCode))
  await trade(false)
  const fills = (await info.userFills({ user: address })).filter(({ tid }) => !before.has(tid))
  const fees = BigNumber.sum(...fills.map(({ fee }) => fee))
  expect(fees.gt(0)).toBe(true)

  // The member gets 20 percent and the friend 10: a fee of 1.5 gives 0.3 and 0.15. BigNumber keeps
  // these exact, so they can be compared as strings.
  const [forMember, forFriend] = [20, 10].map((rate) => fees.times(rate).div(100).toFixed())
  const { onChain, cumulativeRewards } = await ask('fetchInviteSummary', {}, token)
  const records = await ask('fetchPerpsRewards', { status: 'AVAILABLE' }, token)
  const account = { networkId: 'evm--1', address }
  expect([
    onChain.perp?.[0]?.amount,
    cumulativeRewards.total,
    records.items[0]?.fiatValue,
    (await ask('fetchInviteeRewards', account)).undistributed.amount,
  ]).toEqual([forMember, forMember, forMember, forFriend])

  // Holds what CSV must quote, a comma, quotes and a line break, and starts with a sign that
  // spreadsheets take for a formula.
  const note = '=Club, "North"\nand friends'
  await ask('updateInviteCodeNote', { code: inviteCode, note }, token)
  const { data } = await ask(
    'exportInvites',
    { subject: EExportSubject.Perp, timeRange: EExportTimeRange.All },
    token,
  )
  const rows: Record<string, string>[] = parse(data, { columns: true })
  // The apostrophe in front makes a spreadsheet show the note as text. The rest has to come back
  // unchanged.
  expect(new Set(rows.map((row) => row.Note))).toEqual(new Set([`'${note}`]))
  const exported = rows.map((row) => [row['Fee or earnings (USD)'], row['Reward (USD)']])
  // The fills are turned round to match the order of the rows; each row has its own fee and a
  // fifth of it.
  expect(exported).toEqual(
    fills.toReversed().map(({ fee }) => [fee, new BigNumber(fee).times(0.2).toFixed()]),
  )

  // Members without an address are passed over by listDue, so one is written straight into the
  // book. Spreading the known record keeps its codes and counts.
  await book.change(({ members, getMember, codes }) => {
    const { userId = '' } = codes.get(inviteCode) ?? {}
    members.putSync(userId, { ...getMember(userId), payoutAddress: { networkId, address: payee.address } })
  })
  // From here on time goes as the test says.
  await place.stopLooking()
  const [start, period] = [Date.now(), 3_600_000]
  // Each hour added moves on by exactly one period. Only send can be replaced; signing stays real,
  // and the payments in the book are genuine.
  const pay = (hours: number, send = payer.send) =>
    payRewards({ book, payer: { ...payer, send }, networkId, now: start + hours * period, period })
  const lose = async () => {
    throw new Error('Killed')
  }
  // Where no period is marked yet, payRewards just marks this one and returns. The snapshot after
  // it is thus a chain without these payouts.
  await pay(0)
  const snapshot = await node.send('evm_snapshot', [])
  // Dies after signing: the payout is in the book and its rewards count as paid, but nothing has
  // reached the chain.
  await expect(pay(1, lose)).rejects.toThrow('Killed')
  expect(await readDollars(payee.address)).toBe('0')
  // Same period, so nothing new is signed and the kept bytes go out. This time it dies after
  // sending, before the count of sent payouts is stored.
  await expect(pay(1, (listFrom) => payer.send(listFrom).then(lose))).rejects.toThrow('Killed')
  const readBoth = () => Promise.all([readDollars(payee.address), readDollars(address)])
  expect(await readBoth()).toEqual([forMember, forFriend])
  // Sends again what is already out, and then a new period finds no unpaid rewards. Neither may
  // change the balances.
  await pay(1)
  await pay(2)
  expect(await readBoth()).toEqual([forMember, forFriend])

  // After a kill the chain may be older than what is kept.
  await node.send('evm_revert', [snapshot])
  expect(await readBoth()).toEqual(['0', '0'])
  // The period is already marked, so the book adds nothing. The money can only return because the
  // kept bytes are sent once more.
  await pay(2)
  // Polls, as the transfers may not be in a block when pay returns.
  await expect.poll(readBoth).toEqual([forMember, forFriend])

  // The next look tells what is in a block by now.
  await pay(2)
  const { items } = await ask('fetchRewardPayouts', { limit: 100 }, token)
  expect(items.map(({ amount, isPaid }) => [amount, isPaid])).toEqual([[forMember, true]])
  const receipt = await node.getTransactionReceipt(items[0]?.tx ?? '')
  // Status 1 means that the transaction succeeded, not merely that it was mined.
  expect(receipt?.status).toBe(1)
  const { history, undistributed } = await ask('fetchInviteeRewards', account)
  // The friend's share has moved from undistributed to history and is in one of them only.
  expect([history[0]?.amount, undistributed.amount]).toEqual([forFriend, '0'])
})

it('reads the published signature of a Taproot address', () => {
  const signed = {
    address: 'bc1ppv609nr0vr25u07u95waq5lucwfm6tde4nydujnu8npg4q75mr5sxq8lt3',
    signature: 'AUHd69PrJQEv+oKTfZ8l+WROBHuy9HKrbFCJu7U1iK2iiEy1vMU5EfMtjc+VSHM7aU0SDbak5IUZRVno2P5mjSafAQ==',
  }
  expect(isSignedByTaproot({ ...signed, message: 'Hello World' })).toBe(true)
  // One more character changes the message digest and with it the hash that was signed, so the
  // same signature no longer fits.
  expect(isSignedByTaproot({ ...signed, message: 'Hello World!' })).toBe(false)
})
