import type { SwapToken } from '@shared/types/swapToken'

type PerpsDepositNetwork = { networkId: string; name?: string; logoURI?: string }

/** What the server lets the app do. */
export type PerpsCommonConfig = {
  usePerpWeb?: boolean
  disablePerp?: boolean
  disablePerpActionPerp?: boolean
  ipDisablePerp?: boolean
}

export type PerpsBannerConfig = { title?: string; description?: string; link?: string }

export type PerpServerConfig = {
  referrerConfig: {
    /** Of the builder. */
    referrerAddress?: string
    /** In tenths of a basis point. */
    referrerRate?: number
    /** Of the keys that may trade, in milliseconds. */
    agentTTL?: number
    referralCode?: string
    /** When it changes, all of those keys are forgotten. */
    configVersion?: string | number
  }
  customSettings?: Record<string, unknown>
  /** For the exchange's own page, which keeps its trading keys there, too: whoever writes it lets only settings through. */
  customLocalStorage?: Record<string, unknown>
  customLocalStorageV2?: Record<string, { value: string; skipIfExists?: boolean }>
  commonConfig?: PerpsCommonConfig
  bannerConfig?: PerpsBannerConfig
  depositTokenConfig?: { network: PerpsDepositNetwork; tokens: SwapToken[] }[]
  /** What the exchange's refusals say, by language. */
  hyperLiquidErrorLocales?: Record<string, Record<string, string>>
}
