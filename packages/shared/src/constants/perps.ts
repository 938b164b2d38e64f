import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { numberToHex } from '@shared/numbers/numberToHex'
import {
  HYPERLIQUID_API_URL,
  HYPERLIQUID_MAINNET_API_URL,
  HYPERLIQUID_REFERRAL_CODE,
  PERPS_NETWORK_ID,
} from './buildSettings'

// Perpetuals are traded at the Hyperliquid exchange, from accounts on Arbitrum, or on the test chain of a local start.

/** Requests that only the exchange's own pages may make are told by it. */
export const HYPER_LIQUID_ORIGIN = 'https://app.hyperliquid.xyz'
export const HYPER_LIQUID_WEBVIEW_TRADE_URL = `${HYPER_LIQUID_ORIGIN}/trade?isKelvraBuiltInPerpView=true`
/** That page trades with real money only, so a local start or a test exchange has none. */
export const HAS_EXCHANGE_PAGE = HYPERLIQUID_API_URL === HYPERLIQUID_MAINNET_API_URL

/** Written into the local storage of the exchange's pages, before what our server adds. */
export const HYPER_LIQUID_CUSTOM_LOCAL_STORAGE_V2_PRESET = {
  'hyperliquid.pending_referral_code': {
    value: JSON.stringify(HYPERLIQUID_REFERRAL_CODE),
    skipIfExists: false,
  },
}

/** Begins the id of every stored agent key. */
export const HYPERLIQUID_AGENT_CREDENTIAL_PREFIX = 'hyperliquid-agent'
export const HYPERLIQUID_AGENT_TTL_DEFAULT = getTimeDurationMs({ month: 1 })

/** Tenths of a basis point, while the server gives no other fee. */
export const FALLBACK_MAX_BUILDER_FEE = 40

/** Put in an agent's place to remove it. */
export const PERPS_EMPTY_ADDRESS = '0x0000000000000000000000000000000000000000'

export { PERPS_NETWORK_ID }
export const PERPS_ETH_NETWORK_ID = presetNetworksMap.eth.id
export const PERPS_EVM_CHAIN_ID_NUM = Number(
  networkHelpers.getNetworkChainId({ networkId: PERPS_NETWORK_ID }),
)
export const PERPS_EVM_CHAIN_ID_HEX = numberToHex(PERPS_EVM_CHAIN_ID_NUM)

/** Where the exchange takes deposits of this token. */
export const HYPERLIQUID_DEPOSIT_ADDRESS = '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7'
export const USDC_TOKEN_INFO =
  PERPS_NETWORK_ID === presetNetworksMap.localtest.id
    ? {
        address: '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad',
        decimals: 18,
        name: 'Test dollar',
        symbol: 'tUSD',
        isNative: false,
      }
    : {
        address: '0xaf88d065e77c8cC2239327C5EDb3A432268e5831',
        decimals: 6,
        name: 'USD Coin',
        symbol: 'USDC',
        isNative: false,
      }
/** How much worse than the current price a market order may be filled: 0.08 is 8%. */
export const DEFAULT_SLIPPAGE = 0.08
/** Of an order, in dollars. */
export const MIN_ORDER_VALUE = 10
export const MIN_DEPOSIT_AMOUNT = 5
export const WITHDRAW_FEE = 1
export const MIN_WITHDRAW_AMOUNT = 2

/** A socket that is silent for so long counts as lost: the exchange answers a ping every 30 seconds. */
export const HYPERLIQUID_NETWORK_INACTIVE_TIMEOUT_MS = 60_000

export const PERPS_USER_FILLS_TIME_RANGE = getTimeDurationMs({ day: 15 })
/** An address is appended directly. */
export const PERPS_HISTORY_FILLS_URL = 'https://hypurrscan.io/address/'

/** What the account's list of deposits and withdrawals leaves out. */
export const PERPS_FILTERED_LEDGER_TYPES = new Set([
  'spotTransfer',
  'vaultDistribution',
  'vaultWithdraw',
  'vaultDeposit',
  'spotGenesis',
  'cStakingTransfer',
  'vaultLeaderCommission',
  'rewardsClaim',
])

/** When true, our server isn't told which account an agent was approved for. */
export const DISABLE_PERPS_WALLET_BIND = false
