import router from '@uniswap/v2-periphery/build/IUniswapV2Router02.json'
import { Interface, parseEther, parseUnits, toQuantity } from 'ethers'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { ESwapQuoteKind } from '@shared/enums/swap'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { rememberContracts } from '../../approval/knownContracts'

const networkId = presetNetworksMap.eth.id
const address = (digit: string) => `0x${digit.repeat(40)}`
const [me, stranger, exchange, wrappedCoin] = ['1', '2', '3', '4'].map(address) as [
  string,
  string,
  string,
  string,
]

const coin = createSwapToken({ networkId, symbol: 'ETH' })
const dollar = createSwapToken({ networkId, symbol: 'USD', contractAddress: address('a'), decimals: 6 })
const gold = createSwapToken({ networkId, symbol: 'GOLD', contractAddress: address('b') })

const quote: SwapQuoteResult = {
  info: { provider: 'harbour', providerName: 'Harbour' },
  fromTokenInfo: coin,
  toTokenInfo: dollar,
  fromAmount: '1.5',
  toAmount: '3000',
  minToAmount: '2985.5',
  kind: ESwapQuoteKind.SELL,
  callTarget: exchange,
}
const least = parseUnits('2985.5', 6)
const deadline = 4_000_000_000

let services: ReturnType<typeof createTestBackground>['backgroundApi']

beforeEach(async () => {
  services = createTestBackground().backgroundApi
  vi.spyOn(services.serviceAccount, 'getAccountAddressForApi').mockResolvedValue(me)
  vi.spyOn(VaultBase.prototype, 'getAccountAddress').mockResolvedValue(me)
  await rememberContracts({ backgroundApi: services, networkId, contracts: [exchange] })
})
afterEach(() => void vi.restoreAllMocks())

const callRouter = (name: string, args: unknown[], value = 0n, to = exchange): SwapBuildResult['tx'] => ({
  to,
  data: new Interface(router.abi).encodeFunctionData(name, args),
  value: toQuantity(value),
})

const check = (
  tx: SwapBuildResult['tx'],
  reviewed: Partial<SwapQuoteResult> = {},
  deposit?: SwapBuildResult['deposit'],
  promised: Partial<SwapQuoteResult> = {},
) => {
  const { serviceSwap } = services
  const account = { accountId: 'hd-1--account', receivingAddress: me, slippage: 0.5 }
  return serviceSwap.checkBuiltSwap({
    ...account,
    quote: { ...quote, ...reviewed },
    buildResult: { result: { ...quote, ...promised }, tx, deposit },
  })
}

const path = [wrappedCoin, gold.contractAddress, dollar.contractAddress]
const paid = parseEther('1.5')

it('lets pass what pays and gives as reviewed, however the exchange is called', async () => {
  const back = { fromTokenInfo: gold, toTokenInfo: coin, minToAmount: undefined, toAmount: '2' }
  const unwrap = {
    fromTokenInfo: { ...gold, contractAddress: wrappedCoin },
    toTokenInfo: coin,
    callTarget: wrappedCoin,
  }
  const withdraw = new Interface(['function withdraw(uint256)']).encodeFunctionData('withdraw', [paid])
  const same = { isAsReviewed: true, warnings: [] }
  const ending = [path, me, deadline]
  expect(
    await Promise.all([
      check(callRouter('swapExactETHForTokens', [least, ...ending], paid)),
      check(callRouter('swapETHForExactTokens', [least + 1n, ...ending], paid)),
      check(
        callRouter('swapExactTokensForETHSupportingFeeOnTransferTokens', [
          paid,
          parseEther('1.99'),
          [gold.contractAddress, wrappedCoin],
          me,
          deadline,
        ]),
        back,
      ),
      check(
        { to: wrappedCoin, data: withdraw, value: '0x0' },
        { ...unwrap, toAmount: '1.5', minToAmount: '1.5' },
      ),
    ]),
  ).toEqual([same, same, same, same])
})

it('names whatever a server has changed, and trusts nothing that it can’t read', async () => {
  const build = (changes: {
    least?: bigint
    path?: string[]
    to?: string
    value?: bigint
    target?: string
  }) => {
    const args = [changes.least ?? least, changes.path ?? path, changes.to ?? me, deadline]
    return callRouter('swapExactETHForTokens', args, changes.value ?? paid, changes.target)
  }
  const approval = new Interface(['function approve(address, uint256)']).encodeFunctionData('approve', [
    stranger,
    1n,
  ])
  const unreadable = 'Kelvra can’t check what you get for this. That’s up to Harbour alone.'
  const unchecked =
    'Kelvra can’t read this transaction. It may take more than you see here, or bring less. Confirm only if you fully trust Harbour.'
  const lending = new Interface(['function withdraw(address, uint256, address)'])
  const theft = lending.encodeFunctionData('withdraw', [dollar.contractAddress, 2n ** 256n - 1n, stranger])
  const value = toQuantity(paid)
  const cases: [SwapBuildResult['tx'], string, Partial<SwapQuoteResult>?, string?][] = [
    [{ to: exchange, data: theft, value }, unchecked],
    [{ to: stranger, data: theft, value }, `Contract: ${stranger} instead of ${exchange}`, {}, unchecked],
    [build({ target: stranger }), `Contract: ${stranger} instead of ${exchange}`, {}, unreadable],
    // A new contract may only look like an exchange, and no node has tried it out.
    [build({ target: stranger }), unreadable, { callTarget: stranger }],
    [build({ value: paid + 1n }), 'Pay: 1.500000000000000001 ETH instead of 1.5 ETH'],
    [build({ least: least - 1n }), 'Receive: 2,985.499999 USD instead of 2,985.5 USD'],
    [build({ path: path.slice(0, 2) }), `Receive: ${gold.contractAddress} instead of 2,985.5 USD`],
    // The quote itself named less than its slippage allows.
    [build({ least: 1n }), 'Receive: 0.000001 USD instead of 2,985 USD', { minToAmount: '0.000001' }],
    [{ to: exchange, data: approval, value }, unreadable],
    [{ to: exchange, data: `${approval.slice(0, 10)}00`, value }, unreadable],
    ['a transaction of another chain', unreadable],
    [build({}), unchecked, { callTarget: undefined }],
    [
      build({ least: 1n }),
      'Receive: 0.000001 USD instead of 2,985.5 USD',
      { callTarget: undefined },
      unchecked,
    ],
    [build({}), unchecked, { toTokenInfo: { ...dollar, networkId: presetNetworksMap.bsc.id } }],
  ]
  for (const [tx, warning, reviewed, another = []] of cases) {
    expect(await check(tx, reviewed)).toEqual({ isAsReviewed: false, warnings: [warning].concat(another) })
  }
  const toOtherChain = { toTokenInfo: { ...dollar, networkId: presetNetworksMap.bsc.id } }
  const bridge = await check({ to: exchange, data: approval, value: toQuantity(paid * 2n) }, toOtherChain)
  expect(bridge.warnings).toEqual(['Pay: 3 ETH instead of 1.5 ETH', unreadable])
})

it('refuses a swap that takes other coins than were reviewed', async () => {
  const bsc = { ...dollar, networkId: presetNetworksMap.bsc.id }
  const build = (coins: bigint, reviewed: Partial<SwapQuoteResult> = {}) =>
    check({ to: exchange, data: '0x12345678', value: toQuantity(coins) }, reviewed)
  const fee = { otherFeeInfos: [{ token: coin, amount: '0.01' }] }
  // What a provider charges beside the amount, and a bridge perhaps without naming it.
  const charge = parseEther('0.01')
  const list = async (checks: ReturnType<typeof check>[]) =>
    Promise.all(checks.map((checking) => checking.then(({ warnings }) => warnings.length, readErrorFields)))
  const accepted = await list([
    build(paid + 1n),
    build(paid + charge, { fee }),
    build(charge, { fromTokenInfo: gold, fee }),
    build(charge, { fromTokenInfo: gold, toTokenInfo: bsc }),
  ])
  expect(accepted).toEqual([2, 2, 2, 2])
  const sell = (to: string) => callRouter('swapExactETHForTokens', [least, path, to, deadline], paid)
  const refused = await list([
    check(sell(stranger)),
    // A server that names no contract has nothing more to hide.
    check(sell(stranger), { callTarget: undefined }),
    build(0n),
    build(paid * 2n),
    build(paid, { fromTokenInfo: gold }),
    build(0n, { toTokenInfo: bsc }),
    build(paid * 3n, { toTokenInfo: bsc }),
    build(paid, { fromTokenInfo: gold, fee }),
    check({ to: exchange, data: '0x12345678', value: 'much' }),
    check(undefined, { callTarget: undefined }, { to: stranger, amount: '15' }),
  ])
  expect(refused).toEqual(
    refused.map(() => expect.objectContaining({ key: ETranslations.swap_built_not_ordered })),
  )
})

it('refuses a mere payment in the place of a swap, and believes no gain of one that somebody pays out', async () => {
  const transfer = new Interface(['function transfer(address, uint256)'])
  const data = transfer.encodeFunctionData('transfer', [stranger, paid])
  const pay = { to: stranger, data: '0x', value: toQuantity(paid) }
  const payToken = { to: gold.contractAddress, data, value: '0x0' }
  const deposit = { to: stranger, amount: '1.50' }
  const refusal = { key: ETranslations.swap_built_brings_nothing }
  await expect(check(pay)).rejects.toMatchObject(refusal)
  await expect(check(payToken, { fromTokenInfo: gold })).rejects.toMatchObject(refusal)
  await expect(check(undefined, {}, deposit)).rejects.toMatchObject(refusal)
  // Whatever goes along with it, coins that go to no contract are paid.
  const ask = vi.spyOn(services.serviceAccountProfile, 'sendProxyRequest').mockResolvedValue(['0x'])
  await expect(check({ ...pay, data: '0x12345678' })).rejects.toMatchObject(refusal)
  ask.mockRestore()

  const plain = 'The money just goes to an address. What you get for it is up to Harbour alone.'
  const toOtherChain = {
    toTokenInfo: { ...dollar, networkId: presetNetworksMap.bsc.id },
    callTarget: undefined,
  }
  const ownOrder = { callTarget: undefined }
  const expected = { isAsReviewed: false, warnings: [plain], payee: stranger }
  expect(await check(pay, toOtherChain)).toEqual(expected)
  expect(await check(payToken, { ...toOtherChain, fromTokenInfo: gold })).toEqual(expected)
  expect(await check(undefined, ownOrder, deposit)).toEqual(expected)
  const more = await check(undefined, ownOrder, { to: stranger, amount: '1.501' })
  expect(more.warnings).toEqual(['Pay: 1.501 ETH instead of 1.5 ETH', plain])
  const less = await check(undefined, ownOrder, deposit, { toAmount: '5', minToAmount: '5' })
  expect(less.warnings).toEqual(['Receive: 5 USD instead of 2,985.5 USD', plain])
})

it('counts as the tokens’ contracts do, whatever the server says of their decimals', async () => {
  vi.spyOn(services.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork: address }) => ({
    address,
    name: '',
    symbol: '',
    decimals: address === dollar.contractAddress ? 6 : 18,
    isNative: address === '',
  }))
  const ending = [[gold.contractAddress, dollar.contractAddress], me, deadline]
  const pay = (units: bigint) => callRouter('swapExactTokensForTokens', [units, least, ...ending])
  const fromTokenInfo = { ...gold, decimals: 20 }
  expect(await check(pay(paid), { fromTokenInfo })).toEqual({ isAsReviewed: true, warnings: [] })
  expect(await check(pay(paid * 100n), { fromTokenInfo })).toEqual({
    isAsReviewed: false,
    warnings: ['Pay: 150 GOLD instead of 1.5 GOLD'],
  })
})

it('holds an order against the review, too: once signed, others decide when it is filled', async () => {
  const validTo = Math.floor(Date.now() / 1000) + 3600
  const message: SwapOrderMessage = {
    sellToken: gold.contractAddress,
    buyToken: dollar.contractAddress,
    receiver: address('0'),
    sellAmount: String(paid),
    buyAmount: String(least),
    validTo,
    appData: `0x${'0'.repeat(64)}`,
    feeAmount: '0',
    kind: 'sell',
    partiallyFillable: false,
    sellTokenBalance: 'erc20',
    buyTokenBalance: 'erc20',
  }
  const domain = { name: 'Exchange', version: '1', chainId: 1, verifyingContract: exchange }
  const checkOrder = async (changes: Partial<SwapOrderMessage>, changedDomain = {}) => {
    const { warnings } = await services.serviceSwap.checkOrderToSign({
      quote: { ...quote, fromTokenInfo: gold },
      order: { domain: { ...domain, ...changedDomain }, message: { ...message, ...changes } },
      accountId: 'hd-1--account',
      receivingAddress: me,
      slippage: 0.5,
    })
    return warnings.map((warning) => warning.split(':')[0])
  }
  expect(await checkOrder({})).toEqual([])
  expect(await checkOrder({ receiver: stranger, feeAmount: '1' })).toEqual(['Pay', 'Recipient'])
  expect(await checkOrder({ buyAmount: '1', kind: 'buy' })).toEqual(['Receive', 'Order type'])
  expect(await checkOrder({ validTo: validTo + 86_400, partiallyFillable: true })).toEqual([
    'Valid until',
    'Partial fill',
  ])
  expect(await checkOrder({}, { chainId: 56, verifyingContract: stranger })).toEqual(['Network', 'Contract'])
  expect(await checkOrder({ sellTokenBalance: 'external' })).toHaveLength(1)
})

it('takes of a built transaction only what can be shown', async () => {
  vi.spyOn(vaultFactory, 'getVault').mockResolvedValue({ getAccountAddress: async () => me } as never)
  const call = { to: exchange, data: '0x12', value: '0x0' }
  // A body that some chain would sign in place of what it shows, or the place of a payment that waits.
  const tx = { ...call, from: stranger, nonce: 1, psbtHex: '70', inputsToSign: [], gasPrice: '0x1' }
  const order = { accountId: 'hd-1--account', networkId, buildResult: { result: quote, tx } }
  expect(await services.serviceSwap.buildSwapEncodedTx(order)).toEqual({ ...call, from: me })
})
