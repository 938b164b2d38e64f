/*
 * Brings the test exchange onto the chain so that a later run can go on where an earlier one was
 * cut off. `findMissing` asks the chain itself what is there, and `raiseExchange` sends calls only
 * for the rest: contracts, rights and the filling of pools in one batch, then a first trade in the
 * pools that had none. When nothing is missing, the keeper sends nothing.
 */
import { MaxUint256, parseUnits } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { placePerpsVault } from '../createPerpsVault'
import { encodeDeployment } from '../encodeDeployment'
import type { Keeper, KeeperCall } from './createKeeper'
import { deployments } from './deployments'
import {
  authenticationInterface,
  mintedTokenInterface,
  pairInterface,
  routerInterface,
  tokenInterface,
  wrappedCoinInterface,
} from './interfaces'
import { markets } from './markets'
import type { Market, Pool } from './markets'
import { deployer, keeper as keeperAddress, places } from './places'
import { decimalsOf } from './tokens'

type Place = { market: Market; pool: Pool }

/**
 * The order is fixed here, and `findMissing` matches its answers to the pools by index.
 */
const allPools: Place[] = markets.flatMap((market) => market.pools.map((pool) => ({ market, pool })))

const readNumber = async ({ node, to, data }: { node: JsonRpcProvider; to: string; data: string }) => {
  // Takes the first word of the answer: 0x and 64 digits make 66 characters. For `getReserves`
  // that is the first of the two reserves, and an address or a bool is read as a number as well.
  const answer = await node.call({ to, data })
  // Where no contract lies, nothing answers.
  return answer === '0x' ? 0n : BigInt(answer.slice(0, 66))
}

const findMissing = async (node: JsonRpcProvider) => {
  // A pair adds to `price0CumulativeLast` only when it is used in a later second than its last
  // change, so it is still 0 after the filling alone.
  const askPools = (question: 'getReserves' | 'price0CumulativeLast') => {
    const data = pairInterface.encodeFunctionData(question)
    return Promise.all(allPools.map(({ pool: { address: to } }) => readNumber({ node, to, data })))
  }
  const askAboutRights = (question: 'manager' | 'isSolver', values: string[]) => {
    const data = authenticationInterface.encodeFunctionData(question, values)
    return readNumber({ node, to: places.authentication, data })
  }
  const [codes, manager, isSolver, reserves, trades] = await Promise.all([
    Promise.all(deployments.map(({ address }) => node.getCode(address))),
    askAboutRights('manager', []),
    askAboutRights('isSolver', [keeperAddress]),
    askPools('getReserves'),
    askPools('price0CumulativeLast'),
  ])
  // On an empty chain each question is answered with 0, so everything counts as missing. An empty
  // pool is therefore among the untraded ones too. `initializeManager` comes before `addSolver`,
  // so that the keeper is the manager by the time it adds itself.
  return {
    contracts: deployments.filter((_, index) => codes[index] === '0x'),
    rights: [
      ...(manager === 0n ? (['initializeManager'] as const) : []),
      ...(isSolver === 0n ? (['addSolver'] as const) : []),
    ],
    emptyPools: allPools.filter((_, index) => reserves[index] === 0n),
    untradedPools: allPools.filter((_, index) => trades[index] === 0n),
  }
}

/**
 * The gas is a fixed number, as no estimate could be made while the token itself is still to be
 * deployed by an earlier call of the same batch.
 */
const approve = ({ token, spender }: { token: string; spender: string }): KeeperCall => ({
  to: token,
  data: tokenInterface.encodeFunctionData('approve', [spender, MaxUint256]),
  gas: 100_000,
})

/**
 * The order matters: the router can only take tokens that the keeper holds and has approved. Just
 * the wrapped coin and the euro are obtained here, and of any other token the keeper must already
 * have enough.
 */
const fill = ({ market: { router }, pool: { tokens, firstReserves } }: Place): KeeperCall[] => {
  // The amounts are written in whole tokens and belong to `tokens` by their place. With 6
  // decimals, "2.5" becomes 2500000.
  const [amount, dollars] = firstReserves.map((text, place) =>
    parseUnits(text, decimalsOf(tokens[place] ?? '')),
  )
  const wrapping = {
    to: places.wrappedCoin,
    data: wrappedCoinInterface.encodeFunctionData('deposit'),
    value: amount,
    gas: 100_000,
  }
  const minting = {
    to: places.euro,
    data: mintedTokenInterface.encodeFunctionData('mint', [amount]),
    gas: 100_000,
  }
  return [
    ...(tokens[0] === places.wrappedCoin ? [wrapping] : []),
    ...(tokens[0] === places.euro ? [minting] : []),
    ...tokens.map((token) => approve({ token, spender: router })),
    {
      to: router,
      data: routerInterface.encodeFunctionData('addLiquidity', [
        ...tokens,
        amount,
        dollars,
        0,
        0,
        keeperAddress,
        MaxUint256,
      ]),
      gas: 4_000_000,
    },
  ]
}

/**
 * A pool's first trade in a later second than its filling needs a third more gas than was estimated a moment before,
 * and would fail. So it isn't left to the user.
 */
const tradeFirst = ({ market: { router }, pool: { tokens } }: Place): KeeperCall => ({
  to: router,
  data: routerInterface.encodeFunctionData('swapExactTokensForTokens', [
    parseUnits('0.001'),
    0,
    tokens.toReversed(),
    keeperAddress,
    MaxUint256,
  ]),
  gas: 300_000,
})

/** Puts the exchange on the chain, or what a kill has left out of it. */
export const raiseExchange = async ({
  node,
  keeper,
}: {
  node: JsonRpcProvider
  keeper: Keeper
}): Promise<void> => {
  await placePerpsVault(node)
  const { contracts, rights, emptyPools, untradedPools } = await findMissing(node)
  // A call that failed doesn't undo the others in its batch. The error stops the start, and the
  // next run finds what is still missing.
  const send = async (calls: KeeperCall[]) => {
    if (calls.length === 0) return
    const receipts = await keeper.send(calls, { isUrgent: true })
    if (receipts.some(({ status }) => status !== 1)) throw new Error('The test exchange could not be raised')
  }
  // Each group needs the one before it: rights need their contract, and pools need tokens and a
  // router.
  await send([
    ...contracts.map((contract) => ({ to: deployer, data: encodeDeployment(contract), gas: 8_000_000 })),
    ...rights.map((right) => ({
      to: places.authentication,
      data: authenticationInterface.encodeFunctionData(right, [keeperAddress]),
      gas: 200_000,
    })),
    ...emptyPools.flatMap(fill),
  ])
  // This list was read before the filling, so it also holds the pools that were filled just now.
  if (untradedPools.length === 0) return
  const block = await node.getBlock('latest')
  // Puts the trades at least a second after the filling: if that block has the time 1000, the next
  // one gets 1001. In the same second `price0CumulativeLast` would stay 0, and the next run would
  // trade again.
  await node.send('evm_setNextBlockTimestamp', [(block?.timestamp ?? 0) + 1])
  await send(untradedPools.map(tradeFirst))
}
