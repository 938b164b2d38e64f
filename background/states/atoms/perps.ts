import type {
  ActiveAssetDataResponse,
  MarginTableResponse,
  MetaResponse,
  UserFillsResponse,
} from '@nktkas/hyperliquid/api/info'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FormattedAssetCtx, PerpsSortField } from '@shared/perps/assets'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import type { PerpsBannerConfig, PerpsCommonConfig } from '@shared/types/perpsConfig'
import type { SwapToken } from '@shared/types/swapToken'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'
import { globalAtomComputedR } from '../globalAtomComputed'

export enum EPerpUserType {
  PERP_NATIVE = 'perpNative',
  /** Trades on the exchange's own page. */
  PERP_WEB = 'perpWeb',
}

export const { target: perpsCommonConfigPersistAtom, use: usePerpsCommonConfigPersistAtom } = globalAtom<{
  perpConfigCommon: PerpsCommonConfig & { perpBannerConfig?: PerpsBannerConfig }
  /** Missing until a server has said anything about perpetuals: some don't have them. */
  isOffered?: true
}>({
  name: EAtomNames.perpsCommonConfigPersistAtom,
  initialValue: { perpConfigCommon: {} },
  persist: true,
})

export type PerpUserConfig = {
  currentUserType: EPerpUserType
  /** Orders go out at the first press. */
  skipOrderConfirm?: boolean
}

/** The accounts that have money or positions at the exchange, as far as is known. Addresses are in lower case. */
export const { target: perpsHoldersPersistAtom, use: usePerpsHoldersPersistAtom } = globalAtom<{
  addresses: readonly string[]
}>({ name: EAtomNames.perpsHoldersPersistAtom, initialValue: { addresses: [] }, persist: true })

export const { target: perpsUserConfigPersistAtom, use: usePerpsUserConfigPersistAtom } = globalAtom<{
  perpUserConfig: PerpUserConfig
}>({
  name: EAtomNames.perpsUserConfigPersistAtom,
  initialValue: { perpUserConfig: { currentUserType: EPerpUserType.PERP_NATIVE } },
  persist: true,
})

/** Deposits to the exchange that haven't arrived yet. */
export const { target: perpsDepositOrderAtom, use: usePerpsDepositOrderAtom } = globalAtom<{
  orders: PerpDepositOrder[]
}>({ name: EAtomNames.perpsDepositOrderAtom, initialValue: { orders: [] }, persist: true })

// The account that trades.

export type PerpsActiveAccount = {
  indexedAccountId: string | null
  accountId: string | null
  /** In lower case, here and wherever data says whose it is. */
  accountAddress: string | null
  deriveType: string
}

export const { target: perpsActiveAccountAtom, use: usePerpsActiveAccountAtom } =
  globalAtom<PerpsActiveAccount>({
    name: EAtomNames.perpsActiveAccountAtom,
    initialValue: { indexedAccountId: null, accountId: null, accountAddress: null, deriveType: 'default' },
  })

export const { target: perpsAccountLoadingInfoAtom, use: usePerpsAccountLoadingInfoAtom } = globalAtom({
  name: EAtomNames.perpsAccountLoadingInfoAtom,
  initialValue: { selectAccountLoading: false, enableTradingLoading: false },
})

/** What has to be in place before an account can trade. */
export type PerpsAccountStatusDetails = {
  activatedOk: boolean
  agentOk: boolean
  builderFeeOk: boolean
  referralCodeOk: boolean
  internalRebateBoundOk: boolean
}

export const nothingOk: PerpsAccountStatusDetails = {
  activatedOk: false,
  agentOk: false,
  builderFeeOk: false,
  referralCodeOk: false,
  internalRebateBoundOk: false,
}

export const { target: perpsActiveAccountStatusInfoAtom, use: usePerpsActiveAccountStatusInfoAtom } =
  globalAtom<{ accountAddress: string | null; details: PerpsAccountStatusDetails }>({
    name: EAtomNames.perpsActiveAccountStatusInfoAtom,
    initialValue: { accountAddress: null, details: nothingOk },
  })

export const { target: perpsActiveAccountStatusAtom, use: usePerpsActiveAccountStatusAtom } =
  globalAtomComputedR({
    read: (get) => {
      const { accountAddress, accountId, indexedAccountId } = get(perpsActiveAccountAtom.atom())
      const status = get(perpsActiveAccountStatusInfoAtom.atom())
      const isOwn = accountAddress !== null && status.accountAddress?.toLowerCase() === accountAddress
      const details = isOwn ? status.details : undefined
      return {
        accountAddress,
        details,
        canTrade: details !== undefined && Object.values(details).every(Boolean),
        canCreateAddress: accountAddress === null && indexedAccountId !== null,
        accountNotSupport: accountAddress === null && indexedAccountId === null && accountId === null,
      }
    },
  })

type PerpsAccountSummary = {
  accountAddress: string
  accountValue: string
  totalMarginUsed: string
  crossAccountValue: string
  crossMaintenanceMarginUsed: string
  totalNtlPos: string
  totalRawUsd: string
  withdrawable: string
  totalUnrealizedPnl: string
}

export const { target: perpsActiveAccountSummaryAtom, use: usePerpsActiveAccountSummaryAtom } = globalAtom<
  PerpsAccountSummary | undefined
>({ name: EAtomNames.perpsActiveAccountSummaryAtom, initialValue: undefined })

/** How much of the account's value its positions need at least. At 1 they are closed. */
export const { target: perpsActiveAccountMmrAtom, use: usePerpsActiveAccountMmrAtom } = globalAtomComputedR({
  read: (get) => {
    const { crossMaintenanceMarginUsed, crossAccountValue } = get(perpsActiveAccountSummaryAtom.atom()) ?? {}
    const ratio = toDecimal(crossMaintenanceMarginUsed).div(toDecimal(crossAccountValue))
    if (!ratio.isFinite()) return { mmr: null, mmrPercent: null }
    return { mmr: ratio.toFixed(), mmrPercent: ratio.times(100).toFixed(2) }
  },
})

/** The newest first. */
export const { target: perpsTradesHistoryDataAtom, use: usePerpsTradesHistoryDataAtom } = globalAtom<{
  fills: UserFillsResponse
  isLoaded: boolean
  latestTime: number
  accountAddress: string
}>({
  name: EAtomNames.perpsTradesHistoryDataAtom,
  initialValue: { fills: [], isLoaded: false, latestTime: 0, accountAddress: '' },
})

// The market that is shown.

export type PerpsUniverseItem = MetaResponse['universe'][number] & { assetId: number }

export const { target: perpsActiveAssetAtom, use: usePerpsActiveAssetAtom } = globalAtom<{
  coin: string
  assetId: number
  universe?: PerpsUniverseItem
  margin?: MarginTableResponse
}>({ name: EAtomNames.perpsActiveAssetAtom, initialValue: { coin: '', assetId: -1 } })

export const { target: perpsActiveAssetCtxAtom, use: usePerpsActiveAssetCtxAtom } = globalAtom<
  { coin: string; assetId: number; ctx: FormattedAssetCtx } | undefined
>({ name: EAtomNames.perpsActiveAssetCtxAtom, initialValue: undefined })

export const { target: perpsActiveAssetDataAtom, use: usePerpsActiveAssetDataAtom } = globalAtom<
  (Omit<ActiveAssetDataResponse, 'user'> & { accountAddress: string; assetId: number }) | undefined
>({ name: EAtomNames.perpsActiveAssetDataAtom, initialValue: undefined })

/** How the order book of a coin is grouped. */
export const { target: perpsActiveOrderBookOptionsAtom, use: usePerpsActiveOrderBookOptionsAtom } =
  globalAtom<
    { coin: string; assetId: number; nSigFigs?: 2 | 3 | 4 | 5 | null; mantissa?: 2 | 5 | null } | undefined
  >({ name: EAtomNames.perpsActiveOrderBookOptionsAtom, initialValue: undefined })

/** How the list of markets is sorted; null leaves it in the exchange's order. */
export const { target: perpTokenSortConfigPersistAtom, use: usePerpTokenSortConfigPersistAtom } = globalAtom<{
  field: PerpsSortField
  direction: 'asc' | 'desc'
} | null>({ name: EAtomNames.perpTokenSortConfigPersistAtom, initialValue: null, persist: true })

// Where deposits come from.

export const { target: perpsDepositTokensAtom, use: usePerpsDepositTokensAtom } = globalAtom<{
  /** By network id. */
  tokens: Record<string, SwapToken[]>
  /** By the user. */
  currentPerpsDepositSelectedToken?: SwapToken
}>({ name: EAtomNames.perpsDepositTokensAtom, initialValue: { tokens: {} } })

// The connection. Times are in milliseconds.

export const { target: perpsNetworkStatusAtom, use: usePerpsNetworkStatusAtom } = globalAtom<{
  connected: boolean
  /** It broke off. Without this it may only not be there yet. */
  isLost?: boolean
  lastMessageAt?: number
}>({ name: EAtomNames.perpsNetworkStatusAtom, initialValue: { connected: false } })

/** For developers. */
export const { target: perpsWebSocketDataUpdateTimesAtom, use: usePerpsWebSocketDataUpdateTimesAtom } =
  globalAtom({
    name: EAtomNames.perpsWebSocketDataUpdateTimesAtom,
    initialValue: { wsDataReceiveTimes: 0, wsDataUpdateTimes: 0 },
  })

/** A new time has the chart's page loaded anew. With 0 there is none. */
export const { target: perpsCandlesWebviewReloadHookAtom, use: usePerpsCandlesWebviewReloadHookAtom } =
  globalAtom({
    name: EAtomNames.perpsCandlesWebviewReloadHookAtom,
    initialValue: { reloadHook: 1 },
  })
