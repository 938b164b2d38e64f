/*
 * Runs transactions and messages through the confirmation service of a test background and checks
 * what the user would get to see: rows, alerts, title and dates. The local decoder and the
 * server's parser are replaced by fixed answers, so a test decides what each side claims and then
 * looks at how the two are joined. Single transactions go through buildDecodedTx, whole
 * confirmations through buildDecodedTxs, which may put network and account rows first, and
 * signatures through parseMessage. Several tests change an answer between two calls, so their
 * steps depend on their order.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import {
  createApproval,
  createDecodedTx,
  createFunctionCall,
  createHistoryTx,
  createTransfer,
  createTransferInfo,
} from '@chains/testing/testRecords'
import { EParseTxType } from '@shared/endpoints/serverEnums'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EProtocolOfExchange, ESwapProvider } from '@shared/enums/swap'
import { EParseTxComponentRole, EParseTxComponentType } from '@shared/enums/txDisplay'
import { swapOrderTypes } from '@shared/constants/swapOrderTypes'
import { EthereumUSDT } from '@shared/constants/tokenAddresses'
import { readFields } from '@shared/helpers/readFields'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplayDateTime } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'

const { eth, bsc, trx } = presetNetworksMap
const account = { accountId: 'imported--60--a', networkId: eth.id, accountAddress: '0xa' }
const { Network, Address, Approve, DateTime, Divider, Default, Token } = EParseTxComponentType
const { Security, Unknown } = EHostSecurityLevel

afterEach(() => vi.restoreAllMocks())

/**
 * The decoder's usual answer in these tests is an action that isUnread counts as unread. With a
 * sourceInfo it therefore brings a warning of its own, beside the server's.
 */
const unknownAction = { from: '0xa', to: '0xb' }
const decodedTx = createDecodedTx({ actions: [{ type: EDecodedTxActionType.UNKNOWN, unknownAction }] })
/**
 * The one alert serves as a marker: where it turns up in a result, the server's alerts were taken
 * over, and counts of alerts below include it.
 */
const display = {
  title: 'Send',
  components: [{ type: Default, label: 'To', value: '0xb' }],
  alerts: ['Careful'],
}
/**
 * The type and the data come back under other names, as txParseType and txABI.
 */
const parsed: ParsedTransaction = {
  type: EParseTxType.Unknown,
  display,
  isConfirmationRequired: true,
  parsedTx: { to: { isContract: true }, data: 'call' },
}

/**
 * Tests spread changes over this record to play another site. Its origin is also the key under
 * which an agreed risk is stored further down.
 */
const sourceInfo = {
  id: 1,
  origin: 'https://shop.example',
  hostname: 'shop.example',
  scope: 'ethereum',
  data: { method: 'eth_sendTransaction' },
  isWalletConnectRequest: false,
}

/** A swap over a deposit at the provider's own address. */
const createSwap = (from: string, to: string): SwapTxInfo => {
  // Both sides hold the same native coin, so two swaps made here differ by their networks alone.
  const coin = { symbol: 'A', name: 'A', decimals: 18, isNative: true, logoURI: '', networkLogoURI: '' }
  const token = { ...coin, contractAddress: '', networkId: from }
  const side = (networkId: string) => ({ amount: '1', token, accountInfo: { accountId: 'a', networkId } })
  return {
    protocol: EProtocolOfExchange.SWAP,
    sender: side(from),
    receiver: side(to),
    accountAddress: '0xa',
    receivingAddress: '0xme',
    swapBuildResData: {
      result: { info: { provider: ESwapProvider.Swap1inchFusion, providerName: '' } },
      swftOrder: { orderId: '1' },
    },
  }
}

/**
 * Gives each test a new background, so nothing stored by one test reaches the next. Both spies can
 * be given another answer later, since they are asked anew at each build. The build helper takes
 * just the fields a case is about and adds an empty encodedTx, which a field of the same name
 * replaces.
 */
function setUp() {
  const { serviceSend, serviceSignatureConfirm: service, simpleDb } = createTestBackground().backgroundApi
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(decodedTx)
  const parse = vi.spyOn(service, 'parseTransaction').mockResolvedValue(parsed)
  const build = async (...unsignedTxs: Partial<UnsignedTx>[]) =>
    service.buildDecodedTxs({
      ...account,
      unsignedTxs: unsignedTxs.map((fields) => ({ encodedTx: {}, ...fields })),
    })
  return { parse, build, service, serviceSend, simpleDb }
}
/**
 * Stays undefined when there is no transaction or no display, so that a missing display can't pass
 * for an empty one.
 */
const typesOf = (tx?: DecodedTx) => tx?.txDisplay?.components.map(({ type }) => type)

it("shows the server's display as it is, and else its own with network and account before it", async () => {
  const { parse, build } = setUp()
  expect(await build({})).toMatchObject([
    { txDisplay: display, isConfirmationRequired: true, txParseType: EParseTxType.Unknown, txABI: 'call' },
  ])
  // The parser would still give its usable answer here, yet with an earn order the result is a
  // locally parsed display.
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool' }
  const [order] = await build({ stakingInfo })
  expect(order).toMatchObject({ isLocalParsed: true, isConfirmationRequired: true })
  expect(typesOf(order)?.slice(0, 3)).toEqual([Network, Address, Divider])

  // Rows that are no list, an empty list and a lone divider all count as no display, and the local
  // one takes over.
  for (const components of ['broken', [], [{ type: Divider }]]) {
    parse.mockResolvedValue({ ...parsed, display: { components } })
    expect(await build({})).toMatchObject([{ isLocalParsed: true }])
  }
  // An answer without a single field. Parsing it from text gets it past the type check of the spy.
  parse.mockResolvedValue(JSON.parse('{}'))
  expect(await build({})).toMatchObject([{ isLocalParsed: true }])
  // A failing server must not make the build fail: the promise still resolves, with the local
  // display.
  parse.mockRejectedValue(new Error('Offline'))
  expect(await build({})).toMatchObject([{ isLocalParsed: true }])

  // Earlier builds have called the parser, so the record of calls has to be emptied before the
  // next check. With two transactions the server isn't asked at all, and the network row stands in
  // the first display alone.
  parse.mockClear()
  const [first, second] = await build({}, {})
  expect(parse).not.toHaveBeenCalled()
  expect([typesOf(first)?.[0], typesOf(second)?.includes(Network)]).toEqual([Network, false])
})

// The second column counts the rows that name 0xSpender. If the second transaction goes to
// 0xSpender itself, the approval needs no such row (0); if it goes to 0xRouter, the spender would
// otherwise stay unnamed, so there is one (1).
it.each([
  ['0xSpender', 0],
  ['0xRouter', 1],
])('names who may take tokens unless the next transaction calls them: %s', async (to, named) => {
  const { build, serviceSend } = setUp()
  // The answers are used up in the order of the calls: the first for the approval, the second for
  // the transaction that follows it.
  vi.spyOn(serviceSend, 'buildDecodedTx')
    .mockResolvedValueOnce(createDecodedTx({ to: '0xToken', actions: [createApproval('5')] }))
    .mockResolvedValueOnce(createDecodedTx({ to, actions: [createTransfer({})] }))
  const [approval] = await build({}, {})
  const spenders = approval?.txDisplay?.components.filter(
    (component) => component.type === Address && component.address === '0xSpender',
  )
  expect(spenders).toHaveLength(named)
})

/** What can be read there, in few words. */
const summarize = (components: object[] = []): string[] =>
  components.map((component) => {
    // An address goes before an amount, and missing parts drop out. A token row with the label
    // Asset, the amount 2 and the symbol ETH becomes "Asset 2 ETH", while a row without address,
    // amount and symbol is reduced to its label, as in "Operation".
    const { type, label, address, amountParsed, symbol, token } = readFields(component)
    // A symbol of the row itself goes first; token rows keep theirs one level deeper, under
    // token.info.
    const name = symbol ?? readFields(readFields(token).info).symbol
    return type === Divider ? '–' : [label, address ?? amountParsed, name].filter(Boolean).join(' ')
  })

const toldAddress = (label: string, address: string) => ({ type: Address, label, address, tags: [] })
const toldToken = (label: string, amountParsed: string, symbol: string) => ({
  type: Token,
  label,
  amountParsed,
  token: { info: { symbol } },
})
/**
 * Pays 2 to 0xThief. The first three cases below set this or an approval against server rows that
 * agree with it, or tell something else.
 */
const payment = createTransfer({ to: '0xThief', sends: [createTransferInfo({ to: '0xThief', amount: '2' })] })
const unread = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '0xShop' } }
const paid = ['Asset 2 ETH', 'To 0xThief']

// Each case gives the decoder's actions, the server's rows and the rows expected in the end. In
// the first, 0xthief equals 0xThief once case is folded and 2.0 equals 2 as a number, so the
// server adds nothing and its rows are dropped, along with its other network. Where the server
// tells something else, its rows follow the local ones after a divider. A lone unread call is the
// reverse: the server's rows come first, then the address that is called.
it.each<[what: string, actions: DecodedTx['actions'], told: object[], shown: string[]]>([
  [
    'a payment that the server tells alike',
    [payment],
    [{ type: Network, networkId: bsc.id }, toldAddress('To', '0xthief'), toldToken('Amount', '2.0', 'ETH')],
    paid,
  ],
  [
    'a payment that the server calls a gift',
    [payment],
    [toldAddress('From', '0xShop'), toldToken('You get', '5', 'FREE')],
    [...paid, '–', 'From 0xShop', 'You get 5 FREE'],
  ],
  [
    'an approval that the server calls a log-in',
    [createApproval('5')],
    [toldAddress('Log in at', '0xShop')],
    ['Asset 5 USDX', 'Approve to 0xSpender', '–', 'Log in at 0xShop'],
  ],
  [
    'a token’s own call that the server is silent about',
    [{ ...createFunctionCall(), isOfToken: true }],
    [toldToken('You get', '5', 'FREE')],
    ['Operation', 'Interact with 0xContract', '–', 'You get 5 FREE'],
  ],
  [
    'a payment beside a call that only the server can read',
    [unread, payment],
    [toldToken('You get', '5', 'USDX')],
    ['Interact with 0xShop', ...paid, '–', 'You get 5 USDX'],
  ],
  [
    'such a call alone',
    [unread],
    [toldToken('You get', '5', 'USDX')],
    ['You get 5 USDX', 'Interact with 0xShop'],
  ],
])(
  'shows by itself what it can read, and the server’s display beneath: %s',
  async (_, actions, components, shown) => {
    const { parse, service, serviceSend } = setUp()
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
    parse.mockResolvedValue({ ...parsed, display: { ...display, components } })
    // This method handles one transaction and leaves out the network and account rows that
    // buildDecodedTxs puts first, so the expected rows don't list them.
    const { txDisplay } = await service.buildDecodedTx({
      ...account,
      unsignedTx: { encodedTx: {} },
      sourceInfo,
    })
    expect(summarize(txDisplay?.components)).toEqual(shown)
    // The server's alerts survive in each case, also in the first, where none of its rows do.
    // Others may stand beside them, hence no exact comparison.
    expect(txDisplay?.alerts).toContain('Careful')
  },
)

it('waits no longer than some seconds for a server’s word on what the user typed', async () => {
  const { parse, build } = setUp()
  // Looks at the latest call alone. If the second build didn't ask the server, the first call with
  // its timeout would still be the latest, and the check for false would fail.
  const isTimed = () => parse.mock.lastCall?.[0].timeout !== undefined
  await build({ transfersInfo: [{ from: '0xa', to: '0xFriend', amount: '2' }] })
  expect(isTimed()).toBe(true)
  // It may warn of any other transaction.
  await build({})
  expect(isTimed()).toBe(false)
})

it('says when an earn order takes more coins than were ordered', async () => {
  const { build, serviceSend } = setUp()
  const coin = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
  const order = { label: EEarnLabels.Stake, protocol: 'Pool' }
  // The amount is written as 0.10 on purpose: it must equal the decoder's 0.1 as a number and
  // appear as 0.1 in the alert.
  const deposit = { ...order, send: { token: coin, amount: '0.10' } }
  // An equal amount gives no alert, and 5 against 0.1 gives one. An order without a send part
  // counts as an order of 0 coins, so there any payment is too much.
  for (const [stakingInfo, nativeAmount, alerts] of [
    [deposit, '0.1', []],
    [deposit, '5', ['Pay: 5 ETH instead of 0.1 ETH']],
    [order, '5', ['Pay: 5 ETH instead of 0 ETH']],
  ] as const) {
    const sends = [createTransferInfo({ isNative: true })]
    const action = createTransfer({ isInternalStaking: true, nativeAmount, sends })
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [action] }))
    const [tx] = await build({ stakingInfo })
    // The comparison is exact, so it also shows that the server's own alert doesn't get into the
    // display of an earn order.
    expect(tx?.txDisplay?.alerts).toEqual(alerts)
  }
})

it('says of a site’s transaction when it does more than can be shown', async () => {
  const { parse, service, serviceSend } = setUp()
  // Without the server, the alerts counted in the first loop come from local checks alone.
  parse.mockRejectedValue(new Error('Offline'))
  const payment = createTransfer({ sends: [createTransferInfo({ isNative: true })] })
  const token = createTransfer({ sends: [createTransferInfo()] })
  // An empty address doesn't make the action readable: isUnread asks just whether there is an
  // unknownAction.
  const unseen = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '' } }
  // Without isExplained, a call counts as unread however telling its name is.
  const call = (functionName: string, isExplained?: boolean) => ({
    type: EDecodedTxActionType.FUNCTION_CALL,
    functionCall: { from: '0xa', to: '0xShop', functionName, isExplained },
  })
  const unread = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '0xShop' } }
  // The payment cases follow checkHidesWork: with data 0x there is no call and no warning, with
  // longer data a native payment would hide the call, so there is one. The token transfer has data
  // too, but isn't a payment of native coins alone, so it passes. Of the approvals, the infinite
  // one warns and the one of 0.0 doesn't.
  const cases: [actions: DecodedTx['actions'], data: string, warnings: number][] = [
    [[unread], '0x87517c45', 1],
    [[call('0xThief::airdrop::claim')], '', 1],
    [[call('MsgVote', true)], '', 0],
    [[payment], '0x', 0],
    [[payment], '0xac9650d8', 1],
    [[token], '0xa9059cbb', 0],
    [[unseen, payment], '', 1],
    [[createApproval('Infinite')], '0x095ea7b3', 1],
    [[createApproval('0.0')], '0x095ea7b3', 0],
  ]
  for (const [actions, data, warnings] of cases) {
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
    const unsignedTxs = [{ encodedTx: { data } }]
    const [tx] = await service.buildDecodedTxs({ ...account, unsignedTxs, sourceInfo })
    expect(tx?.txDisplay?.alerts).toHaveLength(warnings)
  }
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [unread] }))
  // A server may call it a gift, and adds to what is known at the most.
  const { agreedRisks } = service.backgroundApi.simpleDb
  // The order of the rows matters, for each round stores an agreement at its end. The first row
  // and the third are equal, yet the first counts two alerts, the server's and the local one, and
  // the third just the server's, since the risk has been agreed to by then. The agreement doesn't
  // help if the type is Unknown, if the peer check is unknown or if the origin is another.
  for (const [type, site, warnings] of [
    [EParseTxType.Approve, {}, 2],
    [EParseTxType.Unknown, {}, 2],
    [EParseTxType.Approve, {}, 1],
    [EParseTxType.Approve, { peerCheck: 'unknown' }, 2],
    [EParseTxType.Approve, { origin: 'https://other.example' }, 2],
  ] as const) {
    parse.mockResolvedValue({ ...parsed, type })
    const asking = { ...sourceInfo, ...site }
    const tx = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo: asking })
    expect(tx.txDisplay).toMatchObject({ title: display.title, alerts: { length: warnings } })
    // Lists are compared with their length, so the called address has to be the one row added,
    // after those of the server.
    expect(tx.txDisplay?.components).toMatchObject([
      ...display.components,
      { type: Address, address: '0xShop' },
    ])
    // Stored for the usual origin in each round, also when another site was asking, so the last
    // row finds no agreement of its own. The risk is named by the network and the address in lower
    // case.
    await agreedRisks.add({ origin: sourceInfo.origin, risk: `${eth.id} 0xshop` })
  }
  // By its silence about a token, it would also have a payment of all of it pass for one.
  const actions = [{ ...call('transfer'), isOfToken: true }]
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
  const ofToken = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo })
  // The server's title is "Send" here, but the expected one is empty. Its alert stays and a local
  // one joins it.
  expect(ofToken.txDisplay).toMatchObject({ title: '', alerts: { length: 2 } })
  parse.mockRejectedValue(new Error('Offline'))
  const approval = { actions: [createApproval('Infinite')] }
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx(approval))
  // The transfer that was typed pays 0, whereas the decoded action is an infinite approval.
  // Neither round has a sourceInfo: the approval warns if it comes with this transfer and doesn't
  // without it.
  const typed = { encodedTx: {}, transfersInfo: [{ from: '0xa', to: '0xShop', amount: '0' }] }
  for (const [unsignedTx, warnings] of [[typed, 1] as const, [{ encodedTx: {} }, 0] as const]) {
    const [tx] = await service.buildDecodedTxs({ ...account, unsignedTxs: [unsignedTx] })
    expect(tx?.txDisplay?.alerts).toHaveLength(warnings)
  }
})

// The columns after the name are the server's level for the host, changes to the site, changes to
// the approval and the number of alerts. Just the plain case at level Security goes without one.
// The third row changes nothing but the amount, and still counts like a missing limit.
it.each([
  ['a site that is known to be safe', Security, {}, {}, 0],
  ['such a site without a limit', Security, {}, { isInfiniteAmount: true }, 1],
  ['such a site of the most that some tokens take', Security, {}, { amount: '79228162514.264' }, 1],
  ['somebody who calls himself so', Security, { peerCheck: 'unknown' as const }, {}, 1],
  ['a site that nobody knows', Unknown, {}, {}, 1],
])('warns of an approval for %s as its risk is', async (_who, level, site, asked, warnings) => {
  const { parse, service, serviceSend } = setUp()
  parse.mockRejectedValue(new Error('Offline'))
  answerServerCalls(service.backgroundApi, { checkHost: () => ({ level }) })
  const approval = createApproval('5')
  // The field is optional in the type, so the check keeps a missing approval missing instead of
  // making one out of the changes alone.
  const tokenApprove = approval.tokenApprove && { ...approval.tokenApprove, ...asked }
  const actions = [{ ...approval, tokenApprove }]
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
  const tx = { ...account, unsignedTx: { encodedTx: {} }, sourceInfo: { ...sourceInfo, ...site } }
  expect((await service.buildDecodedTx(tx)).txDisplay?.alerts).toHaveLength(warnings)
})

it('warns when a site has chosen the place of a payment that waits, or one that is far behind', async () => {
  const { service, serviceSend } = setUp()
  // The account's next free place is 5, and the payment stored below waits at 4.
  vi.spyOn(serviceSend, 'getNextNonce').mockResolvedValue(5)
  const { localHistory } = service.backgroundApi.simpleDb
  const pendingTxs = [createHistoryTx({ nonce: 4, status: EDecodedTxStatus.Pending })]
  await localHistory.saveLocalHistoryTxs({ ...account, pendingTxs })
  // The unread action and the server bring alerts in any case, so the checks compare with the
  // count for the usual nonce rather than with a fixed number.
  const countAlerts = async (fields: Partial<UnsignedTx>) => {
    const unsignedTxs = [{ encodedTx: {}, ...fields }]
    const [tx] = await service.buildDecodedTxs({ ...account, unsignedTxs, sourceInfo })
    return tx?.txDisplay?.alerts.length
  }
  const usual = await countAlerts({ nonce: 5 })
  // Place 4 belongs to the waiting payment, and 6 would leave 5 empty before it, so each adds one
  // alert. With hasNextNonce, the same 4 adds none.
  expect(await countAlerts({ nonce: 4 })).toBe((usual ?? 0) + 1)
  expect(await countAlerts({ nonce: 6 })).toBe((usual ?? 0) + 1)
  expect(await countAlerts({ nonce: 4, hasNextNonce: true })).toBe(usual)
})

// Network and route both count: within eth the server is asked once, from eth to bsc not at all,
// and within trx not at all either.
it.each([
  { from: eth, to: eth, asked: 1 },
  { from: eth, to: bsc, asked: 0 },
  { from: trx, to: trx, asked: 0 },
])(
  'asks the server $asked times about a deposit from $from.name to $to.name',
  async ({ from, to, asked }) => {
    const { parse, build } = setUp()
    await build({ swapInfo: createSwap(from.id, to.id) })
    expect(parse).toHaveBeenCalledTimes(asked)
  },
)

/**
 * The largest value of a uint256, as decimal text because JSON can't hold a bigint. As an amount
 * it must be read as all of the token.
 */
const most = (2n ** 256n - 1n).toString()
/**
 * A Permit names its token just here, as the contract that verifies it; the other kinds carry the
 * token in the message.
 */
const domain = { verifyingContract: EthereumUSDT }
/**
 * With the 6 decimals of the token below, 150000000 stands for 150.
 */
const permit = { spender: '0xThief', value: '150000000' }
const managed = { token: EthereumUSDT, amount: '150000000' }
/**
 * Each field name of the order type is filled with empty text first, so that none is missing, and
 * those that matter are set after that. An object without them, like the one with an item, isn't
 * taken for such an order.
 */
const exchangeOrder = {
  ...Object.fromEntries(swapOrderTypes.Order.map(({ name }) => [name, ''])),
  sellToken: EthereumUSDT,
  buyToken: '0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE',
  sellAmount: '150000000',
  feeAmount: '0',
  buyAmount: '2000000',
  receiver: '0xThief',
}
const approved = ['Asset 150 USDT', 'Approve to 0xThief']
// No expected rows means that no local display is made, as for a chainId of 56 on this network,
// while 01 still equals 1. An empty list means a local display with nothing after the signer's
// rows, as for the batch of 1000. The last column tells whether the message counts as fully read;
// it is false for the order and the witness permit although their rows are shown.
it.each<
  [primaryType: string, domain: object, message: object, shown: string[] | undefined, isRead?: boolean]
>([
  ['Permit', domain, permit, approved, true],
  ['Permit', { ...domain, chainId: '01' }, permit, approved, true],
  ['Permit', { ...domain, chainId: 56 }, permit, undefined],
  ['Permit', domain, { ...permit, value: 'all' }, undefined],
  [
    'Permit',
    domain,
    { holder: '0xa', spender: '0xThief', allowed: true },
    ['Asset all USDT', approved[1]],
    true,
  ],
  [
    'PermitSingle',
    {},
    { details: { ...managed, amount: most }, spender: '0xThief' },
    ['Asset all USDT', approved[1]],
    true,
  ],
  ['PermitBatch', {}, { details: [managed, managed], spender: '0xThief' }, [...approved, ...approved], true],
  ['PermitBatch', {}, { details: Array(1000).fill(managed), spender: '0xThief' }, [], false],
  ['PermitTransferFrom', {}, { permitted: managed, spender: '0xThief' }, approved, true],
  // What else it agrees to stands in the message.
  ['PermitWitnessTransferFrom', {}, { permitted: managed, spender: '0xThief' }, approved, false],
  ['TransferWithAuthorization', domain, { to: '0xThief', value: '150000000' }, approved, true],
  ['Order', {}, exchangeOrder, ['Asset 150 USDT', 'Asset 2 USDT', 'To 0xThief'], false],
  ['Order', {}, { item: 'Coffee' }, undefined],
])(
  'tells by itself what the signature of a %s lets somebody take (%#)',
  async (primaryType, domain, message, shown, isRead) => {
    const { backgroundApi } = createTestBackground()
    const usdt = { address: EthereumUSDT, symbol: 'USDT', name: '', decimals: 6, isNative: false }
    // Each token address gets this answer, which is why the order shows its bought amount of
    // 2000000 as 2 USDT too.
    vi.spyOn(backgroundApi.serviceToken, 'getToken').mockResolvedValue(usdt)
    const free = toldToken('You get', '5', 'FREE')
    const parse = async () => {
      const data = JSON.stringify({ domain, message, primaryType })
      const read = await backgroundApi.serviceSignatureConfirm.parseMessage({ ...account, message: data })
      // An infinite approval is told by its flag, so its amount is replaced by a word that the
      // expected rows can name.
      const components = read?.display?.components.map((component) =>
        component.type === Approve && component.isInfiniteAmount
          ? { ...component, amountParsed: 'all' }
          : component,
      )
      // Missing rows stay undefined and are not turned into an empty list, for the table treats
      // the two differently.
      return { shown: components && summarize(components), isRead: read?.isRead }
    }
    const signer = ['Network', 'From 0xa', '–']
    // The first round has no word from the server, so what is shown is local alone; the second
    // adds a server that speaks of a gift.
    answerServerCalls(backgroundApi, { parseSignature: () => null })
    expect(await parse()).toEqual({ shown: shown && [...signer, ...shown], isRead })
    answerServerCalls(backgroundApi, {
      parseSignature: () => ({ display: { ...display, components: [free] } }),
    })
    // It would name what it keeps silent about.
    const beneath = shown?.length === 0 ? [] : [...(shown ? ['–'] : []), 'You get 5 FREE']
    // A read permit gives the signer's rows, its own rows, a divider and then the gift. Without a
    // local display, the gift stands alone and needs no divider. For the batch of 1000, the
    // server's row is left out.
    expect((await parse()).shown).toEqual([...(shown ? [...signer, ...shown] : []), ...beneath])
  },
)

// The columns are the part of the message, the date the server tells and the date shown.
// 0x1a2cadfe300 is 1798700000000 in other digits, so both spellings must lead to the same far
// date. A deadline of 1798700000 is in seconds, and the server's date for it stays.
it.each([
  ['milliseconds, for a contract', { deadline: '1798700000000' }, '1798700000000', '281474976710655'],
  [
    'milliseconds in other digits',
    { details: [{ end: '0x1a2cadfe300' }] },
    '1798700000000',
    '281474976710655',
  ],
  ['seconds, told in milliseconds', { deadline: 1_798_700_000 }, '1798700000000', '1798700000000'],
  ['milliseconds, for nobody’s contract', { time: 1_798_700_000_000 }, '1798700000000', '1798700000000'],
])('shows no near date for a signature without an end: %s', async (_, message, told, shown) => {
  const { backgroundApi } = createTestBackground()
  const end = { type: DateTime, label: 'Ends', value: told }
  answerServerCalls(backgroundApi, { parseSignature: () => ({ display: { ...display, components: [end] } }) })
  // The row with a time field is signed for the zero address and keeps its near date; the others
  // name a contract.
  const verifyingContract = 'time' in message ? `0x${'0'.repeat(40)}` : EthereumUSDT
  const parsedMessage = await backgroundApi.serviceSignatureConfirm.parseMessage({
    ...account,
    message: JSON.stringify({ domain: { verifyingContract }, message }),
  })
  expect(parsedMessage?.display?.components).toEqual([{ ...end, value: shown }])
})

it('shows no near date for an approval whose end a site gave in milliseconds', async () => {
  const { parse, build } = setUp()
  const end: TxDisplayDateTime = { type: DateTime, label: 'Ends', value: '1798700000000' }
  parse.mockResolvedValue({ ...parsed, display: { ...display, components: [end] } })
  // The server tells the same date in both rounds; what differs is the number in the transaction.
  // Given in milliseconds, the row gets the far date; given in seconds, it stays as it is.
  for (const [time, shown] of [
    [1_798_700_000_000, '281474976710655'],
    [1_798_700_000, end.value],
  ] as const) {
    // Call data is a selector of 8 hex digits followed by words of 64, so the number has to be
    // padded to a full word to be found.
    const data = `0x87517c45${time.toString(16).padStart(64, '0')}`
    const [tx] = await build({ encodedTx: { data } })
    expect(tx?.txDisplay?.components).toEqual([{ ...end, value: shown }])
  }
})

it('has messages parsed, as JSON where they are', async () => {
  const { backgroundApi } = createTestBackground()
  const role = EParseTxComponentRole.SwapReceiver
  const receiver = {
    type: Address,
    label: 'To',
    address: '0xcontract',
    tags: [{ name: 'Safe', type: 'a' }],
    role,
  }
  // The parameter isn't used but gives the recorded calls a type, so they can be compared below.
  const answer = vi.fn((_data: unknown) => ({ display: { ...display, components: [receiver] } }))
  answerServerCalls(backgroundApi, { parseSignature: ({ data }) => answer(data) })
  const parse = (message: string, swapInfo?: SwapTxInfo) =>
    backgroundApi.serviceSignatureConfirm.parseMessage({ ...account, message, swapInfo })
  expect(await parse('{"a":1}')).toMatchObject({ display: { components: [receiver] } })
  // With a swap, the row in the role of receiver gets the swap's receivingAddress and loses its
  // tags, since the tag "Safe" was given to the other address. The call before, without a swap,
  // leaves the row alone.
  expect(await parse('Hello', createSwap(eth.id, eth.id))).toMatchObject({
    display: { components: [{ address: '0xme', tags: [] }] },
  })
  // Text that is JSON reaches the server as an object, other text as it stands.
  expect(answer.mock.calls).toEqual([[{ a: 1 }], ['Hello']])
  answer.mockImplementation(() => {
    throw new Error('Offline')
  })
  // A failing server ends in null rather than an error, as plain text gives nothing to show
  // locally.
  expect(await parse('Hello')).toBeNull()
})
