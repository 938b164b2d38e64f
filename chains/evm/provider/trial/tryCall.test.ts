/*
 * Runs tryCall against a local exchange and its node, and checks by how much each of four holdings
 * would change. Each case wraps the node in an `ask` that hides some abilities, so that the same
 * calls go through eth_simulateV1, through eth_call with replaced code, or fail. Setup starts the
 * exchange once for all cases. Within a case the order counts: a real purchase provides the tokens
 * for the trial sales, and the account gets its own code last.
 */
import collection from '@openzeppelin/contracts/build/contracts/ERC1155PresetMinterPauser.json'
import router from '@uniswap/v2-periphery/build/IUniswapV2Router02.json'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { ContractFactory, Interface, parseEther, toQuantity } from 'ethers'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import { places } from '../../../../device-host/chains/evm/exchange/places'
import { startExchange } from '../../../../tests/support/startExchange'
import type { AskNode } from '../../payments/findReplacement'
import { tryCall } from './tryCall'

/**
 * The same token as tUSD in the staking offers of the local test network.
 */
const dollar = '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad'
const networkId = 'evm--31337'
const somebody = `0x${'1'.repeat(40)}`

/** It stands once it has answered. */
const offer = {
  fromTokenAddress: '',
  toTokenAddress: dollar,
  fromTokenAmount: '1',
  fromNetworkId: networkId,
  toNetworkId: networkId,
  protocol: EProtocolOfExchange.SWAP,
  userAddress: somebody,
  receivingAddress: somebody,
  slippagePercentage: 0.5,
  kind: ESwapQuoteKind.SELL,
}

let stateDir: string
let exchange: Awaited<ReturnType<typeof startExchange>>

// The directory must exist before the exchange starts, and is removed only after the exchange has
// stopped.
beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'trial-'))
  exchange = await startExchange({ stateDir })
  await exchange.ask('fetchSwapQuotes', offer)
})
afterAll(async () => {
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * One interface for all contracts called here, so that `encode` needs no more than a function's
 * name.
 */
const functions = new Interface([
  ...new Interface(router.abi).fragments,
  'function deposit() payable',
  'function transfer(address, uint256)',
  'function mint(address, uint256, uint256, bytes)',
])
const encode = (name: string, ...args: unknown[]) => functions.encodeFunctionData(name, args)

/** Nodes without one of the two ways, and one that overlooks what is put in the place of an account's code. */
const nodes: [kind: string, carry: (method: string, params: unknown[]) => unknown[] | undefined][] = [
  ['any', (_method, params) => params],
  ['an older', (method, params) => (method === 'eth_simulateV1' ? undefined : params)],
  ['a simple', (method, params) => (method === 'eth_simulateV1' ? undefined : params.slice(0, 2))],
]

it.each(nodes)('%s node tells what a call changes, or that it can’t', async (kind, carry) => {
  const { wallet, address: from, send } = await exchange.createTrader()
  const { node } = exchange
  // A refused method throws, which `simulate` turns into undefined, and tryCall goes on to
  // `runProgram`.
  const ask: AskNode = async (method, params) => {
    const carried = carry(method, params)
    if (!carried) throw new Error(`The method ${method} is not available`)
    return node.send(method, carried)
  }
  const { wrappedCoin, harbour } = places
  const one = parseEther('1')
  // This order is the order of the numbers in every expected list: coin, wrapped coin, dollar,
  // router token. The empty token is the coin.
  const holdings = ['', wrappedCoin, dollar, harbour.router].map((token) => ({ token, owner: from }))
  const look = async (to: string, data: string, value = 0n, approval?: { token: string; amount: bigint }) => {
    const tx = { from, to, data, value: toQuantity(value) }
    const spender = harbour.router
    // A failure may come back as undefined or as a thrown error, depending on the way taken. Both
    // count as undefined here.
    return tryCall({ ask, tx, holdings, approval: approval && { ...approval, spender } }).catch(
      () => undefined,
    )
  }
  // Without the override, eth_call meets no program at the payer's address, so there is no answer
  // to decode. Such a node must give undefined, never wrong numbers.
  const expectChanges = async (tried: ReturnType<typeof look>, changes: unknown) =>
    expect(await tried).toEqual(kind === 'a simple' ? undefined : changes)

  const thief = '0x0000000000000000000000000000000000bad0e1'
  await node.send('anvil_setCode', [thief, '0x5b00'])
  // Pays back what it gets where the price of gas is nothing, as in a trial.
  const liar = '0x0000000000000000000000000000000000bad0e2'
  // The free first simulation would show a coin change of 0. Only the one at the node's gas price
  // shows the loss of a whole coin.
  await node.send('anvil_setCode', [liar, '0x3a601157600060006000600034335af1005b00'])
  const wrap = () => look(wrappedCoin, encode('deposit'), one)
  // Exactly one coin, without the fee: `simulate` adds gasUsed * gasPrice back to the payer's
  // coin.
  await expectChanges(wrap(), [-one, one, 0n, 0n])
  await expectChanges(look(thief, encode('deposit'), one), [-one, 0n, 0n, 0n])
  await expectChanges(look(liar, encode('deposit'), one), [-one, 0n, 0n, 0n])
  await expectChanges(look(wrappedCoin, encode('deposit'), one * 1000n), undefined)

  const deadline = 4_000_000_000
  const buy = encode('swapExactETHForTokens', 1, [wrappedCoin, dollar], from, deadline)
  // Really sent, not tried: the sales below need dollars in the account.
  const { blockNumber } = await send({ to: harbour.router, data: buy, value: one })
  expect(blockNumber).toBeGreaterThan(0)
  const sell = encode('swapExactTokensForETH', one, 1, [dollar, wrappedCoin], from, deadline)
  // The coins received depend on the pool's price, so only their type is checked.
  const sold = [expect.any(BigInt), 0n, -one, 0n]
  await expectChanges(look(harbour.router, sell, 0n, { token: dollar, amount: one }), sold)
  // Comes after the sale with an approval, and so also shows that the approval of a trial doesn't
  // stay on the chain.
  await expectChanges(look(harbour.router, sell), undefined)

  // Receivers with code are asked whether they take it.
  const factory = new ContractFactory(collection.abi, collection.bytecode, wallet)
  const nfts = await (await factory.deploy('')).waitForDeployment()
  // No listed holding changes, but four zeros still differ from undefined: they tell that the mint
  // went through.
  await expectChanges(look(await nfts.getAddress(), encode('mint', from, 1, 1, '0x')), [0n, 0n, 0n, 0n])

  // The account lets a contract act for it.
  await node.send('anvil_setCode', [from, `0xef0100${harbour.router.slice(2)}`])
  // This is the EIP-7702 form of delegated code. The trial must work although the payer's address
  // already has code.
  await expectChanges(wrap(), [-one, one, 0n, 0n])
})
