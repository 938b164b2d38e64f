/*
 * Drives the earn service through its public calls against a local test node, with real
 * transactions from fresh traders. Each test creates its own trader, but all share one node, so
 * time that one test skips and money it moves stay changed for those after it. The helpers cover
 * the steps around the calls: buying tokens, signing permits, sending what was built and reading
 * what is held.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import BigNumber from 'bignumber.js'
import { Interface, formatEther } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { ECheckAmountActionType, EApproveType } from '@shared/enums/earn'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import type { EarnBuildResult } from '@shared/types/earn'
import { startExchange } from '../../../tests/support/startExchange'
import type { Trader } from '../../../tests/support/startExchange'
import { earnPlaces } from '../../chains/evm/earn/earnPlaces'
import { places } from '../../chains/evm/exchange/places'

const networkId = 'evm--31337'
const dollars = { networkId, provider: 'Test lending', symbol: 'tUSD' }
const euros = { ...dollars, symbol: 'tEUR' }
const lentCoins = { ...dollars, symbol: 'ETH' }
/**
 * Shares its symbol with the lent coins, so the provider is what tells the two products apart.
 */
const stakedCoins = { networkId, provider: 'test staking', symbol: 'ETH' }

let stateDir: string
let exchange: Awaited<ReturnType<typeof startExchange>>

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'earn-'))
  exchange = await startExchange({ stateDir, hasEarn: true })
})
afterAll(async () => {
  // The exchange was given this directory, so it has to stop before the directory goes.
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * Looks only at whether the fields exist, not at their types. That is enough to tell a call from
 * other kinds of built transaction.
 */
const isCall = (tx: unknown): tx is { to: string; data: string; value: string } =>
  typeof tx === 'object' && tx !== null && 'to' in tx && 'data' in tx && 'value' in tx

const send = async ({ trader, built }: { trader: Trader; built: EarnBuildResult }) => {
  expect(built.orderId).toBeTruthy()
  // A throw and not an expect, because it also narrows the type for the line after it.
  if (!isCall(built.tx)) throw new Error('That is no transaction')
  await trader.send(built.tx)
}

/** Swaps a coin for the token. */
const buy = async ({ trader, token }: { trader: Trader; token: string }) => {
  const wish = {
    fromTokenAddress: '',
    toTokenAddress: token,
    fromTokenAmount: '1',
    fromNetworkId: networkId,
    toNetworkId: networkId,
    protocol: EProtocolOfExchange.SWAP,
    userAddress: trader.address,
    receivingAddress: trader.address,
    slippagePercentage: 1,
    kind: ESwapQuoteKind.SELL,
  }
  const [quote] = await exchange.ask('fetchSwapQuotes', wish)
  // The quote's provider and context go back unchanged, so the swap is built from the very quote
  // that was given. The empty fallbacks only satisfy the types when no quote came.
  const { tx } = await exchange.ask('buildSwap', {
    ...wish,
    toTokenAmount: quote?.toAmount ?? '',
    provider: quote?.info.provider ?? '',
    quoteResultCtx: quote?.quoteResultCtx,
  })
  if (typeof tx !== 'object') throw new Error('No swap was built')
  await trader.send(tx)
}

const sign = async ({ trader, message }: { trader: Trader; message: string }) => {
  const { domain, types, message: value } = JSON.parse(message)
  // Only the Permit type is passed on: ethers derives the domain type by itself and would reject a
  // second top-level type as ambiguous.
  const { Permit } = types
  return trader.wallet.signTypedData(domain, { Permit }, value)
}

/**
 * Reads the amount from the manage page, so the tests check the number an owner would see.
 */
const readHeld = async ({ trader, product }: { trader: Trader; product: typeof dollars }) => {
  const { withdraw } = await exchange.ask('fetchEarnManagePage', {
    ...product,
    accountAddress: trader.address,
  })
  return new BigNumber(withdraw.balanceParsed)
}

/** The newest first. A wallet that is restored elsewhere knows no more of its orders. */
const readLabels = async ({ address }: Trader) => {
  const { data } = await exchange.ask('fetchHistory', { networkId, accountAddress: address })
  return data.map(({ label }) => label)
}

/** Earnings of a year, without a block. */
const waitYear = () => exchange.node.send('evm_increaseTime', [365 * 86_400])

it('lends dollars after an approval, which earn without a new block, and gives all of them back', async () => {
  const trader = await exchange.createTrader()
  const asked = { ...dollars, accountAddress: trader.address }
  await buy({ trader, token: places.dollar })
  // Read before the approval, so the allowance is still '0', while the spender to approve is
  // already known.
  const { deposit } = await exchange.ask('fetchEarnManagePage', asked)
  expect(deposit.approval).toMatchObject({ approveType: EApproveType.Legacy, allowance: '0' })

  const request = { ...asked, amount: '2000' }
  // The same request is sent again after the approval, which shows that nothing but the allowance
  // was in the way.
  await expect(exchange.ask('buildEarnStake', request)).rejects.toThrow(
    'Allow Test lending to take your tUSD',
  )
  const approval = new Interface(['function approve(address spender, uint256 amount)'])
  // The token has 18 decimals, so 2000 has to be scaled up to its smallest unit.
  const values = [deposit.approval?.approveTarget, 2000n * 10n ** 18n]
  await trader.send({ to: places.dollar, data: approval.encodeFunctionData('approve', values) })
  await send({ trader, built: await exchange.ask('buildEarnStake', request) })

  const receipt = {
    networkId,
    protocol: EProtocolOfExchange.SWAP,
    contractAddress: earnPlaces.receipts.dollar,
  }
  // What the lender hands out for a deposit is a token of its own, which the swap side must be
  // able to name and price.
  expect(await exchange.ask('fetchSwapTokenDetail', receipt)).toMatchObject([{ symbol: 'ltUSD', price: '1' }])

  // Kept to prove further down that no block was mined, and so that the growth was worked out for
  // the present time and not taken from the last block.
  const block = await exchange.node.getBlockNumber()
  await waitYear()
  const [{ assets }, details] = await Promise.all([
    exchange.ask('fetchEarnInvestment', asked),
    exchange.ask('fetchEarnDetails', asked),
  ])
  const grown = Number(await readHeld({ trader, product: dollars }))
  // A precision of -1 allows a difference of just under 5. At a rate of 5 percent, 2000 should
  // have become about 2100. The rate text has two decimals, which shifts the result by 0.1 at
  // most.
  expect(grown).toBeCloseTo(2000 * (1 + Number(details.apyDetail?.aprWithoutFee) / 100), -1)
  expect(await exchange.node.getBlockNumber()).toBe(block)
  // Keeps digits and dots, so '1,234.5 tUSD' reads as 1234.5. A missing text gives 0 and fails the
  // comparison.
  const readNumber = (text = '') => Number(text.replaceAll(/[^\d.]/g, ''))
  const [earned, inDay] = [assets[0]?.totalReward?.title?.text, assets[0]?.earnings24h.title.text].map(
    readNumber,
  )
  expect(earned).toBeCloseTo(grown - 2000, 3)
  // A day is taken as an even 365th of what the year brought.
  expect(inDay).toBeCloseTo((grown - 2000) / 365, 3)

  // The gold comes alone, and the dollars to the last digit, though they grow until then.
  await send({ trader, built: await exchange.ask('buildEarnClaim', asked) })
  await send({ trader, built: await exchange.ask('buildEarnUnstake', { ...asked, amount: '500' }) })
  // Asks for everything and not for a number, because a number read earlier would leave behind
  // what was earned since. The next check wants exactly 0, not something near it.
  await send({ trader, built: await exchange.ask('buildEarnUnstake', { ...asked, withdrawAll: true }) })
  expect(Number(await readHeld({ trader, product: dollars }))).toBe(0)
  const { list } = await exchange.ask('fetchEarnHistory', asked)
  // Newest first. The swap and the approval don't belong to the product, so they aren't in this
  // list.
  expect(list.map(({ type, token }) => [type, token?.info.symbol])).toEqual([
    ['withdraw', 'tUSD'],
    ['withdraw', 'tUSD'],
    ['claim', 'tGOLD'],
    ['stake', 'tUSD'],
  ])
  // Position 1 is the partial withdrawal and position 0 the rest, which is the grown amount less
  // 500.
  expect(Number(list[1]?.amount)).toBe(500)
  expect(Number(list[0]?.amount)).toBeCloseTo(grown - 500, 2)
  const labels = await readLabels(trader)
  // The general history does include the approval. Anything older, such as the swap, is cut off by
  // the slice.
  expect(labels.slice(0, 5)).toEqual(['Withdraw', 'Withdraw', 'Claim', 'Deposit', 'Approve'])
})

it('takes euros by a signature for itself alone, once', async () => {
  const trader = await exchange.createTrader()
  const request = { ...euros, accountAddress: trader.address, amount: '300' }
  await buy({ trader, token: places.euro })
  const { message } = await exchange.ask('fetchEarnSignRequest', request)
  // The message must not be made out for a vault other than the product's own, so this is refused
  // before there is anything to sign.
  const foreignVault = { ...request, vault: places.harbour.router }
  await expect(exchange.ask('fetchEarnSignRequest', foreignVault)).rejects.toThrow("doesn't take")
  // Puts another spender into an otherwise unchanged message. The signature on it is genuine, but
  // allows someone else to take the money.
  const other = message.replace(/("spender":")0x\w{40}/, `$1${places.harbour.router}`)
  const [permitSignature, foreign] = [await sign({ trader, message }), await sign({ trader, message: other })]
  const deposit = (signature: string) =>
    exchange.ask('buildEarnStake', {
      ...request,
      approveType: EApproveType.Permit,
      permitSignature: signature,
    })
  // Comes before the good deposit, so this refusal can only be due to the wrong spender and not to
  // a permit that is already used up.
  await expect(deposit(foreign)).rejects.toThrow('sign again')
  await send({ trader, built: await deposit(permitSignature) })
  expect(Number(await readHeld({ trader, product: euros }))).toBeCloseTo(300, 3)
  // The money arrived with the first use, and the same signature must not work a second time.
  await expect(deposit(permitSignature)).rejects.toThrow('sign again')
})

it('lends coins as they are, and gives them back by a signature', async () => {
  const trader = await exchange.createTrader()
  const asked = { ...lentCoins, accountAddress: trader.address }
  // A coin needs no approval on the way in, so there is neither a signature nor an allowance here.
  // Taking it back does need one, as the next line shows.
  await send({ trader, built: await exchange.ask('buildEarnStake', { ...asked, amount: '10' }) })
  await expect(exchange.ask('buildEarnUnstake', { ...asked, amount: '4' })).rejects.toThrow('Allow')

  const takeBack = async (amount: { amount: string } | { withdrawAll: true }) => {
    // The action matters for the sign request: without UNSTAKING it would describe a deposit. The
    // build call has the direction in its name.
    const request = { ...asked, ...amount, action: ECheckAmountActionType.UNSTAKING }
    const { message } = await exchange.ask('fetchEarnSignRequest', request)
    const permitSignature = await sign({ trader, message })
    // Each withdrawal gets a message and a signature of its own, made for its own amount.
    await send({ trader, built: await exchange.ask('buildEarnUnstake', { ...request, permitSignature }) })
  }
  await takeBack({ amount: '4' })
  expect(Number(await readHeld({ trader, product: lentCoins }))).toBeCloseTo(6, 6)
  await takeBack({ withdrawAll: true })
  expect(Number(await readHeld({ trader, product: lentCoins }))).toBe(0)
  // The tolerance of 0.05 leaves room for the fees of all transactions and for the little interest
  // earned in between.
  expect(Number(formatEther(await exchange.node.getBalance(trader.address)))).toBeCloseTo(100, 1)
})

it('rewards a stake, and gives it back some time after it was asked for, whole', async () => {
  const trader = await exchange.createTrader()
  const asked = { ...stakedCoins, accountAddress: trader.address }
  await send({ trader, built: await exchange.ask('buildEarnStake', { ...asked, amount: '10' }) })
  // No claimable item counts as 0, which is what a new stake should show.
  const readReward = async () => {
    const { items } = await exchange.ask('fetchEarnClaimable', asked)
    return Number(items[0]?.amount ?? 0)
  }
  expect(await readReward()).toBe(0)
  await waitYear()
  // Tries again for up to five seconds, as the new time may not show at once. A stake of 10 that
  // brings 0.5 in a year earns 5 percent.
  await vi.waitFor(async () => expect(await readReward()).toBeCloseTo(0.5, 3), 5000)
  await send({ trader, built: await exchange.ask('buildEarnClaim', asked) })

  await exchange.node.send('evm_increaseTime', [10])
  const unstake = (amount: string) => exchange.ask('buildEarnUnstake', { ...asked, amount })
  // A product with a wait refuses a part, so the full 10 has to be named.
  await expect(unstake('4')).rejects.toThrow('whole only')
  // This only starts the wait. The coins are still on their way, which the details page shows as
  // one entry for the whole stake.
  await send({ trader, built: await unstake('10') })
  const { portfolios } = await exchange.ask('fetchEarnDetails', asked)
  expect(portfolios?.items.map(({ title }) => title.text)).toEqual(['10 ETH'])
  // The same call is refused while the wait runs. The pattern takes both forms, because a second
  // or more may have passed since the request.
  await expect(unstake('10')).rejects.toThrow(/You can withdraw your ETH in (2 minutes|1 minute \d+ seconds)/)
  const readPeriod = async () => (await exchange.ask('fetchEarnManagePage', asked)).withdraw.period?.text
  // No period is given as long as the coins aren't ready.
  expect(await readPeriod()).toBeUndefined()
  // Skips the whole wait of two minutes, after which the page has to switch to ready.
  await exchange.node.send('evm_increaseTime', [120])
  await vi.waitFor(async () => expect(await readPeriod()).toBe('At any time'), 5000)
  // Word for word the same call as the request, but now it builds the actual withdrawal.
  const built = await unstake('10')
  // Its fee is known before there is another block.
  const encodedTx = { ...(isCall(built.tx) && built.tx), from: trader.address }
  await exchange.ask('estimateFee', { networkId, accountAddress: trader.address, encodedTx })
  await send({ trader, built })
  // The 10 coins are back and the claimed 0.5 came on top; fees have to stay within 0.005.
  expect(Number(formatEther(await exchange.node.getBalance(trader.address)))).toBeCloseTo(100.5, 2)
  const labels = await readLabels(trader)
  // Both steps used the same call, yet the history must tell the request from the withdrawal.
  expect(labels.slice(0, 4)).toEqual(['Withdraw', 'Request withdrawal', 'Claim', 'Deposit'])
  // What it earned after the claim is less than a cent.
  const overview = await exchange.ask('fetchEarnOverview', { networkId, accountAddress: trader.address })
  expect([overview.totalFiatValue, overview.canClaim]).toEqual(['0', false])
})

it('says how much can come back while others have borrowed the rest', async () => {
  const trader = await exchange.createTrader()
  const asked = { ...euros, accountAddress: trader.address }
  await buy({ trader, token: places.euro })
  const { message } = await exchange.ask('fetchEarnSignRequest', { ...asked, amount: '300' })
  const permit = { approveType: EApproveType.Permit, permitSignature: await sign({ trader, message }) }
  await send({ trader, built: await exchange.ask('buildEarnStake', { ...asked, ...permit, amount: '300' }) })

  // The receipt contract holds the lent euros, so moving them out of it looks like others
  // borrowing them.
  const borrower = earnPlaces.receipts.euro
  const tokens = new Interface([
    'function transfer(address, uint256)',
    'function balanceOf(address) view returns (uint256)',
  ])
  // Read from the node and not assumed, because deposits of earlier tests are in there too.
  const held = await exchange.node.call({
    to: places.euro,
    data: tokens.encodeFunctionData('balanceOf', [borrower]),
  })
  // Leaves exactly 120.5 behind; the euro token has six decimals, so that is 120500000 units. The
  // contract stays this short afterwards, so a later test that lends euros would meet the same
  // limit.
  const data = tokens.encodeFunctionData('transfer', [trader.address, BigInt(held) - 120_500_000n])
  // The contract has to pay for the gas of its own transfer and needs coins for that.
  await exchange.node.send('anvil_setBalance', [borrower, '0xde0b6b3a7640000'])
  // Lets the node accept a transaction from an address whose key nobody here has, so it must come
  // before the transfer.
  await exchange.node.send('anvil_impersonateAccount', [borrower])
  await exchange.node.send('eth_sendTransaction', [{ from: borrower, to: places.euro, data }])

  const { withdraw, unstakingPeriod } = await exchange.ask('fetchEarnManagePage', asked)
  // The amount that is free takes the place of the waiting time in the text.
  expect([withdraw.maxAmount, unstakingPeriod?.text]).toEqual(['120.5', '120.5 tEUR now'])
  const takeBack = { ...asked, action: ECheckAmountActionType.UNSTAKING }
  const refusal = '120.5 tEUR can be withdrawn now'
  // The check of an amount and the building must refuse in the same words, so the owner hears of
  // it before anything is built.
  await expect(exchange.ask('checkEarnAmount', { ...takeBack, amount: '300' })).rejects.toThrow(refusal)
  // Asking for everything is refused as well, and not quietly cut down to what is free.
  await expect(exchange.ask('buildEarnUnstake', { ...asked, withdrawAll: true })).rejects.toThrow(refusal)
  await send({ trader, built: await exchange.ask('buildEarnUnstake', { ...asked, amount: '120.5' }) })
  // The full free amount can be taken, and 300 less 120.5 stays lent out.
  expect(Number(await readHeld({ trader, product: euros }))).toBeCloseTo(179.5, 2)
})
