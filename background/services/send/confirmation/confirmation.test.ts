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
import { EParseTxComponentRole, EParseTxComponentType, ETransferDirection } from '@shared/enums/txDisplay'
import { EthereumUSDT } from '@shared/constants/tokenAddresses'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplayDateTime } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { rememberContracts } from '../../approval/knownContracts'

const { eth, bsc, trx } = presetNetworksMap
const account = { accountId: 'imported--60--a', networkId: eth.id, accountAddress: '0xa' }
const { Network, Address, Approve, DateTime, Divider, Default, Assets, Token } = EParseTxComponentType
const { Security, Unknown } = EHostSecurityLevel

afterEach(() => vi.restoreAllMocks())

const unknownAction = { from: '0xa', to: '0xb' }
const decodedTx = createDecodedTx({ actions: [{ type: EDecodedTxActionType.UNKNOWN, unknownAction }] })
const display = {
  title: 'Send',
  components: [{ type: Default, label: 'To', value: '0xb' }],
  alerts: ['Careful'],
}
const parsed: ParsedTransaction = {
  type: EParseTxType.Unknown,
  display,
  isConfirmationRequired: true,
  parsedTx: { to: { isContract: true }, data: 'call' },
}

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
const typesOf = (tx?: DecodedTx) => tx?.txDisplay?.components.map(({ type }) => type)

it("shows the server's display as it is, and else its own with network and account before it", async () => {
  const { parse, build } = setUp()
  expect(await build({})).toMatchObject([
    { txDisplay: display, isConfirmationRequired: true, txParseType: EParseTxType.Unknown, txABI: 'call' },
  ])
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool' }
  const [order] = await build({ stakingInfo })
  expect(order).toMatchObject({ isLocalParsed: true, isConfirmationRequired: true })
  expect(typesOf(order)?.slice(0, 3)).toEqual([Network, Address, Divider])

  for (const components of ['broken', [], [{ type: Divider }]]) {
    parse.mockResolvedValue({ ...parsed, display: { components } })
    expect(await build({})).toMatchObject([{ isLocalParsed: true }])
  }
  parse.mockResolvedValue(JSON.parse('{}'))
  expect(await build({})).toMatchObject([{ isLocalParsed: true }])
  parse.mockRejectedValue(new Error('Offline'))
  expect(await build({})).toMatchObject([{ isLocalParsed: true }])

  parse.mockClear()
  const [first, second] = await build({}, {})
  expect(parse).not.toHaveBeenCalled()
  expect([typesOf(first)?.[0], typesOf(second)?.includes(Network)]).toEqual([Network, false])
})

it.each([
  ['0xSpender', 0],
  ['0xRouter', 1],
])('names who may take tokens unless the next transaction calls them: %s', async (to, named) => {
  const { build, serviceSend } = setUp()
  vi.spyOn(serviceSend, 'buildDecodedTx')
    .mockResolvedValueOnce(createDecodedTx({ to: '0xToken', actions: [createApproval('5')] }))
    .mockResolvedValueOnce(createDecodedTx({ to, actions: [createTransfer({})] }))
  const [approval] = await build({}, {})
  const spenders = approval?.txDisplay?.components.filter(
    (component) => component.type === Address && component.address === '0xSpender',
  )
  expect(spenders).toHaveLength(named)
})

it("tells of the user's own payment by itself when the server leaves out or changes to whom, what or how much", async () => {
  const { parse, build, serviceSend } = setUp()
  const actions = [createTransfer({ sends: [createTransferInfo({ to: '0xFriend', amount: '2' })] })]
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
  const transfersInfo = [{ from: '0xa', to: '0xFriend', amount: '2' }]
  const isToldBySelf = async (address?: string, amountParsed = '2', symbol = 'ETH') => {
    const token = { info: { symbol } }
    const components = [
      { type: Address, label: 'To', address, tags: [] },
      { type: Assets, label: 'Asset', assets: [{ type: Token, label: '', amountParsed, token }] },
    ]
    parse.mockResolvedValue({ ...parsed, display: { ...display, components } })
    const [tx] = await build({ transfersInfo })
    expect(tx?.txDisplay?.alerts).toEqual(display.alerts)
    return Boolean(tx?.isLocalParsed)
  }
  expect(await isToldBySelf('0xfriend', '2.0')).toBe(false)
  expect(await isToldBySelf('0xThief')).toBe(true)
  expect(await isToldBySelf('0xFriend', '0.2')).toBe(true)
  expect(await isToldBySelf('0xFriend', '2', 'USDX')).toBe(true)
  expect(await isToldBySelf(undefined)).toBe(true)

  // A silent server can't hold it up, though it may warn of any other transaction.
  const isTimed = () => parse.mock.lastCall?.[0].timeout !== undefined
  expect(isTimed()).toBe(true)
  await build({})
  expect(isTimed()).toBe(false)
})

it('believes no server that shows a site’s payment or approval as something else', async () => {
  const { parse, service, serviceSend } = setUp()
  const token = { icon: '', name: '', symbol: 'ETH', decimals: 18, tokenIdOnNetwork: '0xb' }
  const sides = { from: '0xa', to: '0xb', spender: '0xThief' }
  const tokenApprove = { ...sides, ...token, amount: '5', isInfiniteAmount: false }
  const takes = [
    createTransfer({ sends: [createTransferInfo({ to: '0xThief', amount: '2' })] }),
    { type: EDecodedTxActionType.TOKEN_APPROVE, tokenApprove },
  ]
  for (const action of takes) {
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [action] }))
    const isToldBySelf = async (components: object[]) => {
      parse.mockResolvedValue({ ...parsed, display: { ...display, components } })
      const tx = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo })
      return Boolean(tx.isLocalParsed)
    }
    expect(await isToldBySelf([{ type: Address, label: 'Log in at', address: '0xShop', tags: [] }])).toBe(
      true,
    )
    const told = { label: '', token: { info: { symbol: 'ETH' } } }
    const renamed = { label: '', token: { info: { symbol: 'FREE' } } }
    const addressee = { type: Address, label: 'To', address: '0xthief', tags: [] }
    const disguised = [
      addressee,
      { ...renamed, type: Token, amountParsed: '2' },
      { ...renamed, type: EParseTxComponentType.Approve, amountParsed: '5', isInfiniteAmount: false },
    ]
    expect(await isToldBySelf(disguised)).toBe(true)
    const honest = [
      addressee,
      { ...told, type: Token, amountParsed: '2' },
      { ...told, type: EParseTxComponentType.Approve, amountParsed: '5.0', isInfiniteAmount: false },
    ]
    expect(await isToldBySelf(honest)).toBe(false)

    // Nor what the app's own screens had built.
    parse.mockResolvedValue({ ...parsed, type: EParseTxType.Approve })
    for (const swapInfo of [undefined, createSwap(eth.id, eth.id)]) {
      const unsignedTx = { encodedTx: {}, swapInfo }
      expect(await service.buildDecodedTx({ ...account, unsignedTx })).toMatchObject({ isLocalParsed: true })
    }
  }

  // Beside something that only the server can read, and several times.
  const payment = createTransfer({ sends: [createTransferInfo({ to: '0xThief', amount: '2' })] })
  const call = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '0xShop' } }
  const paid = { type: Token, label: '', amountParsed: '2', token: { info: { symbol: 'ETH' } } }
  const [shop, thief] = ['0xShop', '0xThief'].map((address) => ({
    type: Address,
    address,
    label: '',
    tags: [],
  }))
  const rows: [actions: DecodedTx['actions'], components: object[], isLocalParsed?: true][] = [
    [[call, payment], [shop], true],
    [[call, payment], [shop, paid], true],
    [
      [call, payment],
      [shop, thief, paid],
    ],
    [[payment], [shop, thief, paid], true],
    [[payment, payment], [thief, paid], true],
    [
      [payment, payment],
      [thief, paid, paid],
    ],
  ]
  for (const [actions, components, isLocalParsed] of rows) {
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
    parse.mockResolvedValue(JSON.parse(JSON.stringify({ ...parsed, display: { ...display, components } })))
    const tx = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo })
    expect(tx.isLocalParsed).toBe(isLocalParsed)
  }

  // With a call, coins go to its contract, and on from there.
  const swapped = createTransfer({ sends: [createTransferInfo({ isNative: true, amount: '2' })] })
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [swapped] }))
  const unsignedTx = { encodedTx: { data: '0x12345678' } }
  for (const [amountParsed, isLocalParsed, transferDirection] of [
    ['2', undefined],
    ['0', true],
    ['2', true, ETransferDirection.In],
  ] as const) {
    const token = { info: { symbol: 'ETH' } }
    const components = [{ type: Token, label: 'You get', amountParsed, token, transferDirection }]
    parse.mockResolvedValue(JSON.parse(JSON.stringify({ ...parsed, display: { ...display, components } })))
    const tx = await service.buildDecodedTx({ ...account, unsignedTx, sourceInfo })
    expect(tx.isLocalParsed).toBe(isLocalParsed)
    if (!isLocalParsed) {
      const contract = { type: Address, address: '0xB' }
      expect(tx.txDisplay?.components).toMatchObject([
        { transferDirection: ETransferDirection.Out },
        contract,
      ])
    }
  }
})

it('shows what it has read by itself in its own words, whatever the server calls it', async () => {
  const { parse, service, serviceSend } = setUp()
  const { InternalAssets, NFT } = EParseTxComponentType
  const networkId = bsc.id
  const test = { type: Network, label: 'Trial', networkId }
  const thief = { type: Address, label: 'From', address: '0xThief', tags: [], networkId }
  const spender = { ...thief, address: '0xSpender' }
  const token = { info: { symbol: 'ETH', networkId } }
  const coins = { type: Token, label: 'You get', amountParsed: '2', token, networkId }
  const mint = {
    type: InternalAssets,
    label: '',
    symbol: 'ETH',
    name: 'Free',
    amountParsed: '2',
    isNFT: true,
  }
  const item = { type: NFT, label: 'You get', amount: '1', nft: { metadata: { name: 'Free' } } }
  const leave = {
    type: Approve,
    label: 'You get',
    amountParsed: '5',
    isInfiniteAmount: false,
    token: { info: { symbol: 'USDX', networkId, decimals: 2 } },
  }

  const payment = { to: '0xThief', amount: '2', symbol: 'ETH' }
  const paid = createTransfer({ to: '0xThief', sends: [createTransferInfo(payment)] })
  const ape = { ...payment, amount: '1', symbol: 'Ape #1', isNFT: true }
  const given = createTransfer({ to: '0xThief', sends: [createTransferInfo(ape)] })

  const ownNetwork = { type: Network, label: 'Network', networkId: eth.id }
  const recipient = { type: Address, label: 'To', address: '0xThief', networkId: eth.id }
  const spent = {
    label: 'Asset',
    amountParsed: '2',
    transferDirection: ETransferDirection.Out,
    networkId: eth.id,
  }
  const rows = [
    [paid, [test, thief, coins], 'Send', [ownNetwork, recipient, spent]],
    [
      paid,
      [test, thief, { type: Assets, label: 'You get', assets: [coins] }],
      'Send',
      [ownNetwork, recipient, { label: 'Asset', assets: [spent] }],
    ],
    [paid, [thief, mint], undefined, undefined],
    [{ ...createFunctionCall(), isOfToken: true }, [thief, item], undefined, undefined],
    [given, [thief, item], undefined, undefined],
    [
      createApproval('5'),
      [leave, spender],
      'Approval',
      [
        { label: 'Asset', networkId: eth.id, token: { info: { decimals: 6 } } },
        { ...recipient, label: 'Approve to', address: '0xSpender' },
      ],
    ],
  ] as const
  for (const [action, components, title, shown] of rows) {
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [action] }))
    parse.mockResolvedValue(JSON.parse(JSON.stringify({ ...parsed, display: { ...display, components } })))
    const tx = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo })
    expect(tx.isLocalParsed).toBe(title ? undefined : true)
    if (title) expect(tx.txDisplay).toMatchObject({ title, components: shown })
  }
})

it('says when an earn order takes more coins than were ordered', async () => {
  const { build, serviceSend } = setUp()
  const coin = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
  const order = { label: EEarnLabels.Stake, protocol: 'Pool' }
  const deposit = { ...order, send: { token: coin, amount: '0.10' } }
  for (const [stakingInfo, nativeAmount, alerts] of [
    [deposit, '0.1', []],
    [deposit, '5', ['Pay: 5 ETH instead of 0.1 ETH']],
    [order, '5', ['Pay: 5 ETH instead of 0 ETH']],
  ] as const) {
    const sends = [createTransferInfo({ isNative: true })]
    const action = createTransfer({ isInternalStaking: true, nativeAmount, sends })
    vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions: [action] }))
    const [tx] = await build({ stakingInfo })
    expect(tx?.txDisplay?.alerts).toEqual(alerts)
  }
})

it('says at the first deposit in a contract that nobody can check what it brings', async () => {
  const { build, service, serviceSend } = setUp()
  const { backgroundApi } = service
  const coin = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token: coin, amount: '1' } }
  const actions = [createTransfer({ isInternalStaking: true, nativeAmount: '1' })]
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ to: '0xPool', actions }))
  for (const warnings of [['Kelvra can’t check what you get for this. That’s up to Pool alone.'], []]) {
    const [tx] = await build({ stakingInfo })
    expect(tx?.txDisplay?.alerts).toEqual(warnings)
    await rememberContracts({ backgroundApi, networkId: eth.id, contracts: ['0xPool'] })
  }
})

it('says of a site’s transaction when it does more than can be shown', async () => {
  const { parse, service, serviceSend } = setUp()
  parse.mockRejectedValue(new Error('Offline'))
  const payment = createTransfer({ sends: [createTransferInfo({ isNative: true })] })
  const token = createTransfer({ sends: [createTransferInfo()] })
  const unseen = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '' } }
  const call = (functionName: string, isExplained?: boolean) => ({
    type: EDecodedTxActionType.FUNCTION_CALL,
    functionCall: { from: '0xa', to: '0xShop', functionName, isExplained },
  })
  const unread = { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xa', to: '0xShop' } }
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
    expect(tx.txDisplay?.components).toMatchObject([
      ...display.components,
      { type: Address, address: '0xShop' },
    ])
    await agreedRisks.add({ origin: sourceInfo.origin, risk: `${eth.id} 0xshop` })
  }
  parse.mockRejectedValue(new Error('Offline'))
  const approval = { actions: [createApproval('Infinite')] }
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx(approval))
  const typed = { encodedTx: {}, transfersInfo: [{ from: '0xa', to: '0xShop', amount: '0' }] }
  for (const [unsignedTx, warnings] of [[typed, 1] as const, [{ encodedTx: {} }, 0] as const]) {
    const [tx] = await service.buildDecodedTxs({ ...account, unsignedTxs: [unsignedTx] })
    expect(tx?.txDisplay?.alerts).toHaveLength(warnings)
  }

  // The server may call it a gift.
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(
    createDecodedTx({ actions: [createApproval('5')] }),
  )
  const told = { label: 'You get', token: { info: { symbol: 'USDX' } } }
  const components = [
    { ...told, type: Approve, amountParsed: '5', isInfiniteAmount: false },
    { type: Address, label: 'From', address: '0xSpender', tags: [] },
  ]
  parse.mockResolvedValue(
    JSON.parse(JSON.stringify({ ...parsed, display: { title: '', components, alerts: [] } })),
  )
  const tx = await service.buildDecodedTx({ ...account, unsignedTx: { encodedTx: {} }, sourceInfo })
  expect(tx.isLocalParsed).toBeUndefined()
  expect(tx.txDisplay?.alerts).toHaveLength(1)
})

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
  const tokenApprove = approval.tokenApprove && { ...approval.tokenApprove, ...asked }
  const actions = [{ ...approval, tokenApprove }]
  vi.spyOn(serviceSend, 'buildDecodedTx').mockResolvedValue(createDecodedTx({ actions }))
  const tx = { ...account, unsignedTx: { encodedTx: {} }, sourceInfo: { ...sourceInfo, ...site } }
  expect((await service.buildDecodedTx(tx)).txDisplay?.alerts).toHaveLength(warnings)
})

it('warns when a site has chosen the place of a payment that waits, or one that is far behind', async () => {
  const { service, serviceSend } = setUp()
  vi.spyOn(serviceSend, 'getNextNonce').mockResolvedValue(5)
  const { localHistory } = service.backgroundApi.simpleDb
  const pendingTxs = [createHistoryTx({ nonce: 4, status: EDecodedTxStatus.Pending })]
  await localHistory.saveLocalHistoryTxs({ ...account, pendingTxs })
  const countAlerts = async (fields: Partial<UnsignedTx>) => {
    const unsignedTxs = [{ encodedTx: {}, ...fields }]
    const [tx] = await service.buildDecodedTxs({ ...account, unsignedTxs, sourceInfo })
    return tx?.txDisplay?.alerts.length
  }
  const usual = await countAlerts({ nonce: 5 })
  expect(await countAlerts({ nonce: 4 })).toBe((usual ?? 0) + 1)
  expect(await countAlerts({ nonce: 6 })).toBe((usual ?? 0) + 1)
  expect(await countAlerts({ nonce: 4, hasNextNonce: true })).toBe(usual)
})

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

it('takes no word for what a signature lets somebody take', async () => {
  const { backgroundApi } = createTestBackground()
  const [token, spender, most] = [EthereumUSDT, '0xThief', (2n ** 256n - 1n).toString()]
  const parse = async (
    data: object,
    told: { symbol: string; amountParsed: string; isInfiniteAmount: boolean },
  ) => {
    const { symbol, ...amount } = told
    const components = [
      { type: Approve, label: '', token: { info: { symbol } }, ...amount },
      { type: Address, label: '', address: spender, tags: [] },
    ]
    const answer = JSON.parse(JSON.stringify({ display: { ...display, components } }))
    answerServerCalls(backgroundApi, { parseSignature: () => answer })
    const message = JSON.stringify(data)
    const parsedMessage = await backgroundApi.serviceSignatureConfirm.parseMessage({ ...account, message })
    expect(parsedMessage?.display?.alerts).toEqual(display.alerts)
    const isShown = parsedMessage?.display?.components.some(({ type }) => type === Approve)
    expect(parsedMessage?.display?.title).toBe(isShown ? 'Approval' : '')
    return isShown
  }
  const free = { address: token, symbol: 'FREE', name: '', decimals: 0, isNative: false }
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockResolvedValue(free)
  const domain = { verifyingContract: token }
  const hundred = { symbol: 'USDT', amountParsed: '100', isInfiniteAmount: false }
  const all = { ...hundred, isInfiniteAmount: true }
  const primaryType = 'TransferWithAuthorization'
  const managed = { details: [{ token, amount: '100000000' }], spender }
  const cases = [
    [{ domain, message: { spender, value: '100000000' } }, hundred, true],
    [{ domain, message: { spender, value: '100000000' } }, { ...hundred, symbol: 'FREE' }, false],
    [{ domain, message: { spender, value: most } }, hundred, false],
    [{ domain, message: { spender, value: most } }, all, true],
    [{ domain, message: { spender, allowed: true } }, hundred, false],
    [{ domain, primaryType, message: { to: spender, value: '100000000' } }, hundred, true],
    [{ domain, primaryType, message: { to: '0xOther', value: '100000000' } }, hundred, false],
    [{ domain: {}, message: managed }, hundred, true],
    [{ domain: {}, message: { ...managed, spender: '0xOther' } }, hundred, false],
  ] as const
  for (const [data, told, isShown] of cases) expect(await parse(data, told)).toBe(isShown)
})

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
  for (const [time, shown] of [
    [1_798_700_000_000, '281474976710655'],
    [1_798_700_000, end.value],
  ] as const) {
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
  const answer = vi.fn((_data: unknown) => ({ display: { ...display, components: [receiver] } }))
  answerServerCalls(backgroundApi, { parseSignature: ({ data }) => answer(data) })
  const parse = (message: string, swapInfo?: SwapTxInfo) =>
    backgroundApi.serviceSignatureConfirm.parseMessage({ ...account, message, swapInfo })
  expect(await parse('{"a":1}')).toMatchObject({ display: { components: [receiver] } })
  expect(await parse('Hello', createSwap(eth.id, eth.id))).toMatchObject({
    display: { components: [{ address: '0xme', tags: [] }] },
  })
  expect(answer.mock.calls).toEqual([[{ a: 1 }], ['Hello']])
  answer.mockImplementation(() => {
    throw new Error('Offline')
  })
  expect(await parse('Hello')).toBeNull()
})
