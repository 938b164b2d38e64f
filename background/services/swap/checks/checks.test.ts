/*
 * Runs checkBuiltSwap, checkOrderToSign and the build calls of serviceSwap against transactions
 * that keep to one reviewed quote or depart from it. The check helper merges changes into that
 * quote, and answerTrial plays the node that tries a call out. Tests without a mocked trial show
 * what can be told from the transaction alone. Expected warnings are mostly compared as whole
 * lists, so a missing, added or reordered one fails. The spies are set anew before each test and
 * restored after it.
 */
import router from '@uniswap/v2-periphery/build/IUniswapV2Router02.json'
import { Interface, parseEther, parseUnits, toQuantity } from 'ethers'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { VaultBase } from '@chains/base/VaultBase'
import { VaultNodeBase } from '@chains/evm/VaultNodeBase'
import { vaultFactory } from '@chains/vaultFactory'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import { UnreadableAnswerError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'

const networkId = presetNetworksMap.eth.id
const address = (digit: string) => `0x${digit.repeat(40)}`
/**
 * The same four addresses serve throughout: the account, somebody else, the contract that the
 * quote names and the wrapped coin.
 */
const [me, stranger, exchange, wrappedCoin] = ['1', '2', '3', '4'].map(address) as [
  string,
  string,
  string,
  string,
]

const coin = createSwapToken({ networkId, symbol: 'ETH' })
const dollar = createSwapToken({ networkId, symbol: 'USD', contractAddress: address('a'), decimals: 6 })
const gold = createSwapToken({ networkId, symbol: 'GOLD', contractAddress: address('b') })

/**
 * The user reviews 1.5 ETH for 3,000 USD and at least 2,985.5. The slippage of 0.5 percent alone
 * would allow 2,985, so it shows in a warning which of the two limits was applied.
 */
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

// Both ways to the account's own address must agree: checkOrderToSign asks serviceAccount, while
// checkBuiltSwap asks the vault.
beforeEach(async () => {
  services = createTestBackground().backgroundApi
  vi.spyOn(services.serviceAccount, 'getAccountAddressForApi').mockResolvedValue(me)
  vi.spyOn(VaultBase.prototype, 'getAccountAddress').mockResolvedValue(me)
})
afterEach(() => void vi.restoreAllMocks())

/**
 * Encodes with the router's published interface, so that the vault gets real call data to read.
 */
const callRouter = (name: string, args: unknown[], value = 0n, to = exchange): SwapBuildResult['tx'] => ({
  to,
  data: new Interface(router.abi).encodeFunctionData(name, args),
  value: toQuantity(value),
})

/**
 * Changes in reviewed alter what the user saw, those in promised what the server's result says.
 * Neither reaches the other, so a test can make the two sides differ.
 */
const check = (
  tx: SwapBuildResult['tx'],
  reviewed: Partial<SwapQuoteResult> = {},
  deposit?: SwapBuildResult['deposit'],
  promised: Partial<SwapQuoteResult> = {},
  receivingAddress = me,
) => {
  const { serviceSwap } = services
  const account = { accountId: 'hd-1--account', receivingAddress, slippage: 0.5 }
  return serviceSwap.checkBuiltSwap({
    ...account,
    quote: { ...quote, ...reviewed },
    buildResult: { result: { ...quote, ...promised }, tx, deposit },
  })
}

/** What a node says that a call changes. The coin has no address. */
const answerTrial = (changes: Record<string, bigint>) =>
  vi.spyOn(VaultNodeBase.prototype, 'tryOrder').mockImplementation(async ({ holdings }) =>
    holdings.map(({ token, owner }) => ({
      token,
      owner,
      units: changes[`${token}${owner === me ? '' : ` of ${owner}`}`] ?? 0n,
    })),
  )

/**
 * Leads from the wrapped coin over GOLD to USD; cut after two entries, it ends in the wrong token.
 */
const path = [wrappedCoin, gold.contractAddress, dollar.contractAddress]
/**
 * 1.5 units of any token with 18 decimals, so it serves for ETH and GOLD alike.
 */
const paid = parseEther('1.5')

/**
 * Puts the bought token on another network, where a trial can't see it arrive.
 */
const elsewhere = { toTokenInfo: { ...dollar, networkId: presetNetworksMap.bsc.id } }
const sale = { fromTokenInfo: gold }
const forCoins = { ...sale, toTokenInfo: coin, toAmount: '2', minToAmount: '2' }
const perpDollar = { contractAddress: USDC_TOKEN_INFO.address, networkId: PERPS_NETWORK_ID }
const toPerps = {
  fromTokenInfo: { ...coin, networkId: PERPS_NETWORK_ID },
  toTokenInfo: { ...dollar, ...perpDollar },
}
/**
 * No known function has to match this data, so what the call does can only come from the trial.
 */
const unread = { to: exchange, data: '0x12345678' }
const [goldToken, dollarToken] = [gold.contractAddress, dollar.contractAddress]
/**
 * The balance changes of a proper swap: 1.5 ETH leave and the least amount of USD arrives.
 */
const given = { '': -paid, [dollarToken]: least }
const fee = { otherFeeInfos: [{ token: coin, amount: '0.01' }] }
const charge = parseEther('0.01')
/**
 * With 23 decimals in place of 18, a fee of 0.01 counts as 10^21 units, which is 1,000 ETH. Added
 * like that to what may be paid, it would let 15 ETH pass for 1.5.
 */
const oddFee = { otherFeeInfos: [{ token: { ...coin, decimals: 23 }, amount: '0.01' }] }
/** A collection of NFTs. */
const moons = address('c')

// Each row gives the coins sent along, the changes that the node reports, changes to the quote and
// the receiving address. Coins sent and coins lost may differ: the exact purchase sends 1.506 ETH,
// which is 0.4 percent too much and within the slippage, and loses only 1.5. Bridges and the
// deposit for perpetuals pass although nothing arrives.
it.each<
  [
    what: string,
    coins: bigint,
    changes: Record<string, bigint>,
    reviewed?: Partial<SwapQuoteResult>,
    to?: string,
  ]
>([
  ['a call that nobody can read', paid, given],
  ['a fee of a single unit', 1n, { '': -1n, [goldToken]: -paid, [dollarToken]: least }, sale],
  ['a fee that was named', paid + charge, { ...given, '': -paid - charge }, { fee }],
  [
    'a fee beside a token',
    charge,
    { '': -charge, [goldToken]: -paid, [dollarToken]: least },
    { ...sale, fee },
  ],
  ['an exact purchase, which gives the rest back', paid + paid / 250n, given],
  ['coins for a contract, which may pass them on', 0n, { [goldToken]: -paid }, forCoins, stranger],
  ['a deposit for perpetuals, paid out later', paid, { '': -paid }, toPerps, HYPERLIQUID_DEPOSIT_ADDRESS],
  ['a bridge', paid, { '': -paid }, elsewhere],
  ['a bridge from a token', 0n, { [goldToken]: -paid }, { ...sale, ...elsewhere }],
])(
  'has nothing to say of %s, once a node has tried it out',
  async (_what, coins, changes, reviewed, to = me) => {
    answerTrial(changes)
    // Every address passes for a contract here. The row that pays coins out to stranger needs it,
    // since the trial sees nothing arrive there.
    vi.spyOn(VaultNodeBase.prototype, 'checkIsContract').mockResolvedValue(true)
    const tx = { ...unread, value: toQuantity(coins) }
    expect(await check(tx, reviewed, undefined, {}, to)).toEqual({ isAsReviewed: true, warnings: [] })
  },
)

// Each row expects a single warning, though the data stays unreadable, because a trial has
// answered. The row with forCoins repeats one from above, but checkIsContract isn't mocked here,
// so the missing 2 ETH is no longer excused.
it.each<
  [
    warning: string,
    coins: bigint,
    changes: Record<string, bigint>,
    reviewed?: Partial<SwapQuoteResult>,
    to?: string,
  ]
>([
  ['Pay: 1.5 ETH + 5 GOLD instead of 1.5 ETH', paid, { ...given, [goldToken]: -parseEther('5') }],
  ['Pay: 1.5 ETH + Moons instead of 1.5 ETH', paid, { ...given, [moons]: -1n }],
  [
    'Pay: 1.5 GOLD + 0.01 ETH instead of 1.5 GOLD',
    charge,
    { '': -charge, [goldToken]: -paid, [dollarToken]: least },
    sale,
  ],
  // It could be kept in earnest.
  ['Pay: 15 ETH instead of 1.5 ETH', paid * 10n, given],
  // The server counts the fee otherwise than it is shown.
  ['Pay: 15 ETH instead of 1.51 ETH', paid * 10n, { ...given, '': -paid * 10n }, { fee: oddFee }],
  // The node lies: no coins go along.
  ['Pay: 0 ETH instead of 1.5 ETH', 0n, given],
  ['Pay: 5 GOLD instead of 1.5 ETH', 0n, { [goldToken]: -parseEther('5') }, elsewhere],
  ['Pay: 0 GOLD instead of 1.5 GOLD', 0n, {}, { ...sale, ...elsewhere }],
  ['Receive: 0 USD instead of 2,985.5 USD', paid, { '': -paid }],
  ['Receive: 0 USD instead of 2,985.5 USD', paid, { '': -paid }, {}, stranger],
  ['Receive: 0 ETH instead of 2 ETH', 0n, { [goldToken]: -paid }, forCoins, stranger],
  [
    'Receive: 5 USD instead of 2,985.5 USD',
    paid,
    { '': -paid, [`${dollarToken} of ${stranger}`]: 5_000_000n },
    {},
    stranger,
  ],
])('names what a trial shows: %s', async (warning, coins, changes, reviewed, to = me) => {
  // answerTrial reports only on the holdings it is asked about. A loss of GOLD or Moons can show
  // up only if these local lists bring them into the question.
  vi.spyOn(services.simpleDb.localTokens, 'getAccountTokenList').mockResolvedValue({
    tokenList: [{ ...gold, $key: 'gold', address: goldToken, riskLevel: 0, name: '', logoURI: '' }],
    smallBalanceTokenList: [],
    riskyTokenList: [],
    tokenListMap: { gold: { balance: '9', balanceParsed: '9', price: 0, price24h: 0, fiatValue: '0' } },
  } as never)
  // A collection has no decimals to count with, so its loss is named without an amount.
  vi.spyOn(services.simpleDb.localNFTs, 'getAccountNFTs').mockResolvedValue([
    { collectionAddress: moons, collectionName: 'Moons' },
  ] as never)
  const info = { ...gold, address: goldToken, name: '', isNative: false }
  vi.spyOn(services.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork }) =>
    tokenIdOnNetwork === goldToken ? info : null,
  )
  answerTrial(changes)
  const tx = { ...unread, value: toQuantity(coins) }
  expect(await check(tx, reviewed, undefined, {}, to)).toEqual({ isAsReviewed: false, warnings: [warning] })
})

it('lets pass what pays and gives as reviewed, however the exchange is called', async () => {
  // Without minToAmount the slippage sets the limit: 2 ETH less 0.5 percent is 1.99, exactly the
  // least amount in the router call below.
  const back = { ...sale, toTokenInfo: coin, minToAmount: undefined, toAmount: '2' }
  // Unwrapping calls the wrapped coin's own contract, so callTarget has to name that one for the
  // contracts to agree.
  const unwrap = {
    fromTokenInfo: { ...gold, contractAddress: wrappedCoin },
    toTokenInfo: coin,
    toAmount: '1.5',
    minToAmount: '1.5',
    callTarget: wrappedCoin,
  }
  const withdraw = new Interface(['function withdraw(uint256)']).encodeFunctionData('withdraw', [paid])
  const ending = [path, me, deadline]
  const sell = [paid, parseEther('1.99'), [goldToken, wrappedCoin], me, deadline]
  const name = 'swapExactTokensForETHSupportingFeeOnTransferTokens'
  const sold = { '': parseEther('1.99'), [goldToken]: -paid }
  // Covers an exact sale, an exact purchase, a token that may charge for transfers and an
  // unwrapping, each with the changes that a node would report for it.
  for (const [tx, changes, reviewed] of [
    [callRouter('swapExactETHForTokens', [least, ...ending], paid), given, {}],
    [callRouter('swapETHForExactTokens', [least + 1n, ...ending], paid), given, {}],
    [callRouter(name, sell), sold, back],
    [{ to: wrappedCoin, data: withdraw, value: '0x0' }, { '': paid, [wrappedCoin]: -paid }, unwrap],
  ] as const) {
    answerTrial(changes)
    expect(await check(tx, reviewed)).toEqual({ isAsReviewed: true, warnings: [] })
  }
  // From here on no trial answers, so the unwrapping has to pass on what its call says alone.
  vi.mocked(VaultNodeBase.prototype.tryOrder).mockResolvedValue(undefined)
  // A token that is traded was chosen by the user.
  const unwrapping = check({ to: wrappedCoin, data: withdraw, value: '0x0' }, unwrap)
  expect(await unwrapping).toEqual({ isAsReviewed: true, warnings: [] })
})

// No trial is mocked in this test. Even a call that reads as a proper swap keeps a warning, since
// reading it doesn't prove what the contract does.
it('names whatever a server has changed, and trusts nothing that it can’t read', async () => {
  // Starts from a router call that keeps to the quote, so each case departs from it in one known
  // place.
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
  // The two texts differ in weight: this one doubts only what comes back, the next also how much
  // may be taken.
  const unreadable = 'Kelvra can’t check what you get for this. That’s up to Harbour alone.'
  const unchecked =
    'Kelvra can’t read this transaction. It may take more than you see here, or bring less. Confirm only if you fully trust Harbour.'
  // A function's selector comes from its whole signature, so this withdraw with three arguments is
  // not the wrapped coin's withdraw(uint256) and must not be read as that.
  const lending = new Interface(['function withdraw(address, uint256, address)'])
  const theft = lending.encodeFunctionData('withdraw', [dollar.contractAddress, 2n ** 256n - 1n, stranger])
  const value = toQuantity(paid)
  const contract = `Contract: ${stranger} instead of ${exchange}`
  const call = (coins: bigint) => ({ ...unread, value: toQuantity(coins) })
  // Each case holds the transaction, its warnings in order and changes to the quote. Differences
  // come first, then the warning about what stays unproven. One unit below the least amount is
  // already named, as 2,985.499999 USD. One unit too many in coins is not, and neither is a named
  // fee of 0.01 ETH; the same fee without a name is.
  const cases: [SwapBuildResult['tx'], string[], Partial<SwapQuoteResult>?][] = [
    [{ to: exchange, data: theft, value }, [unchecked]],
    [{ to: stranger, data: theft, value }, [contract, unchecked]],
    [build({ target: stranger }), [contract, unreadable]],
    // A contract may only look like an exchange.
    [build({ target: stranger }), [unreadable], { callTarget: stranger }],
    [build({ least: least - 1n }), ['Receive: 2,985.499999 USD instead of 2,985.5 USD', unreadable]],
    [build({ path: path.slice(0, 2) }), [`Receive: ${goldToken} instead of 2,985.5 USD`, unreadable]],
    // The quote itself named less than its slippage allows.
    [
      build({ least: 1n }),
      ['Receive: 0.000001 USD instead of 2,985 USD', unreadable],
      { minToAmount: '0.000001' },
    ],
    [build({ to: stranger }), [`Recipient: ${stranger} instead of ${me}`, unreadable]],
    [{ to: exchange, data: approval, value }, [unreadable]],
    [{ to: exchange, data: `${approval.slice(0, 10)}00`, value }, [unreadable]],
    ['a transaction of another chain', [unreadable]],
    [build({}), [unchecked], elsewhere],
    [call(paid + 1n), [unchecked]],
    [call(paid + charge), [unchecked], { fee }],
    [call(charge), [unchecked], { ...sale, fee }],
    [call(charge), ['Pay: 1.5 GOLD + 0.01 ETH instead of 1.5 GOLD', unchecked], { ...sale, ...elsewhere }],
    [call(0n), ['Pay: 0 ETH instead of 1.5 ETH', unchecked]],
    [call(paid * 2n), ['Pay: 3 ETH instead of 1.5 ETH', unchecked], elsewhere],
    [{ ...call(0n), value: 'much' }, ['Pay: 0 ETH instead of 1.5 ETH', unchecked]],
  ]
  for (const [tx, warnings, reviewed] of cases) {
    expect(await check(tx, reviewed)).toEqual({ isAsReviewed: false, warnings })
  }
  // Its own functions may give all away, by whatever name.
  const held = { info: { symbol: 'GOLD' }, balanceParsed: '7' }
  // Makes the account hold 7 GOLD, the whole balance that the second warning has to name.
  vi.spyOn(services.serviceToken, 'fetchTokensDetails').mockResolvedValue([held as never])
  // The call goes to the GOLD contract itself. Without callTarget there is no agreed contract to
  // differ from, so only the warnings about the call remain.
  const { warnings } = await check({ ...call(paid), to: goldToken }, { callTarget: undefined })
  expect(warnings).toEqual([unchecked, 'This could take all you have of a token: 7 GOLD'])
})

// The same payments are sent on one network and to a bridge. On one network they always get the
// plain warning, while for a bridge it falls away if the amount was counted.
it('tells a mere payment, which brings nothing by itself, but for those to bridges', async () => {
  const transfer = new Interface(['function transfer(address, uint256)'])
  const data = transfer.encodeFunctionData('transfer', [stranger, paid])
  const pay = { to: stranger, data: '0x', value: toQuantity(paid) }
  const payToken = { to: goldToken, data, value: '0x0' }
  // Written with another zero than the quote's '1.5', but equal once both are counted in units.
  const deposit = { to: stranger, amount: '1.50' }
  const plain = 'The money just goes to an address. What you get for it is up to Harbour alone.'
  // Money goes to stranger here, so a callTarget would add a warning about the contract to each
  // case.
  const here = { callTarget: undefined }
  const there = { ...here, ...elsewhere }
  const expected = { isAsReviewed: false, warnings: [plain], payee: stranger }
  expect(await check(pay, here)).toEqual(expected)
  expect(await check(payToken, { ...here, ...sale })).toEqual(expected)
  expect(await check(undefined, here, deposit)).toEqual(expected)
  // Whatever goes along with it, coins that go to no contract are paid.
  const ask = vi.spyOn(services.serviceAccountProfile, 'sendProxyRequest').mockResolvedValue(['0x'])
  // The mocked '0x' is a node's answer for an address without code, so the data sent along runs
  // nothing.
  expect(await check({ ...pay, data: '0x12345678' }, here)).toEqual(expected)
  ask.mockRestore()

  const bridged = { isAsReviewed: true, warnings: [], payee: stranger }
  expect(await check(pay, there)).toEqual(bridged)
  expect(await check(undefined, there, deposit)).toEqual(bridged)
  // Nobody has counted the token.
  expect(await check(payToken, { ...there, ...sale })).toEqual(expected)
  // Being a bridge excuses only the missing payout: 0.001 ETH too much is still named.
  const more = await check(undefined, there, { to: stranger, amount: '1.501' })
  expect(more.warnings).toEqual(['Pay: 1.501 ETH instead of 1.5 ETH'])
  // What the bridge brings can't be seen, but the server's own promise can, and it has dropped
  // from 2,985.5 to 5 USD.
  const less = await check(undefined, there, deposit, { toAmount: '5', minToAmount: '5' })
  expect(less.warnings).toEqual(['Receive: 5 USD instead of 2,985.5 USD'])
})

it('counts as the tokens’ contracts do, whatever the server says of their decimals', async () => {
  // The contracts report 6 decimals for USD and 18 for everything else, whatever the quote claims.
  vi.spyOn(services.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork: address }) => ({
    address,
    name: '',
    symbol: '',
    decimals: address === dollar.contractAddress ? 6 : 18,
    isNative: address === '',
  }))
  const ending = [[gold.contractAddress, dollar.contractAddress], me, deadline]
  const pay = (units: bigint) => callRouter('swapExactTokensForTokens', [units, least, ...ending])
  // The quote claims 20 decimals for GOLD. Believed, that would turn the reviewed 1.5 into 150 of
  // the contract's GOLD.
  const fromTokenInfo = { ...gold, decimals: 20 }
  // Only differences matter here, so the warning that comes without a trial is filtered out.
  const differs = async (units: bigint) =>
    (await check(pay(units), { fromTokenInfo })).warnings.filter((warning) => warning.includes('instead of'))
  expect(await differs(paid)).toEqual([])
  // This is the amount that matches the false decimals, and it must be named at its true size.
  expect(await differs(paid * 100n)).toEqual(['Pay: 150 GOLD instead of 1.5 GOLD'])
})

it('holds an order against the review, too: once signed, others decide when it is filled', async () => {
  // Exactly the default of 3600 seconds ahead, so the unchanged order is within its time.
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
  // Keeps the title before the colon of each warning, since the rest holds times that change with
  // every run.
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
  // The fee of one unit is enough for 'Pay', as it comes on top of a sellAmount that already takes
  // all of the 1.5 GOLD.
  expect(await checkOrder({ receiver: stranger, feeAmount: '1' })).toEqual(['Pay', 'Recipient'])
  expect(await checkOrder({ buyAmount: '1', kind: 'buy' })).toEqual(['Receive', 'Order type'])
  // One day more is far beyond the five minutes that clocks may differ.
  expect(await checkOrder({ validTo: validTo + 86_400, partiallyFillable: true })).toEqual([
    'Valid until',
    'Partial fill',
  ])
  expect(await checkOrder({}, { chainId: 56, verifyingContract: stranger })).toEqual(['Network', 'Contract'])
  // Another kind of balance is refused before the comparison, so a single warning stands for the
  // whole order.
  expect(await checkOrder({ sellTokenBalance: 'external' })).toHaveLength(1)
})

it('takes an answer without anything to send for a failure', async () => {
  // Holds a quote but neither a transaction nor a deposit. The mocked server hands out this same
  // object each time, so the deposit set further down changes its next answer.
  const built: SwapBuildResult = { result: quote }
  answerServerCalls(services, { buildSwap: () => built, buildSpeedSwap: () => built })
  const tell = vi.spyOn(services.serviceApp, 'showToast')
  const request = {
    fromToken: gold,
    toToken: coin,
    fromTokenAmount: '1',
    userAddress: me,
    receivingAddress: me,
    provider: 'harbour',
    slippagePercentage: 0.5,
    protocol: EProtocolOfExchange.SWAP,
    kind: ESwapQuoteKind.SELL,
  }
  const { serviceSwap } = services
  // A quiet request must reject without a toast, so that its caller can decide what to tell.
  await expect(serviceSwap.fetchBuildTx({ ...request, isQuiet: true })).rejects.toThrow(UnreadableAnswerError)
  expect(tell).not.toHaveBeenCalled()
  // The speed swap reports the same failure otherwise: it resolves to undefined and shows one
  // toast.
  expect(await serviceSwap.fetchBuildSpeedSwapTx(request)).toBeUndefined()
  expect(tell).toHaveBeenCalledOnce()
  built.deposit = { to: stranger, amount: '1' }
  // A deposit alone is enough to send, so the answer now comes through unchanged.
  expect(await serviceSwap.fetchBuildSpeedSwapTx(request)).toEqual(built)
})

it('takes of a built transaction only what can be shown', async () => {
  // Only the address is needed from the vault, as a plain transaction is put together without its
  // other methods.
  vi.spyOn(vaultFactory, 'getVault').mockResolvedValue({ getAccountAddress: async () => me } as never)
  const call = { to: exchange, data: '0x12', value: '0x0' }
  // A body that some chain would sign in place of what it shows, or the place of a payment that waits.
  const tx = { ...call, from: stranger, nonce: 1, psbtHex: '70', inputsToSign: [], gasPrice: '0x1' }
  const order = { accountId: 'hd-1--account', networkId, buildResult: { result: quote, tx } }
  // The sender is the account's own address although the server named stranger, and the fields
  // beyond to, data and value are left out.
  expect(await services.serviceSwap.buildSwapEncodedTx(order)).toEqual({ ...call, from: me })
})
