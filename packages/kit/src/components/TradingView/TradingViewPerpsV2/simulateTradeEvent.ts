import { perpsTradesHistoryDataAtom } from '@background/states/atoms'

/** For developers: marks a purchase on the chart, as if the exchange had told of it. */
export async function simulateTradeEvent({
  symbol,
  userAddress,
}: {
  symbol: string
  userAddress: string
}): Promise<void> {
  const time = Date.now()
  const fill = {
    coin: symbol,
    px: '100',
    sz: '1',
    side: 'B',
    time,
    startPosition: '0',
    dir: 'Open Long',
    closedPnl: '0',
    hash: '0x',
    oid: time,
    crossed: true,
    fee: '0',
    tid: time,
    feeToken: 'USDC',
    twapId: null,
  } as const
  await perpsTradesHistoryDataAtom.set(({ accountAddress, fills }) => ({
    fills: [fill, ...(accountAddress === userAddress ? fills : [])],
    isLoaded: true,
    latestTime: time,
    accountAddress: userAddress,
  }))
}
