/*
 * Lets a market token open as a modal, with the market tab's parameters.
 */
import type { MarketTokenParams } from '../tabs/ETabMarketRoutes'

export enum EModalMarketRoutes {
  MarketDetailV2 = 'MarketDetailV2',
}

export type ModalMarketParamList = {
  [EModalMarketRoutes.MarketDetailV2]: MarketTokenParams
}
