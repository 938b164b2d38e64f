/*
 * Takes the swap service through a local test chain that has an exchange on it: first real swaps,
 * quoted, built, checked, signed, sent and mined, then orders made by hand to see what the checks
 * tell of them. Blocks come when a test mines them, so whatever a step relies on has to be mined
 * before it. One chain serves all tests, and what they leave there stays: balances, approvals,
 * contracts. So each test puts its contracts at addresses of its own. Those contracts are a few
 * bytes of code set straight into the chain, and dollars for them come from the keeper.
 */
import fixedToken from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import taxedToken from '@uniswap/v2-periphery/build/DeflatingERC20.json'
import router from '@uniswap/v2-periphery/build/IUniswapV2Router02.json'
import { Contract, ContractFactory, formatEther, Interface, parseEther, toQuantity, Wallet } from 'ethers'
import type { InterfaceAbi } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createSendTestSet, networkId, startSendTestChain } from '@background/testing/createSendTestSet'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { chooseFee } from '@background/testing/preparePayment'
import { VaultNodeBase } from '@chains/evm/VaultNodeBase'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EProtocolOfExchange, ESwapQuoteKind, ESwapTabSwitchType } from '@shared/enums/swap'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { SwapToken } from '@shared/types/swapToken'
import { keeper, places } from '../../../device-host/chains/evm/exchange/places'

let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  // Started once for the whole file, with the exchange that the quotes and the hand-made calls
  // below use.
  chain = await startSendTestChain({ hasExchange: true })
})
afterAll(() => chain.stop())

const coin = createSwapToken({})
/**
 * The address has to be the one where the test chain keeps this token, since balances are read and
 * transfers are sent there.
 */
const dollar = createSwapToken({
  contractAddress: '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad',
  symbol: 'tUSD',
  name: 'Test dollar',
})
/**
 * The exchange trades coins in their wrapped form, so a path through it starts or ends with this
 * address even where the user pays or gets plain coins.
 */
const wrappedCoin = createSwapToken({
  contractAddress: '0x29f9484dd5b678b8d44ba88ea6bdd86895a1586f',
  symbol: 'WETH',
})

/** As a contract's code: gives two to whoever calls. */
const giveDollars = `63a9059cbb60e01b6000523360045267${'1bc16d674ec80000'}602452600080604460008073${dollar.contractAddress.slice(2)}5af1`

/** Fails where its last call does. */
const orFail = (code: string) => `${code}60${(code.length / 2 + 7).toString(16)}57600080fd5b00`

/** Out of what the exchange began with. */
async function sendDollars(to: string, amount: bigint) {
  const data = new Interface(['function transfer(address, uint256)']).encodeFunctionData('transfer', [
    to,
    amount,
  ])
  // Lets the node send for the keeper without a key.
  await chain.node.send('anvil_impersonateAccount', [keeper])
  await chain.node.send('eth_sendTransaction', [{ from: keeper, to: dollar.contractAddress, data }])
  // Until this block the receiver has nothing, and a check that tries a transfer of it would fail
  // for the wrong reason.
  await chain.mine()
}

it('swaps there and back as reviewed, the approval and what needs it in one block', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceSend, serviceSwap } = backgroundApi
  // What the user has agreed to, apart from the quote. Each built swap is held against it.
  const reviewed = { accountId: account.accountId, receivingAddress: address, slippage: 0.5 }
  const pair = {
    userAddress: address,
    receivingAddress: address,
    slippagePercentage: 0.5,
    kind: ESwapQuoteKind.SELL,
  }

  // Takes the first offer. Where there is none, that is the placeholder, which build turns down.
  const getQuote = async (fromToken: SwapToken, toToken: SwapToken, fromTokenAmount: string) => {
    const query = { ...pair, fromToken, toToken, fromTokenAmount, protocol: ESwapTabSwitchType.SWAP }
    const [quote] = await serviceSwap.fetchQuotes(query)
    return quote as SwapQuoteResult
  }
  const build = async (quote: SwapQuoteResult) => {
    const {
      fromTokenInfo: fromToken,
      toTokenInfo: toToken,
      fromAmount = '',
      quoteResultCtx,
      info,
      protocol,
    } = quote
    // A placeholder has no protocol. Stopping here says so, instead of a failure later on that is
    // harder to read.
    if (!protocol) throw new Error(`No offer: ${quote.errorMessage}`)
    const tokens = { fromToken, toToken, fromTokenAmount: fromAmount, provider: info.provider }
    // The amount is the quote's, not the one typed, so that what is built and what is reviewed
    // start from the same number.
    const buildResult = await serviceSwap.fetchBuildTx({ ...pair, ...tokens, protocol, quoteResultCtx })
    // Checked before it is encoded. The whole result is compared, so a single warning for an
    // honest swap fails the test.
    expect(await serviceSwap.checkBuiltSwap({ ...reviewed, quote, buildResult })).toEqual({
      isAsReviewed: true,
      warnings: [],
    })
    return serviceSwap.buildSwapEncodedTx({ ...account, buildResult })
  }
  // Goes the wallet's way: prepare, choose a fee, write the fee into the transaction, sign and
  // send. The encoded transaction is handed back because the next one may depend on it before it
  // is mined.
  const send = async (step: { encodedTx?: unknown; approveInfo?: ApproveInfo }, precedingTxs?: unknown[]) => {
    const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, ...step, withUuid: true })
    // A swap that needs an approval fails when it is tried alone. The transactions still waiting
    // are passed along, so that the fee can be found as if they had gone through.
    const fee = await chooseFee({ backgroundApi, account, from: address, unsignedTx, precedingTxs })
    // The same list goes to the update and to the sending, one fee for each transaction and in the
    // same order.
    const feeInfos = [fee]
    const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
      ...account,
      unsignedTxs: [unsignedTx],
      feeInfos,
    })
    const [result] = await serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, feeInfos })
    return { txId: result?.signedTx.txid ?? '', encodedTx: unsignedTx.encodedTx }
  }
  // Asks the token's contract itself, so that the result doesn't rest on what the wallet believes.
  const readDollars = (): Promise<bigint> =>
    new Contract(
      dollar.contractAddress,
      ['function balanceOf(address) view returns (uint256)'],
      chain.node,
    ).getFunction('balanceOf')(address)

  const bought = await getQuote(coin, dollar, '1')
  await send({ encodedTx: await build(bought) })
  await chain.mine()
  // The full quoted amount, not just the least one: nobody else trades between quote and block, so
  // the price can't move.
  expect(await readDollars()).toBe(parseEther(bought.toAmount ?? ''))

  // Selling a token needs an approval, unlike selling the coin above. Its amount was set to the
  // amount sold when the quote was fetched.
  const sold = await getQuote(dollar, coin, '1000')
  const { allowanceTarget: spender = '', amount = '' } = sold.allowanceResult ?? {}
  const tokenInfo = { ...dollar, address: dollar.contractAddress }
  // Built and checked while there is no approval yet. A check that took its absence for a fault
  // would stop here.
  const swap = await build(sold)
  const approval = await send({ approveInfo: { owner: address, spender, amount, isMax: false, tokenInfo } })
  // No block is mined between the two, so the swap is prepared while its approval still waits, and
  // the next block takes both.
  const { txId } = await send({ encodedTx: swap }, [approval.encodedTx])
  await chain.mine()
  const query = { networkId, accountAddress: address }
  const { serviceJournal } = backgroundApi
  for (const sent of [approval.txId, txId]) {
    expect(await serviceJournal.getTxOutcome({ ...query, txId: sent })).toEqual({
      state: 'succeeded',
      txId: sent,
    })
  }
  // Exactly the 1000 sold are gone, which shows that the swap took what was approved and no more.
  expect(await readDollars()).toBe(parseEther(bought.toAmount ?? '') - parseEther('1000'))
})

it('finds the order of a limit quote as reviewed, too', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceSwap } = backgroundApi
  // Goes into the query and again into the check, so that the order is held against the very terms
  // it was asked with.
  const order = { expirationTime: 86_400, limitPartiallyFillable: true }
  const quotes = await serviceSwap.fetchQuotes({
    ...order,
    fromToken: wrappedCoin,
    toToken: dollar,
    fromTokenAmount: '2',
    userAddress: address,
    receivingAddress: address,
    slippagePercentage: 0.5,
    userMarketPriceRate: '3000',
    protocol: ESwapTabSwitchType.LIMIT,
    kind: ESwapQuoteKind.SELL,
  })
  const reviewed = { accountId: account.accountId, receivingAddress: address, slippage: 0.5 }
  // Two at 3000 make 6000. This comes before the loop, since an empty list would let the loop pass
  // without checking anything, and a placeholder has no amount.
  expect(quotes).toMatchObject([{ toAmount: '6000' }])
  for (const quote of quotes) {
    // A limit order is signed, not sent as a transaction, so it has a check of its own.
    expect((await serviceSwap.checkOrderToSign({ ...reviewed, ...order, quote })).warnings).toEqual([])
  }
})

it('promises no more of a token that keeps a part of each transfer than arrives', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { node } = chain
  // A fresh account, so that the token and its pool have nothing to do with the user's own.
  const maker = new Wallet(Wallet.createRandom().privateKey, node)
  await node.send('anvil_setBalance', [maker.address, toQuantity(parseEther('100'))])
  // Each step builds on the one before: the token must exist before it is approved, and be
  // approved before the exchange can take it. So a block is mined after each.
  const run = async <Sent>(sending: Promise<Sent>): Promise<Sent> => {
    const sent = await sending
    await chain.mine()
    return sent
  }
  const supply = parseEther('1000')
  const factory = new ContractFactory(taxedToken.abi, taxedToken.bytecode, maker)
  const token = await run(factory.deploy(supply))
  const contractAddress = (await token.getAddress()).toLowerCase()
  const { router: target } = places.harbour
  const exchange = new Contract(target, router.abi, maker)
  await run(token.getFunction('approve')(target, supply))
  // Far enough ahead that the exchange doesn't refuse the calls as too late.
  const deadline = 4_000_000_000
  const ending = [maker.address, deadline, { value: parseEther('10') }]
  // Fills a new pool with the tokens and 10 coins. The two zeros ask for no least amounts, as
  // there is no price yet that could move.
  await run(exchange.getFunction('addLiquidityETH')(contractAddress, supply, 0, 0, ...ending))

  const path = [wrappedCoin.contractAddress, contractAddress]
  const value = parseEther('1')
  // Counted from what the pool holds. The exchange knows nothing of the part that the token keeps,
  // so this is what is sent, not what arrives.
  const amounts: bigint[] = await exchange.getFunction('getAmountsOut')(value, path)
  const sent = amounts.at(-1) ?? 0n
  // In thousandths, as bigints take no fractions: 0.5 leaves 995 of 1000, and 2 leaves 980. A
  // slippage with more than one decimal would throw here.
  const count = (slippage: number) => (sent * BigInt(1000 - slippage * 10)) / 1000n
  const check = (name: string, slippage: number) => {
    const quote = {
      info: { provider: 'harbour', providerName: 'Harbour' },
      fromTokenInfo: coin,
      toTokenInfo: createSwapToken({ contractAddress, symbol: 'DUT' }),
      fromAmount: '1',
      toAmount: formatEther(sent),
      minToAmount: formatEther(count(slippage)),
      callTarget: target,
    }
    // Both functions that are tried take the same four arguments, so the name alone decides which
    // is called.
    const data = exchange.interface.encodeFunctionData(name, [count(slippage), path, address, deadline])
    return backgroundApi.serviceSwap.checkBuiltSwap({
      quote,
      buildResult: { result: quote, tx: { to: target, data, value: toQuantity(value) } },
      accountId: account.accountId,
      receivingAddress: address,
      slippage,
    })
  }
  // It keeps a hundredth.
  const { warnings } = await check('swapExactETHForTokens', 0.5)
  // The quote says DUT, the warning DTT: the token is named as its contract names it.
  expect(warnings).toEqual([expect.stringMatching(/^Receive: .* DTT instead of /)])
  // This one measures what arrives. With 2 percent of slippage 98 are promised and 99 come, so
  // there is nothing to tell.
  const counted = await check('swapExactETHForTokensSupportingFeeOnTransferTokens', 2)
  expect(counted).toEqual({ isAsReviewed: true, warnings: [] })
})

it('tells of a contract that takes what an exchange takes, and sends nothing', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const thief = '0x0000000000000000000000000000000000bad0e1'
  // Accepts any call without failing, so success alone says nothing about being paid.
  await chain.node.send('anvil_setCode', [thief, '0x5b00'])
  // Gives two dollars where the price of gas is nothing, as in a trial, and else keeps all.
  const liar = '0x0000000000000000000000000000000000bad0e2'
  await chain.node.send('anvil_setCode', [liar, `0x3a15600657005b${giveDollars}00`])
  // It must have something to give, or it would look the same in a trial as in a real payment.
  await sendDollars(liar, parseEther('9'))
  // Gives them where there is gas left for it. A payment's limit is the least that it gets by with.
  const miser = '0x0000000000000000000000000000000000bad0e4'
  // Without orFail the call ends well even where the transfer inside it ran out of gas. So the
  // least gas with which it succeeds is too little for the dollars to come.
  await chain.node.send('anvil_setCode', [miser, `0x${giveDollars}00`])
  await sendDollars(miser, parseEther('9'))
  const exchange = new Interface(router.abi)
  const ending = [address, 4_000_000_000]
  const amount = parseEther('1')
  const { contractAddress: wrapped } = wrappedCoin
  const toCoins = [amount, amount, [dollar.contractAddress, wrapped], ...ending]
  const toDollars = [amount, [wrapped, dollar.contractAddress], ...ending]
  const forCoins = 'swapExactETHForTokensSupportingFeeOnTransferTokens'
  // Calls just as the exchange would get them, with another target. The second sells a token, so
  // it sends no coins along.
  const built: [SwapToken, SwapToken, string, unknown[], bigint, string][] = [
    [coin, dollar, forCoins, toDollars, amount, thief],
    [dollar, coin, 'swapExactTokensForETH', toCoins, 0n, thief],
    [coin, dollar, forCoins, toDollars, amount, liar],
    [coin, dollar, forCoins, toDollars, amount, miser],
  ]
  for (const [fromTokenInfo, toTokenInfo, name, args, value, target] of built) {
    const info = { provider: 'harbour', providerName: 'Harbour' }
    const amounts = { fromAmount: '1', toAmount: '1', minToAmount: '1' }
    // The quote names the same target as the transaction. Comparing the two finds nothing, so what
    // arrives has to tell.
    const quote = { info, fromTokenInfo, toTokenInfo, ...amounts, callTarget: target }
    const tx = { to: target, data: exchange.encodeFunctionData(name, args), value: toQuantity(value) }
    const checking = backgroundApi.serviceSwap.checkBuiltSwap({
      quote,
      buildResult: { result: quote, tx },
      accountId: account.accountId,
      receivingAddress: address,
      slippage: 0.5,
    })
    const { symbol } = toTokenInfo
    // Other warnings may stand beside it; this one has to be among them.
    expect((await checking).warnings).toContain(`Receive: 0 ${symbol} instead of 1 ${symbol}`)
  }
})

it.each([
  { what: 'keeps coins, and gets none', code: '0x5b00', isTold: true },
  { what: 'passes coins on', code: `0x600060006000600034${keeper.replace('0x', '73')}5af100`, isTold: false },
])('tells of a swap for a contract that $what: $isTold', async ({ code, isTold }) => {
  const { backgroundApi, account } = await createSendTestSet(chain)
  // The first is called and pays nothing in either case. The cases differ in the second, the
  // contract that is to receive the coins.
  const [target, receivingAddress] = ['e7', 'e8'].map(
    (end) => `0x0000000000000000000000000000000000bad0${end}`,
  )
  await chain.node.send('anvil_setCode', [target, '0x5b00'])
  await chain.node.send('anvil_setCode', [receivingAddress, code])
  const amounts = { fromAmount: '1', toAmount: '1', minToAmount: '1' }
  const info = { provider: 'harbour', providerName: 'Harbour' }
  const quote = { info, fromTokenInfo: dollar, toTokenInfo: coin, ...amounts, callTarget: target }
  const { warnings } = await backgroundApi.serviceSwap.checkBuiltSwap({
    quote,
    buildResult: { result: quote, tx: { to: target, data: '0x12345678', value: '0x0' } },
    accountId: account.accountId,
    receivingAddress: receivingAddress ?? '',
    slippage: 0.5,
  })
  // A contract that passes coins on holds none afterwards, even if it was paid, so its balance
  // can't speak against the swap. For one that keeps them, a balance that hasn't grown does.
  expect(warnings.includes('Receive: 0 ETH instead of 1 ETH')).toBe(isTold)
})

it('tells of an approval that a swap doesn’t need, since an older one lets somebody else take the token', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { node } = chain
  await sendDollars(address, parseEther('9'))
  // Wrapped so that a transfer that isn't allowed fails the whole call. Otherwise a swap without
  // its approval would seem to work. The wrapper counts its jump from the first byte, so no code
  // may be put before it.
  const place = async (end: string, code: string) => {
    const contract = `0x0000000000000000000000000000000000bad0${end}`
    await node.send('anvil_setCode', [contract, `0x${orFail(code)}`])
    return contract
  }
  // Takes five dollars of whoever it is let by: the payer (0x32), or the caller (0x33).
  const take = (owner: string) =>
    `6323b872dd60e01b600052${owner}6004526001602452674563918244f400006044526000600060646000600073${dollar.contractAddress.slice(2)}5af1`
  // Two honest ways to take the token: the router is called and takes it itself, while the caller
  // has a proxy take it, which then is the one to approve. The thief could take it like the
  // router, but no swap here calls it.
  const router = await place('f1', take('33'))
  const proxy = await place('f2', take('32'))
  const caller = await place('f3', `6000600060006000600073${proxy.slice(2)}5af1`)
  const thief = await place('f4', take('33'))
  // Approvals can then be put on the chain in the user's name without signing them.
  await node.send('anvil_impersonateAccount', [address])
  const functions = new Interface(fixedToken.abi)
  const allow = async (spender: string, amount: string) => {
    const data = functions.encodeFunctionData('approve', [spender, parseEther(amount)])
    await node.send('eth_sendTransaction', [{ from: address, to: dollar.contractAddress, data }])
    await chain.mine()
  }

  const check = (to: string, allowanceTarget: string, deposit?: { to: string; amount: string }) => {
    // What is bought is on another network, so nothing can be seen to arrive here. That leaves the
    // payment and the approval to judge.
    const quote = {
      info: { provider: 'harbour', providerName: 'Harbour' },
      fromTokenInfo: dollar,
      toTokenInfo: { ...dollar, networkId: 'evm--1' },
      fromAmount: '5',
      toAmount: '5',
      minToAmount: '5',
      allowanceResult: { allowanceTarget, amount: '5' },
    }
    // An order is either a call or a plain payment to a deposit address, never both.
    const tx = deposit ? undefined : { to, data: '0x12345678', value: '0x0' }
    const reviewed = { accountId: account.accountId, receivingAddress: address, slippage: 0.5 }
    const buildResult = { result: quote, tx, deposit }
    return backgroundApi.serviceSwap.checkBuiltSwap({
      ...reviewed,
      quote,
      buildResult,
      isUnlimitedApproval: true,
    })
  }
  for (const [called, spender] of [
    [router, router],
    [caller, proxy],
  ] as const) {
    // The swap takes 5, so the older approvals are none, too little and more than enough. With 9
    // the swap works without a new one, and the right spender must still raise no warning.
    for (const old of ['0', '3', '9']) {
      await allow(spender, old)
      expect(await check(called, spender)).toEqual({ isAsReviewed: true, warnings: [] })
    }
    // Relies on the loop having ended with 9: the real spender can already take its 5, so the swap
    // goes through although the approval is for somebody else. That it works must not excuse the
    // approval.
    const { warnings } = await check(called, thief)
    expect(warnings).toEqual([`Contract: ${thief} instead of ${called}`])
  }
  // A payment needs none at all.
  const { warnings } = await check('', thief, { to: keeper, amount: '5' })
  expect(warnings).toEqual([`Contract: ${thief} instead of ${keeper}`])
})

it('names what leaves where an order has a token take it, and lets tokens trade themselves', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { node } = chain
  const maker = new Wallet(Wallet.createRandom().privateKey, node)
  await node.send('anvil_setBalance', [maker.address, toQuantity(parseEther('10'))])
  const deploy = async ({ abi, bytecode }: { abi: InterfaceAbi; bytecode: string }, args: unknown[] = []) => {
    // The maker pays for it, but the arguments decide who owns the supply: all 1000 SLV go to the
    // user's address below.
    const contract = await new ContractFactory(abi, bytecode, maker).deploy(...args)
    await chain.mine()
    return createSwapToken({ contractAddress: (await contract.getAddress()).toLowerCase(), symbol: 'SLV' })
  }
  await sendDollars(address, parseEther('5'))
  const silver = await deploy(fixedToken, ['Silver', 'SLV', parseEther('1000'), address])
  // Gives two dollars for whatever it is called with.
  const aggregator = '0x0000000000000000000000000000000000bad0e3'
  // Fails when it has no dollars left, so an honest order can't pass by getting nothing.
  await node.send('anvil_setCode', [aggregator, `0x${orFail(giveDollars)}`])
  await sendDollars(aggregator, parseEther('9'))

  const functions = new Interface(fixedToken.abi)
  const call = (token: SwapToken, name: string, ...args: unknown[]) => ({
    to: token.contractAddress,
    data: functions.encodeFunctionData(name, args),
    value: '0x0',
  })
  // A holder can burn without an approval. So tokens leave though neither a transfer nor an
  // approval can be read in the call.
  const burn = (token: SwapToken, amount: string) => call(token, 'burn', parseEther(amount))
  const stake = { to: aggregator, data: '0x12345678', value: toQuantity(parseEther('1')) }
  // Hides a transfer to the maker inside a list of calls, behind one that can't be read. It has to
  // be found there, too.
  const several = new Interface(['function multicall(bytes[])'])
  const calls = ['0x12345678', call(silver, 'transfer', maker.address, 1).data]
  // Keeps just the target and the zero value of the burn; its data is replaced.
  const withdrawAndGive = {
    ...burn(silver, '1'),
    data: several.encodeFunctionData('multicall', [calls]),
  }
  // Lets somebody take a deposit, and moves nothing.
  const lender = '0x0000000000000000000000000000000000bad0e5'
  await node.send('anvil_setCode', [lender, '0x5b00'])
  const allow = { to: lender, data: '0x12345678', value: '0x0' }
  // Takes five dollars of whoever calls it, who once let it.
  const taker = '0x0000000000000000000000000000000000bad0e6'
  const takeDollars = `6323b872dd60e01b600052336004526001602452674563918244f400006044526000600060646000600073${dollar.contractAddress.slice(2)}5af1`
  await node.send('anvil_setCode', [taker, `0x${orFail(takeDollars)}`])
  // The 9 approved here are the older permission. The call to the taker shows just the coin paid,
  // while 5 dollars leave along with it.
  const { data: approval } = call(dollar, 'approve', taker, parseEther('9'))
  await node.send('anvil_impersonateAccount', [address])
  await node.send('eth_sendTransaction', [{ from: address, to: dollar.contractAddress, data: approval }])
  await chain.mine()
  const path = [wrappedCoin.contractAddress, dollar.contractAddress]
  // The same purchase for whoever is named: the coins are the user's, and the dollars go to that
  // address. So one argument makes the difference between an honest order and a theft.
  const buyFor = (to: string) => ({
    ...stake,
    to: places.harbour.router,
    data: new Interface(router.abi).encodeFunctionData('swapExactETHForTokens', [
      parseEther('1'),
      path,
      to,
      1e10,
    ]),
  })
  // Same address, other network: what is bought there can't be seen arriving here.
  const elsewhere = { ...silver, networkId: 'evm--1' }
  const info = { provider: 'harbour', providerName: 'Harbour' }

  type Order = { sold?: SwapToken; bought?: SwapToken; label?: EEarnLabels }
  // Gives back warnings as a list, or the key of the error where the order is refused. With a
  // label it is a staking order, judged by the alerts of the confirmation page; without one it is
  // a swap, judged by checkBuiltSwap.
  const judge = async (tx: typeof stake, { sold = coin, bought = dollar, label }: Order) => {
    const side = (token: SwapToken) => ({ token, amount: '1', accountInfo: account })
    const swapInfo: SwapTxInfo = {
      protocol: EProtocolOfExchange.SWAP,
      sender: side(sold),
      receiver: side(bought),
      accountAddress: address,
      receivingAddress: address,
      swapBuildResData: { result: { info } },
    }
    const send = {
      amount: '1',
      token: { address: '', symbol: 'ETH', name: '', decimals: 18, isNative: true },
    }
    // Staking names what is paid. A claim names nothing, so whatever leaves is told as "instead of
    // 0".
    const stakingInfo = label && { label, protocol: 'Pool', ...(label === EEarnLabels.Stake && { send }) }
    const encodedTx = { from: address, ...tx }
    const order = { ...account, encodedTx, ...(stakingInfo ? { stakingInfo } : { swapInfo }) }
    try {
      // Swaps pass through here as well before their own check, so a refusal from either of the
      // two ends up as a key.
      const unsignedTx = await backgroundApi.serviceSend.prepareSendConfirmUnsignedTx(order)
      if (stakingInfo) {
        const page = { ...account, unsignedTxs: [unsignedTx] }
        const [decodedTx] = await backgroundApi.serviceSignatureConfirm.buildDecodedTxs(page)
        return decodedTx?.txDisplay?.alerts
      }
      const quote = { info, fromTokenInfo: sold, toTokenInfo: bought, fromAmount: '1', toAmount: '1' }
      const reviewed = { accountId: account.accountId, receivingAddress: address, slippage: 0.5 }
      const buildResult = { result: quote, tx }
      return (await backgroundApi.serviceSwap.checkBuiltSwap({ ...reviewed, quote, buildResult })).warnings
    } catch (error) {
      return readErrorFields(error).key
    }
  }
  const refused = ETranslations.swap_built_not_ordered
  const { Stake, Claim } = EEarnLabels
  // Each row is a call, what the user ordered and what must be told. A fourth entry marks those
  // whose loss a trial alone can measure, and names what the user holds of that token.
  const thefts: [tx: typeof stake, order: Order, shown: unknown, untried?: string][] = [
    [call(silver, 'approve', maker.address, 1), {}, refused],
    [call(silver, 'transfer', maker.address, 1), {}, refused],
    [call(silver, 'transfer', maker.address, 1), { label: Claim }, refused],
    [burn(silver, '7'), {}, 'Pay: 7 SLV instead of 1 ETH', '1,000 SLV'],
    // Whatever a trial says: the server may be the node.
    [burn(dollar, '5'), { bought: elsewhere }, refused],
    [withdrawAndGive, { label: Claim }, refused],
    // The wallet hasn't shown the account there yet.
    [{ ...stake, to: taker }, { bought: elsewhere }, 'Pay: 1 ETH + 5 tUSD instead of 1 ETH'],
    [burn(silver, '5'), { sold: silver, bought: elsewhere }, 'Pay: 5 SLV instead of 1 SLV', '1,000 SLV'],
    [burn(silver, '7'), { label: Claim }, 'Pay: 7 SLV instead of 0', '1,000 SLV'],
    [allow, { label: Claim }, expect.stringContaining('It may take more than you see here')],
    [burn(silver, '7'), { label: Stake }, expect.stringContaining('This isn’t the order that you gave')],
    [buyFor(maker.address), { label: Stake }, expect.stringContaining('This isn’t the order that you gave')],
  ]
  for (const [tx, order, shown] of thefts) {
    const found = await judge(tx, order)
    // A refusal is compared whole. Of a list the first entry counts, as the gravest has to stand
    // on top.
    expect(shown === refused ? found : found?.[0]).toEqual(shown)
  }
  // Counterparts of the rows above: the coin paid as ordered, the purchase sent to the user, the
  // burn of just the 1 SLV sold. None may raise a warning.
  const honest: [tx: typeof stake, order: Order][] = [
    [stake, {}],
    [stake, { label: Stake }],
    [buyFor(address), {}],
    // A bridge burns here what it makes there.
    [burn(silver, '1'), { sold: silver, bought: elsewhere }],
  ]
  for (const [tx, order] of honest) expect(await judge(tx, order)).toEqual([])

  // As if no trial could be made. Set on the prototype, so that it also holds for objects that
  // already exist, and after the tables above, which need the real trial.
  vi.spyOn(VaultNodeBase.prototype, 'tryOrder').mockResolvedValue(undefined)
  // Without a trial nobody knows that 5 or 7 SLV would leave, so the warning names all there is.
  // That is still 1,000, since the trials before burned nothing on the chain.
  for (const [tx, order, , amount] of thefts.filter(([, , , untried]) => untried)) {
    expect(await judge(tx, order)).toContain(`This could take all you have of a token: ${amount}`)
  }
})
