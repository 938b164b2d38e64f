import type { ClearinghouseStateResponse } from '@nktkas/hyperliquid/api/info'
import { perpsHoldersPersistAtom } from '@background/states/atoms'

/** Whoever has money or positions at the exchange keeps the way to them, also once perpetuals are switched off. */
export async function noteHoldings({
  accountAddress,
  clearinghouseState: { marginSummary, assetPositions },
}: {
  /** In lower case. */
  accountAddress: string
  clearinghouseState: Pick<ClearinghouseStateResponse, 'marginSummary' | 'assetPositions'>
}): Promise<void> {
  const isHolder = Number(marginSummary.accountValue) !== 0 || assetPositions.length > 0
  await perpsHoldersPersistAtom.set((state) => {
    if (state.addresses.includes(accountAddress) === isHolder) return state
    const others = state.addresses.filter((address) => address !== accountAddress)
    return { addresses: isHolder ? [...others, accountAddress] : others }
  })
}
