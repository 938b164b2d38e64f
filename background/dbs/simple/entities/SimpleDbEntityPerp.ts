import type { MarginTableResponse, MetaResponse } from '@nktkas/hyperliquid/api/info'
import type { PerpServerConfig } from '@shared/types/perpsConfig'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** What is known of the perpetuals exchange, and what our server says about trading there. */
export type PerpData = {
  /** An asset's id is its position. */
  tradingUniverse?: MetaResponse['universe']
  marginTablesMap?: Record<string, MarginTableResponse>
  hyperliquidBuilderAddress?: string
  /** In tenths of a basis point. */
  hyperliquidMaxBuilderFee?: number
  /** How long keys may trade, in milliseconds. */
  agentTTL?: number
  referralCode?: string
  configVersion?: string | number
  hyperliquidCustomSettings?: PerpServerConfig['customSettings']
  hyperliquidCustomLocalStorage?: PerpServerConfig['customLocalStorage']
  hyperliquidCustomLocalStorageV2?: PerpServerConfig['customLocalStorageV2']
  hyperliquidErrorLocales?: PerpServerConfig['hyperLiquidErrorLocales']
  /** By symbol: how many decimals charts show. */
  tradingviewDisplayPriceScale?: Record<string, number>
  hyperliquidTermsAccepted?: boolean
}

export class SimpleDbEntityPerp extends SimpleDbEntityBase<PerpData> {
  readonly entityName = simpleDbEntityNames.perp
  /** Read for each order, and the markets make it long. */
  override readonly enableCache = true

  async getPerpData(): Promise<PerpData> {
    return (await this.getRawData()) ?? {}
  }

  async setPerpData(update: (data: PerpData) => PerpData): Promise<void> {
    await this.setRawData((data = {}) => update(data))
  }

  async setTradingUniverse({
    universe: tradingUniverse,
    marginTablesMap,
  }: {
    universe: MetaResponse['universe']
    marginTablesMap: Record<string, MarginTableResponse>
  }): Promise<void> {
    await this.setRawData((stored) => ({ ...stored, tradingUniverse, marginTablesMap }))
  }

  async updateTradingviewDisplayPriceScale(scale: { symbol: string; priceScale: number }): Promise<void> {
    await this.setRawData((stored) => ({
      ...stored,
      tradingviewDisplayPriceScale: {
        ...stored?.tradingviewDisplayPriceScale,
        [scale.symbol]: scale.priceScale,
      },
    }))
  }

  async getTradingviewDisplayPriceScale(symbol: string): Promise<number | undefined> {
    return (await this.getRawData())?.tradingviewDisplayPriceScale?.[symbol]
  }

  async getHyperliquidTermsAccepted(): Promise<boolean> {
    return (await this.getRawData())?.hyperliquidTermsAccepted === true
  }

  async setHyperliquidTermsAccepted(hyperliquidTermsAccepted: boolean): Promise<void> {
    await this.setRawData((stored) => ({ ...stored, hyperliquidTermsAccepted }))
  }
}
