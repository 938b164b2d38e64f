/*
 * Drives the whole exchange through the public client library, over a chain held in a plain object
 * whose price, clock and deposits a test may change at will. Requests skip the network and go
 * straight to the running exchange, except in the last test, which opens a real socket. A user's
 * deposit counts only once the exchange has looked at the chain, so the tests create users first,
 * then look, then trade.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { ExchangeClient, InfoClient, SubscriptionClient, WebSocketTransport } from '@nktkas/hyperliquid'
import { createL1ActionHash } from '@nktkas/hyperliquid/signing'
import { BigNumber } from 'bignumber.js'
import { Wallet, ZeroAddress } from 'ethers'
import { afterEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import type { PerpsDeposit, PerpsWithdrawal } from '../../chains/PerpsVault'
import { createStore } from '../../store/createStore'
import { runPerps } from './runPerps'

/**
 * Run from the last to the first: the exchange stops before its store, and the store before its
 * directory is removed. The splice empties the list for the next test.
 */
const ends: (() => Promise<unknown>)[] = []
afterEach(async () => {
  for (const end of ends.splice(0).toReversed()) await end()
})

/** The exchange over a chain that does what the test says. Its peer is the real one's own client. */
async function open() {
  const stateDir = await mkdtemp(join(tmpdir(), 'perps-'))
  ends.push(() => rm(stateDir, { recursive: true }))
  const store = createStore({ stateDir })
  ends.push(store.stop)
  // Read anew at each call, so a change to a field is seen by the exchange at its next look.
  const chain = {
    price: 2500,
    time: Date.now(),
    deposits: new Array<PerpsDeposit>(),
    withdrawals: new Array<PerpsWithdrawal>(),
  }
  const exchange = {
    readPrices: async () =>
      new Map([
        ['', new BigNumber(chain.price)],
        ['gold', new BigNumber(3000)],
      ]),
    market: { readBooks: async () => [] },
  }
  const perpsVault = {
    address: 'vault',
    dollar: 'dollar',
    tokens: { ETH: '', GOLD: 'gold' },
    // The whole list comes each time, so a deposit must be credited once however often it is seen;
    // the ledger compared after a restart would show a second one.
    listDeposits: async () => ({ deposits: chain.deposits, next: 1 }),
    // Replaces what was there: a test sees the latest list handed over, not a sum of all calls.
    payOut: async (withdrawals: readonly PerpsWithdrawal[]) => void (chain.withdrawals = [...withdrawals]),
  }
  const served = { open: async () => ({ openExchange: async () => exchange, perpsVault }) }
  const start = () => runPerps({ served, openStore: store.open, now: () => chain.time })
  let running = await start()
  // Looks the variable up at the end, and so stops the exchange that a restart has put in its
  // place.
  ends.push(() => running.stop())

  const sent: unknown[] = []
  const transport = {
    isTestnet: true,
    // Both ways pass through JSON as they would on a wire: undefined fields vanish and nothing is
    // shared. The order of fields survives, which the hash of an action depends on.
    async request<Answer>(way: string, payload: unknown): Promise<Answer> {
      const message = JSON.parse(JSON.stringify(payload))
      sent.push(message)
      const answer = await (way === 'info' ? running.info(message) : running.exchange(message))
      return JSON.parse(JSON.stringify(answer))
    },
  }
  // Each signed action moves the clock by a millisecond, so no nonce repeats and each equals the
  // present time of the exchange.
  const clientOf = (wallet: Wallet) =>
    new ExchangeClient({ transport, wallet, nonceManager: () => (chain.time += 1) })
  const createUser = (dollars: number) => {
    const wallet = Wallet.createRandom()
    const owner = wallet.address.toLowerCase()
    chain.deposits.push({ txId: `0x${owner.slice(2)}`, owner, amount: new BigNumber(dollars) })
    // createRandom gives an HD wallet, which is another class in ethers; the key alone makes the
    // plain Wallet that clientOf takes.
    return { user: wallet.address, client: clientOf(new Wallet(wallet.privateKey)) }
  }
  return {
    chain,
    sent,
    clientOf,
    createUser,
    info: new InfoClient({ transport }),
    send: (message: unknown) => running.exchange(message),
    connect: (...upgrade: Parameters<typeof running.connect>) => running.connect(...upgrade),
    look: () => running.look(),
    /** As after a kill: nothing is written at the end. */
    restart: async () => {
      await running.stop()
      running = await start()
    },
  }
}

/**
 * Asset 0 is ETH, the first of the markets. What is in "more" comes last and so replaces the
 * defaults, as a trigger does with the limit.
 */
const order = (b: boolean, s: string, p: string, more: object = {}) => ({
  a: 0,
  b,
  p,
  s,
  r: false,
  t: { limit: { tif: 'Gtc' as const } },
  ...more,
})

// The fields have to stay in this order: they are hashed as they are written, and another order
// gives another hash.
test('actions are hashed as the published vector says', () => {
  const action = {
    type: 'order',
    orders: [{ a: 4, b: true, p: '1670.1', s: '0.0147', r: false, t: { limit: { tif: 'Ioc' } } }],
    grouping: 'na',
  }
  expect(createL1ActionHash({ action, nonce: 1_677_777_606_040 })).toBe(
    '0x0fcbeda5ae3c4950a548021552a4fea2226858c4453571bf3f24ba017eac2908',
  )
})

test('nobody trades with a forged signature, a used nonce or as an agent that is unknown or has expired', async () => {
  const { chain, sent, clientOf, createUser, info, send, look } = await open()
  const { user, client } = createUser(1000)
  await look()
  const buy = { orders: [order(true, '0.1', '2600')] }
  await client.order(buy)
  const signed = sent.at(-1)
  // Unchanged, so its signature still holds, and the used nonce alone is what refuses it.
  expect(await send(signed)).toMatchObject({ status: 'err', response: expect.stringContaining('nonce') })
  // With another size the hash differs, and the signature then leads to an address that has no
  // account. The refusal is therefore about the account, not the nonce.
  const forged = JSON.parse(JSON.stringify(signed).replace('"0.1"', '"0.2"'))
  expect(await send(forged)).toMatchObject({ response: expect.stringContaining('does not exist') })

  const agentKey = new Wallet(Wallet.createRandom().privateKey)
  const agent = clientOf(agentKey)
  await expect(agent.order(buy)).rejects.toThrow('does not exist')
  const end = chain.time + 60_000
  // The end of the agent's time travels inside its name, and is told apart from it in the answer.
  await client.approveAgent({ agentAddress: agentKey.address, agentName: `Phone valid_until ${end}` })
  expect(await info.extraAgents({ user })).toEqual([
    { address: agentKey.address.toLowerCase(), name: 'Phone', validUntil: end },
  ])
  await agent.order(buy)
  // An agent may trade for the user, but isn't taken for the user when it asks for money.
  await expect(agent.withdraw3({ destination: agentKey.address, amount: '10' })).rejects.toThrow('deposit')
  chain.time = end + 1
  await expect(agent.order(buy)).rejects.toThrow('does not exist')

  const other = new Wallet(Wallet.createRandom().privateKey)
  await client.approveAgent({ agentAddress: other.address, agentName: 'Phone' })
  await clientOf(other).order(buy)
  // The zero address under a name takes away the agent that had this name.
  await client.approveAgent({ agentAddress: ZeroAddress, agentName: 'Phone' })
  await expect(clientOf(other).order(buy)).rejects.toThrow('does not exist')
  const { assetPositions } = await info.clearinghouseState({ user })
  // One buy of 0.1 each by the user and the two agents; none of the refused ones has left a trace.
  expect(assetPositions[0]?.position.szi).toBe('0.3')
})

test('a builder is paid what the user allowed, and a referrer stays', async () => {
  const { createUser, info, look } = await open()
  const { user, client } = createUser(1000)
  await look()
  const builder = Wallet.createRandom().address
  // The fee of 40 is in tenths of a basis point, the same as the 0.04% approved below.
  const buy = { orders: [order(true, '0.1', '2600')], builder: { b: builder, f: 40 } }
  await expect(client.order(buy)).rejects.toThrow('Builder fee')
  await client.approveBuilderFee({ builder, maxFeeRate: '0.04%' })
  expect(await info.maxBuilderFee({ user, builder })).toBe(40)
  await client.order(buy)
  const [fill] = await info.userFills({ user })
  // The builder's 0.0004 is part of this rate; the other 0.00045 is charged besides it.
  expect(Number(fill?.fee) / (Number(fill?.px) * Number(fill?.sz))).toBeCloseTo(0.000_85, 7)

  await expect(client.setReferrer({ code: 'NOBODY' })).rejects.toThrow('does not exist')
  await client.setReferrer({ code: 'KLVR' })
  await expect(client.setReferrer({ code: 'KLVR' })).rejects.toThrow('already set')
  expect((await info.referral({ user })).referredBy?.code).toBe('KLVR')
})

test('of several orders each has its answer, and after a kill everything is as it was told', async () => {
  const { chain, createUser, info, look, restart } = await open()
  const { user, client } = createUser(1000)
  await look()
  const cloid = `0x${'ab'.repeat(16)}` as const
  const orders = [
    order(true, '0.1', '2600', { c: cloid }),
    order(true, '100', '2600'),
    order(true, '0.2', '2000'),
  ]
  // The client throws as soon as one status is an error, though the other orders went through, so
  // the answers are read from the error.
  const failure = await client.order({ orders }).catch((error: unknown) => error)
  expect(failure).toMatchObject({
    response: {
      response: {
        data: {
          statuses: [
            { filled: { totalSz: '0.1', cloid } },
            { error: expect.stringContaining('margin') },
            { resting: {} },
          ],
        },
      },
    },
  })
  // Of the 101, one is the fee and 100 are paid out, as the ledger and the chain show below.
  await client.withdraw3({ destination: user, amount: '101' })
  const ask = () =>
    Promise.all([
      info.clearinghouseState({ user }),
      info.frontendOpenOrders({ user }),
      info.userFills({ user }),
      info.userNonFundingLedgerUpdates({ user }),
      info.orderStatus({ user, oid: cloid }),
    ])
  const before = await ask()
  await restart()
  expect(await ask()).toEqual(before)
  expect(before[1]).toHaveLength(1)
  expect(before[3].map(({ delta }) => delta)).toEqual([
    { type: 'deposit', usdc: '1000' },
    { type: 'withdraw', usdc: '100', fee: '1.0', nonce: chain.time },
  ])
  expect(before[4]).toMatchObject({ order: { status: 'filled' } })
  expect(chain.withdrawals.map(({ to, amount }) => [to, amount.toFixed()])).toEqual([
    [user.toLowerCase(), '100'],
  ])
  expect(await info.orderStatus({ user, oid: `0x${'cd'.repeat(16)}` })).toEqual({ status: 'unknownOid' })
})

test('a stop closes at its trigger when the market falls, also one that fell while the host was away', async () => {
  const { chain, createUser, info, look, restart } = await open()
  const { user, client } = createUser(1000)
  await look()
  // The last price is the worst that the closing order accepts; the trigger only decides when it
  // starts.
  const stop = (tpsl: 'tp' | 'sl', triggerPx: string, p: string) =>
    order(false, '0.1', p, { r: true, t: { trigger: { isMarket: true, triggerPx, tpsl } } })
  await client.order({
    orders: [order(true, '0.1', '2600'), stop('tp', '2700', '2500'), stop('sl', '2400', '2200')],
    grouping: 'normalTpsl',
  })
  // The newest comes first: the stop loss was sent after the take profit.
  expect(await info.frontendOpenOrders({ user })).toMatchObject([
    { orderType: 'Stop Market', triggerCondition: 'Price below 2400' },
    { orderType: 'Take Profit Market', triggerCondition: 'Price above 2700' },
  ])
  // Falls before the restart, so the new run has to find the trigger already passed.
  chain.price = 2399
  await restart()
  const [last] = await info.userFills({ user })
  expect(last).toMatchObject({ dir: 'Close Long', sz: '0.1' })
  // Closed near the mark of 2399, not at the limit of 2200.
  expect(Number(last?.px)).toBeGreaterThan(2390)
  expect(await info.frontendOpenOrders({ user })).toEqual([])
})

test('an order that turns a position is told as that, however many it met', async () => {
  const { createUser, info, look } = await open()
  const { user, client } = createUser(1000)
  await look()
  await client.order({ orders: [order(true, '0.5', '2600')] })
  // Closes the 0.5 that were long and goes 2.5 short; the fills of both parts are told as one of
  // 3.
  await client.order({ orders: [order(false, '3', '2400')] })
  expect(await info.userFills({ user, aggregateByTime: true })).toMatchObject([
    { dir: 'Long > Short', sz: '3' },
    { dir: 'Open Long', sz: '0.5' },
  ])
})

test('long histories come cut: the oldest first, or by pages from the newest', async () => {
  const { chain, createUser, info, look } = await open()
  const { user, client } = createUser(100_000)
  await look()
  const start = chain.time
  // 21 rounds of 100 orders make at least 2100 fills, more than the 2000 of one answer. Buying and
  // selling by turns keeps the position at 1 ETH or less, so margin never runs short.
  for (let round = 0; round < 21; round += 1) {
    await client.order({
      orders: Array.from({ length: 100 }, () =>
        order(round % 2 === 0, '0.01', round % 2 === 0 ? '2600' : '2400'),
      ),
    })
  }
  const oldest = await info.userFillsByTime({ user, startTime: start })
  const newest = await info.userFillsByTime({ user, startTime: start, reversed: true })
  expect([oldest.length, newest.length]).toEqual([2000, 2000])
  // The first order's nonce moved the clock from the start by one.
  expect(oldest[0]?.time).toBe(start + 1)
  expect(newest[0]?.time).toBe(chain.time)
})

test('the socket tells what is followed: everything first, then what is new', async () => {
  const { connect, createUser, look } = await open()
  const { user, client } = createUser(1000)
  await look()
  await client.order({ orders: [order(true, '0.1', '2600')] })
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  const server = createServer().on('upgrade', connect).listen(0, '127.0.0.1')
  ends.push(async () => server.close())
  await new Promise((resolve) => server.once('listening', resolve))
  const address = server.address()
  const port = typeof address === 'object' ? address?.port : undefined
  const transport = new WebSocketTransport({
    url: `ws://127.0.0.1:${port}/ws`,
    isTestnet: true,
    // @ts-expect-error -- the library for Node is a browser's socket but for its types
    reconnect: { WebSocket },
  })
  ends.push(() => transport.close())
  const feeds = new SubscriptionClient({ transport })
  const fills: [boolean, number][] = []
  const values: string[] = []
  const prices: string[] = []
  await feeds.userFills({ user }, (event) => fills.push([event.isSnapshot === true, event.fills.length]))
  await feeds.webData2({ user }, (event) => values.push(event.clearinghouseState.marginSummary.totalNtlPos))
  const book = await feeds.l2Book({ coin: 'ETH', nSigFigs: 3 }, ({ levels }) =>
    prices.push(levels[0][0]?.px ?? ''),
  )
  await client.order({ orders: [order(true, '0.1', '2600')] })
  // Events arrive after the order's answer, hence the polling. The snapshot holds the earlier
  // fill, and the next event only the new one.
  await expect
    .poll(() => fills)
    .toEqual([
      [true, 1],
      [false, 1],
    ])
  // Two buys of 0.1 at a mark of 2500.
  await expect.poll(() => values.at(-1)).toBe('500')
  // With three figures the steps are 10 wide, and the best bid, just below 2500, is rounded down
  // to 2490.
  expect(prices[0]).toBe('2490')
  await book.unsubscribe()
  await expect(feeds.l2Book({ coin: 'NONE' }, () => undefined)).rejects.toThrow('Invalid subscription')
})
