/*
 * Keeps a stored copy of the exchange's list of assets and answers from it. The refresh writes the
 * list and the margin tables, and the readers go through one function that gives each asset its id
 * by position, so they need no request and see what the last refresh left. Choosing an asset also
 * writes the shared atoms from which its state is read.
 */
import type { MarginTableResponse } from '@nktkas/hyperliquid/api/info'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsActiveAssetAtom, perpsActiveAssetCtxAtom } from '@background/states/atoms'
import type { PerpsUniverseItem } from '@background/states/atoms'
import { KelvraLocalError } from '@shared/errors'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'

type Background = { backgroundApi: BackgroundApi }
type MarginTables = Record<string, MarginTableResponse>
type AssetMeta = {
  /**
   * The position in the stored list. Filtering or sorting that list before the ids are given would
   * make them point at other assets.
   */
  assetId: number
  coin: string
  universe: PerpsUniverseItem
  marginTable?: MarginTableResponse
}

/** Has the exchange tell which assets are traded. An empty answer changes nothing. */
export async function refreshTradingMeta({ backgroundApi: { simpleDb } }: Background): Promise<void> {
  const info = await hyperLiquidApiClients.getInfoClient()
  // The tables arrive as pairs of id and table, which become an object so that a `marginTableId`
  // finds its table directly.
  const { universe, marginTables } = await info.meta()
  if (universe.length === 0) return
  await simpleDb.perp.setTradingUniverse({ universe, marginTablesMap: Object.fromEntries(marginTables) })
}

/** As stored last. An asset's id is its place, also where others aren't traded any more. */
export async function getTradingUniverse({ backgroundApi: { simpleDb } }: Background): Promise<{
  universeItems: PerpsUniverseItem[]
  marginTablesMap: MarginTables
}> {
  const { tradingUniverse = [], marginTablesMap = {} } = await simpleDb.perp.getPerpData()
  return {
    universeItems: tradingUniverse.map((universe, assetId) => ({ ...universe, assetId })),
    marginTablesMap,
  }
}

/**
 * All or nothing: one unknown coin rejects the whole call. If ETH is second in the list, its entry
 * has `assetId` 1. A missing margin table is no error and stays undefined.
 */
export async function getSymbolsMetaMap({
  backgroundApi,
  coins,
}: Background & { coins: string[] }): Promise<Record<string, AssetMeta>> {
  const { universeItems, marginTablesMap } = await getTradingUniverse({ backgroundApi })
  return Object.fromEntries(
    coins.map((coin) => {
      const universe = universeItems.find(({ name }) => name === coin)
      if (!universe) throw new KelvraLocalError(`Asset id not found for coin: ${coin}`)
      const marginTable = marginTablesMap[universe.marginTableId]
      return [coin, { assetId: universe.assetId, coin, universe, marginTable }]
    }),
  )
}

/** A coin that isn't traded gives way to the first one. */
export async function changeActiveAsset({
  backgroundApi,
  coin,
}: Background & { coin: string; force?: boolean }): Promise<{
  universeItems: PerpsUniverseItem[]
  selectedUniverse: PerpsUniverseItem | undefined
}> {
  const { universeItems, marginTablesMap } = await getTradingUniverse({ backgroundApi })
  const selectedUniverse = universeItems.find(({ name }) => name === coin) ?? universeItems[0]
  const previous = await perpsActiveAssetAtom.get()
  // With nothing stored there is no first asset either: the coin is kept as asked, with -1 as an
  // id that no position can have.
  await perpsActiveAssetAtom.set({
    coin: selectedUniverse?.name ?? coin,
    assetId: selectedUniverse?.assetId ?? -1,
    universe: selectedUniverse,
    margin: selectedUniverse && marginTablesMap[selectedUniverse.marginTableId],
  })
  if (previous.coin !== coin) await perpsActiveAssetCtxAtom.set(undefined)
  return { universeItems, selectedUniverse }
}
