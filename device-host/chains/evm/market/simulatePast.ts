import { Interface, MaxUint256, parseUnits, toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import type { Keeper, KeeperCall } from '../exchange/createKeeper'
import { mintedTokenInterface, routerInterface, wrappedCoinInterface } from '../exchange/interfaces'
import { markets } from '../exchange/markets'
import { keeper as keeperAddress, places } from '../exchange/places'
import { readReserves } from '../exchange/readReserves'
import type { Reserves } from '../exchange/readReserves'
import { decimalsOf } from '../exchange/tokens'
import { simulatedTraders } from './simulatedTraders'

/** Each has two or three trades. The chain writes its whole state anew each second: with twice as many, that would be 9 MB. */
const blockCount = 150

/** What each trader begins with. */
const funds = {
  [places.wrappedCoin]: '10000',
  [places.gold]: '300000',
  [places.euro]: '2000000',
  [places.dollar]: '25000000',
}

const tokenInterface = new Interface([
  'function approve(address spender, uint256 amount)',
  'function transfer(address to, uint256 amount)',
])

/** How far a price is from today's after a part of the time, where 1 is today. */
const findDeviation = (part: number) => {
  const wave = (times: number) => Math.sin(2 * Math.PI * times * (1 - part))
  return 0.07 * wave(1.7) + 0.02 * wave(13) + 0.008 * wave(90) + 0.002 * (Math.random() - 0.5)
}

const providers = markets.map(({ router, pools }, row) =>
  pools.map(({ address, tokens, firstReserves }) => ({
    address,
    router,
    token: tokens[0],
    priceToday: Number(firstReserves[1]) / Number(firstReserves[0]),
    // Currencies don't move as far.
    swing: tokens[0] === places.euro ? 0.2 : 1,
    traders: simulatedTraders[row] ?? [],
  })),
)
type TradedPool = (typeof providers)[number][number]

/** The first provider, whose pools make the prices, has most of the trades. Euros have the fewest. */
const turns = [
  ...providers.map((pools) => pools.filter(({ token }) => token !== places.euro)),
  ...providers.slice(0, 1),
]

/** Brings the pool to its price of that time. */
const buildTrade = ({
  pool: { address, router, token, priceToday, swing, traders },
  reserves,
  deviation,
}: {
  pool: TradedPool
  reserves: Reserves
  deviation: number
}) => {
  const countOf = (one: string) => Number(reserves.get(address)?.get(one) ?? 0n) / 10 ** decimalsOf(one)
  const [amount, dollars] = [countOf(token), countOf(places.dollar)]
  const price = priceToday * (1 + deviation * swing)
  const isBuy = price > dollars / amount
  const paid = isBuy
    ? Math.sqrt(amount * dollars * price) - dollars
    : Math.sqrt((amount * dollars) / price) - amount
  const from = traders[Math.floor(Math.random() * traders.length)] ?? ''
  const path = isBuy ? [places.dollar, token] : [token, places.dollar]
  const values = [parseUnits(paid.toFixed(6), decimalsOf(path[0] ?? '')), 0, path, from, MaxUint256]
  return { from, to: router, data: routerInterface.encodeFunctionData('swapExactTokensForTokens', values) }
}

/** Lets the exchange of a new chain, whose clock is still behind, have been traded on until today. */
export const simulatePast = async ({
  node,
  keeper,
  listLoans = () => [],
}: {
  node: JsonRpcProvider
  keeper: Keeper
  /** What else the keeper sends after a part of the time, where 1 is today. */
  listLoans?: (part: number) => KeeperCall[]
}): Promise<void> => {
  const start = (await node.getBlock('latest'))?.timestamp ?? 0
  const span = Math.floor(Date.now() / 1000) - start

  const traders = simulatedTraders.flat()
  await Promise.all(
    traders.flatMap((trader) => [
      node.send('anvil_impersonateAccount', [trader]),
      node.send('anvil_setBalance', [trader, toQuantity(parseUnits('10'))]),
    ]),
  )
  const countForAll = (token: string) =>
    parseUnits(funds[token] ?? '0', decimalsOf(token)) * BigInt(traders.length)
  const wrap = wrappedCoinInterface.encodeFunctionData('deposit')
  const mint = mintedTokenInterface.encodeFunctionData('mint', [countForAll(places.euro)])
  await keeper.send([
    { to: places.wrappedCoin, data: wrap, value: countForAll(places.wrappedCoin), gas: 100_000 },
    { to: places.euro, data: mint, gas: 100_000 },
    ...traders.flatMap((trader) =>
      Object.entries(funds).map(([to, amount]) => ({
        to,
        data: tokenInterface.encodeFunctionData('transfer', [trader, parseUnits(amount, decimalsOf(to))]),
        gas: 100_000,
      })),
    ),
  ])

  const send = ({ from, to, data }: { from: string; to: string; data: string }) =>
    node.send('eth_sendTransaction', [{ from, to, data, gas: toQuantity(300_000) }])
  await node.send('evm_setAutomine', [false])
  try {
    const approvals = markets.flatMap(({ router }, row) =>
      (simulatedTraders[row] ?? []).flatMap((from) =>
        Object.keys(funds).map((to) => ({
          from,
          to,
          data: tokenInterface.encodeFunctionData('approve', [router, MaxUint256]),
        })),
      ),
    )
    await Promise.all(approvals.map(send))
    await node.send('evm_mine', [])

    for (let count = 0; count < blockCount; count += 1) {
      // Closer and closer to each other towards today.
      const part = 1 - (1 - (count + 0.5) / blockCount) ** 2
      const reserves = await readReserves({ node })
      const trades = (turns[count % turns.length] ?? []).map((pool) =>
        send(buildTrade({ pool, reserves, deviation: findDeviation(part) })),
      )
      await Promise.all([
        ...trades,
        ...listLoans(part).map(({ to, data, gas }) =>
          node.send('eth_sendTransaction', [{ from: keeperAddress, to, data, gas: toQuantity(gas) }]),
        ),
      ])
      await node.send('evm_mine', [Math.floor(start + span * part)])
    }
  } finally {
    await node.send('evm_setAutomine', [true])
  }
}
