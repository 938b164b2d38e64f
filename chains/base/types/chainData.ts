import type { ServerRequest } from '@shared/endpoints/serverCalls'
import type { ServerFeeEstimate } from '@shared/types/serverFee'

/** A reply in the wallet server's form, also where the network's own node gave it. */
export type ServerAnswer<Data> = { data: { data: Data } }

type AccountRequest = { accountId?: string; signal?: AbortSignal }

export type FetchAccountDetailsParams = ServerRequest<'fetchAccount'> & AccountRequest
export type FetchTokenListParams = AccountRequest & {
  requestApiParams: ServerRequest<'fetchTokenList'>
  /** Asked of a node, too, and listed where the account has any. */
  knownContracts?: string[]
  flag?: string
}
export type FetchTokenDetailsParams = ServerRequest<'fetchTokenDetails'> &
  AccountRequest & { withCheckInscription?: boolean; withFrozenBalance?: boolean }
export type FetchAccountHistoryDetailParams = ServerRequest<'fetchHistoryDetail'> &
  AccountRequest & {
    /** Of a node, also what only its balances tell of a call. Who waits for a payment needn't wait for that. */
    withBalanceChanges?: boolean
  }
export type FetchFeeEstimateParams = ServerRequest<'estimateFee'> & AccountRequest
export type FeeEstimateAnswer = ServerAnswer<ServerFeeEstimate>
/** In coins, the most that it may take. */
export type FeeFacts = ServerRequest<'preSendTransaction'>
/** With what the network asks for now. */
export type FixedFeeQuery = Pick<FetchFeeEstimateParams, 'encodedTx'> & { estimate: ServerFeeEstimate }

/** A node that the user types. */
export type CustomRpcEndpoint = { rpcUrl: string; validateChainId?: boolean }

export type NodeState = {
  bestBlockNumber: number
  /** Not there where nodes can't tell. */
  checkIsOfNetwork?: () => boolean | Promise<boolean>
}

export type CustomRpcEndpointStatus = {
  /** Whole milliseconds. */
  responseTime: number
  bestBlockNumber: number
  chainId?: number
}
