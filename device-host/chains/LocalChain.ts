import type { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { ApprovalMaps, ServerContractApproval } from '@shared/types/contractApproval'
import type { ServerNft } from '@shared/types/nftDetails'
import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import type { OnChainHistoryList, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenDetail } from '@shared/types/serverToken'
import type { DollarPayer } from './DollarPayer'
import type { Earn } from './Earn'
import type { Exchange } from './Exchange'
import type { PerpsVault } from './PerpsVault'

/** The address is as the chain's `readAddress` gave it. */
export type ChainAccount = {
  address: string
  /** What the wallet knows an account with many addresses by. */
  xpub?: string
}

/** Where an NFT is found. */
export type NftPlace = { contract: string; tokenId: string }

export type ChainHistory = Omit<OnChainHistoryList, 'addressMap'>

/** Levels of the chain's kind, or a base fee alone. */
export type ChainFees = Partial<
  Omit<
    ServerFeeEstimate,
    'nativeSymbol' | 'nativeDecimals' | 'nativeTokenPrice' | 'feeSymbol' | 'feeDecimals' | 'isEIP1559'
  >
>

type BridgeEnd = {
  /** Where an order's coins are paid in, and no others. */
  findDepositAddress: (order: string) => Promise<string>
  /**
   * Pays from the chain's own funds: once for each order, however often it is asked. Gives the id when the payment is in
   * a block.
   */
  payOut: (params: {
    order: string
    to: string
    /** In the smallest unit. */
    amount: bigint
  }) => Promise<string | undefined>
}

/** What the wallet server asks of a chain. */
export type RunningChain = {
  /** Gives a new account its first coins; once, however many ask. */
  giveFirstCoins: (account: ChainAccount) => Promise<void>
  readAccount: (params: {
    account: ChainAccount
    /** Each by itself, where a chain has such. */
    withCoins: boolean
  }) => Promise<AccountDetails>
  /** The tokens that an account may hold, by contract. Missing where the chain has only its coin. */
  findTokens?: (account: ChainAccount) => Promise<string[]>
  /** Those of the contracts that are tokens, with what the account has of them. The empty one is the chain's coin. */
  readTokens: (params: { contracts: string[]; account?: ChainAccount }) => Promise<TokenDetail[]>
  /** What others may move of the account's tokens now. Missing where nobody can be allowed to. */
  listApprovals?: (params: {
    account: ChainAccount
    /** Of whoever reads the names. */
    locale?: string
  }) => Promise<ApprovalMaps & { contractApprovals: ServerContractApproval[] }>
  /** What the account has, the newest first. Missing where the chain has no NFTs. */
  listNfts?: (params: {
    account: ChainAccount
    /** Where the page before ended, as its `next` said. */
    cursor?: string
  }) => Promise<{ data: ServerNft[]; next: string }>
  /** Those that are NFTs, whoever has them, with how many of each the account has. */
  readNfts?: (params: { items: NftPlace[]; account: ChainAccount }) => Promise<ServerNft[]>
  /** The newest first. */
  readHistory: (params: {
    account: ChainAccount
    /** Only what moves this token; empty for the chain's coin. */
    tokenAddress?: string
    limit: number
  }) => Promise<ChainHistory>
  readTransaction: (params: { txid: string; account?: ChainAccount }) => Promise<OnChainHistoryTxDetail>
  /** As hex, by id. Missing where nobody needs them. */
  readRawTransactions?: (txids: string[]) => Promise<Record<string, string>>
  /** Prices alone, where there is no transaction yet. */
  estimateFee: (params: { encodedTx: unknown; precedingTxs?: unknown[] }) => Promise<ChainFees>
  /** Whether the transaction pays about what others do. */
  isUsualFee: (params: { encodedTx: unknown; /** In coins. */ fee: number }) => Promise<boolean>
  /** What only the chain knows of a transaction. */
  parseTransaction?: (encodedTx: unknown) => Promise<ParsedTransaction['parsedTx']>
  /** Gives the id. Sent once more, a transaction is no failure: the first answer may have got lost. */
  send: (params: {
    tx: string
    /** Where it isn't part of the bytes. */
    signature?: string
    /** It is on its way already. */
    isSent: boolean
  }) => Promise<string>
  /** Whether `from` has paid the address before. */
  describeRecipient: (params: {
    from?: string
    to: string
  }) => Promise<{ isContract: boolean; interacted: EServerInteractedStatus }>
  /** The exchange that stands there, once it does. Missing where there is none. */
  openExchange?: () => Promise<Exchange>
  /** What one can earn with there, once it stands. Missing where there is nothing. */
  openEarn?: () => Promise<Earn>
  /** Missing where no perpetuals are traded. */
  perpsVault?: PerpsVault
  /** Missing where there is no exchange, and so no test dollar. */
  dollarPayer?: DollarPayer
  /** The chain's end of a bridge for its coin. Missing where none leads. */
  bridge?: BridgeEnd
  /** Hands a request to the node, if anyone may make it. */
  callNode: (request: Record<string, unknown>) => Promise<JsonRpcAnswer>
  /** Another text whenever something has happened there. Without it nobody is told of payments. */
  readTip?: () => Promise<string>
  /** Makes the next block now. */
  mine: () => Promise<void>
  /** Its program, if it runs one, has ended, however that was. */
  ended?: Promise<void>
  stop: () => Promise<void>
}

/** A row of `localChains`. Its code is loaded with the first call about it. */
export type LocalChain = {
  network: ServerNetwork
  /** An exchange stands there, or will. */
  hasExchange?: boolean
  /** One can lend or stake there. */
  hasEarn?: boolean
  /** Perpetuals are traded for its test dollars, at its prices. Needs the exchange. */
  hasPerps?: boolean
  /** False where a program is missing that the user has to install. */
  isInstalled: () => boolean
  /** Nothing for what is no address there. Needs no running chain. */
  readAddress: (text: string) => Promise<{ address: string; displayAddress: string } | undefined>
  /** With the coins and the history that the port's folder holds. */
  start: (home: { stateDir: string }) => Promise<RunningChain>
}
