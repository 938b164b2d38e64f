import type {
  AccountDetails,
  ServerAddressBadges,
  ServerAddressValidation,
} from '@shared/types/serverAccount'
import type { CurrencyRate } from '@shared/types/currencyRate'
import type { JsonRpcAnswer, NodeProxyAnswer, NodeProxyRequest } from '@shared/types/nodeProxy'
import type { OnChainHistoryList, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { AccountTokenList, TokenDetail } from '@shared/types/serverToken'

/** Path below a family's base address that answers as long as the family does. */
export const KELVRA_HEALTH_CHECK_URL = '/wallet/v1/health'

/** The calls of our own servers that the app and the device host both know. */
export const serverCalls = {
  checkHealth: { method: 'GET', path: KELVRA_HEALTH_CHECK_URL },
  fetchAppUpdate: { method: 'GET', path: '/utility/v1/app-update' },
  fetchVersionInfo: { method: 'GET', path: '/utility/v1/app-update/version-info' },
  fetchSetting: { method: 'GET', path: '/utility/v1/setting' },
  fetchExchangeRates: { method: 'GET', path: '/utility/v1/currency/exchange-rates/map' },
  registerNotifications: { method: 'POST', path: '/notification/v1/account/register' },

  fetchWalletConfig: { method: 'GET', path: '/wallet/v1/wallet/config' },
  fetchNetworks: { method: 'GET', path: '/wallet/v1/network/list' },
  searchChainList: { method: 'GET', path: '/wallet/v1/network/chainlist' },
  fetchRawTransactions: { method: 'POST', path: '/wallet/v1/network/raw-transaction/list' },
  proxyWallet: { method: 'POST', path: '/wallet/v1/proxy/wallet' },
  proxyNetwork: { method: 'POST', path: '/wallet/v1/proxy/network' },

  fetchAccount: { method: 'GET', path: '/wallet/v1/account/get-account' },
  fetchAddressBadges: { method: 'GET', path: '/wallet/v1/account/badges' },
  validateAddress: { method: 'GET', path: '/wallet/v1/account/validate-address' },
  batchValidateAddress: { method: 'POST', path: '/wallet/v1/account/batch-validate-address' },
  resolveName: { method: 'GET', path: '/wallet/v1/account/resolve-name' },
  fetchTokenList: { method: 'POST', path: '/wallet/v1/account/token/list' },
  fetchTokenDetails: { method: 'POST', path: '/wallet/v1/account/token/search' },
  fetchDefiList: { method: 'GET', path: '/wallet/v1/account/defi/list' },

  estimateFee: { method: 'POST', path: '/wallet/v1/account/estimate-fee' },
  parseTransaction: { method: 'POST', path: '/wallet/v1/account/parse-transaction' },
  parseSignature: { method: 'POST', path: '/wallet/v1/account/parse-signature' },
  preSendTransaction: { method: 'POST', path: '/wallet/v1/account/pre-send-transaction' },
  sendTransaction: { method: 'POST', path: '/wallet/v1/account/send-transaction' },
  fetchHistory: { method: 'POST', path: '/wallet/v1/account/history/list' },
  fetchHistoryDetail: { method: 'GET', path: '/wallet/v1/account/history/detail' },
} as const

export type ServerCallName = keyof typeof serverCalls

type Nothing = Record<string, never>
type AccountOnNetwork = { networkId: string; accountAddress?: string; xpub?: string }

/** What goes out as query or body, and what comes back as the envelope's `data`. */
type ServerCallTypes = {
  checkHealth: { request: Nothing; reply: Nothing }
  fetchAppUpdate: { request: Record<string, unknown>; reply: Record<string, unknown> }
  fetchVersionInfo: { request: Nothing; reply: { changeLog?: string } }
  fetchSetting: { request: { key: string }; reply: Record<string, unknown> }
  fetchExchangeRates: { request: Nothing; reply: Record<string, CurrencyRate> }
  registerNotifications: {
    request: { client: unknown; syncMethod: string; syncAccounts: unknown[] }
    reply: { badges: number }
  }

  fetchWalletConfig: { request: Nothing; reply: Record<string, unknown> }
  fetchNetworks: { request: { onlyEvmNetworks?: boolean }; reply: ServerNetwork[] }
  searchChainList: { request: { keywords: number | string; showTestNet?: boolean }; reply: ServerNetwork[] }
  fetchRawTransactions: {
    request: { networkId: string; hashList: string[] }
    reply: { transactionMap: Record<string, unknown> }
  }
  proxyWallet: {
    request: { networkId: string; body: NodeProxyRequest[] }
    reply: { data: NodeProxyAnswer[] }
  }
  proxyNetwork: {
    request: { networkId: string; body: NodeProxyRequest[]; origin?: string }
    reply: { data: JsonRpcAnswer[] }
  }

  fetchAccount: {
    request: AccountOnNetwork & {
      withNetWorth?: boolean
      withNonce?: boolean
      withFrozenBalance?: boolean
      withUTXOList?: boolean
      withCheckInscription?: boolean
    }
    reply: AccountDetails
  }
  fetchAddressBadges: {
    request: { networkId: string; fromAddress?: string; toAddress: string }
    reply: ServerAddressBadges
  }
  validateAddress: { request: { networkId: string; accountAddress: string }; reply: ServerAddressValidation }
  batchValidateAddress: {
    request: { networkIdList: string[]; accountAddress: string }
    reply: { isValid: boolean; networkIds: string[] }
  }
  resolveName: { request: { networkId: string; name: string }; reply: { names: { value: string }[] } }
  fetchTokenList: {
    request: AccountOnNetwork & { contractList?: string[]; hiddenTokens?: string[]; flag?: string }
    reply: AccountTokenList
  }
  /** Of the listed contracts, or of what `keywords` finds; with balances when an account is given. */
  fetchTokenDetails: {
    request: AccountOnNetwork & { contractList?: string[]; keywords?: string }
    reply: TokenDetail[]
  }
  fetchDefiList: { request: Record<string, unknown>; reply: Record<string, unknown> }

  /** Without a transaction, the reply has prices but no limits. */
  estimateFee: { request: AccountOnNetwork & { encodedTx?: unknown }; reply: ServerFeeEstimate }
  parseTransaction: {
    request: AccountOnNetwork & { encodedTx: unknown; origin?: string }
    reply: ParsedTransaction
  }
  parseSignature: { request: AccountOnNetwork & { data: unknown }; reply: { display?: unknown } | null }
  /** Not a success when the fee, in coins, is far above what the transaction needs. */
  preSendTransaction: {
    request: AccountOnNetwork & { feeAmount: string; feeTokenSymbol?: string; encodedTx?: unknown }
    reply: { success: boolean }
  }
  sendTransaction: {
    request: AccountOnNetwork & {
      tx: string
      signature?: string
      rawTxType?: string
      /** Another node has it already: it is only to be recorded. */
      disableBroadcast?: boolean
      disableAntiMev?: boolean
      hasEnergyRented?: boolean
    }
    reply: { result: string }
  }
  fetchHistory: {
    request: AccountOnNetwork & {
      /** Only what moves this token; empty for the native coin. */
      tokenAddress?: string
      isAllNetwork?: boolean
      allNetworkAccounts?: AccountOnNetwork[]
      isForceRefresh?: boolean
      onlySafe?: boolean
      withoutDust?: boolean
    }
    reply: OnChainHistoryList
  }
  fetchHistoryDetail: { request: AccountOnNetwork & { txid: string }; reply: OnChainHistoryTxDetail }
}

export type ServerRequest<Name extends ServerCallName> = ServerCallTypes[Name]['request']
export type ServerReply<Name extends ServerCallName> = ServerCallTypes[Name]['reply']
