import type { EBtcF2poolReplaceState } from '@shared/enums/decodedTx'
import type { ExplainedReason } from '@shared/enums/password'
import type { callServer } from '@shared/request/callServer'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBCredential } from '@shared/types/dbCredential'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { KeptPayment } from '@shared/types/keptPayment'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { NftDetails } from '@shared/types/nftDetails'
import type { NodeProxyRequest } from '@shared/types/nodeProxy'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { AccountDetails, ServerAddressValidation } from '@shared/types/serverAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SignedTx } from '@shared/types/signedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { AirGapSdk } from './AirGapSdk'
import type { AirGapUR } from './AirGapUR'
import type { ServerAnswer } from './chainData'
import type { HardwareSdk } from './hardwareSdk'
import type { BroadcastTransactionParams, SignMessageParams, SignTransactionParams } from './signing'

type AccountOnNetwork = { accountId: string; networkId: string; dbAccount?: DBAccount }
type BtcAccountKey = { networkId: string; xpubSegwit: string }
type OutsideAccount = { account: NetworkAccount; networkId: string }

/**
 * What vaults and keyrings ask of the background, which hands itself in. A chain that needs more of it adds that
 * here, so that this stays the whole list.
 */
export interface VaultBackground {
  readonly callServer: typeof callServer
  readonly localDb: {
    getCredential(id: string): Promise<DBCredential>
    getWallet(params: { walletId: string }): Promise<RefilledWallet>
  }
  readonly simpleDb: {
    readonly localTokens: {
      getTokens(params: { networkId: string; tokenIdOnNetworkList: string[] }): Promise<TokenInfo[]>
      /** By address. */
      getNetworkTokens(params: { networkId: string }): Promise<Record<string, TokenInfo>>
    }
    readonly customTokens: {
      /** Of the tokens that any account of this phone has added, in lower case where that means the same. */
      getAddedContracts(params: { networkId: string }): Promise<string[]>
    }
    readonly localHistory: {
      /** What this device sent from an account, by address or extended public key. */
      getAccount(params: { networkId: string; accountAddress?: string; xpub?: string }): Promise<{
        pendingTxs: AccountHistoryTx[]
        confirmedTxs: AccountHistoryTx[]
        payments: Record<string, KeptPayment>
      }>
    }
    /** Tron: when free energy was last claimed for an account. */
    readonly chainResource: {
      getTronClaimResourceInfo(params: {
        accountAddress: string
      }): Promise<{ lastClaimTime: number } | undefined>
      updateTronClaimResourceInfo(params: { accountAddress: string; lastClaimTime: number }): Promise<void>
    }
    /** What proves Lightning accounts to their service, by address. */
    readonly lightning: {
      getCredential(params: { address: string }): Promise<string | undefined>
      updateCredential(params: { address: string; credential: string }): Promise<void>
    }
    readonly btcFreshAddress: {
      getBTCFreshAddresses(params: BtcAccountKey): Promise<BtcFreshAddressRecord | undefined>
      /** Paths by address. */
      getBTCFreshAddressMap(params: BtcAccountKey): Promise<Record<string, { path: string; relPath: string }>>
      markDerived(params: BtcAccountKey & { item: BtcFreshAddress; address: string }): Promise<void>
    }
  }
  readonly serviceAccount: {
    getDBAccount(params: { accountId: string }): Promise<DBAccount>
    getDBAccountSafe(params: { accountId: string }): Promise<DBAccount | undefined>
    getAccountAddressForApi(params: AccountOnNetwork): Promise<string>
    getAccountXpub(params: AccountOnNetwork): Promise<string | undefined>
  }
  readonly serviceAccountProfile: {
    /** Has the wallet server ask a network's node. The answers come in the order of the requests. */
    sendProxyRequest(params: {
      networkId: string
      body: NodeProxyRequest[]
      /** When one fails, gives them as they came, and doesn't throw. */
      returnRawData?: boolean
    }): Promise<unknown[]>
    /** Has the wallet server ask the provider of Tron resources. Gives the answer's data, or all of it. */
    sendProxyRequestWithTrxRes(params: {
      networkId: string
      body: {
        method: string
        url: string
        data: Record<string, unknown>
        params: Record<string, unknown>
      }
      returnRawData?: boolean
    }): Promise<unknown>
    fetchAccountDetails(params: {
      accountId: string
      networkId: string
      withNonce?: boolean
      withUTXOList?: boolean
      withFrozenBalance?: boolean
      withCheckInscription?: boolean
    }): Promise<AccountDetails>
  }
  readonly serviceNetwork: {
    getNetwork(params: { networkId: string }): Promise<ServerNetwork>
    isCustomNetwork(params: { networkId: string }): Promise<boolean>
    getDeriveTypeByTemplate(params: {
      accountId: string
      networkId: string
      template: string | undefined
    }): Promise<{ deriveType: string; deriveInfo?: AccountDeriveInfo }>
  }
  readonly serviceCustomRpc: {
    getCustomRpcForNetwork(networkId: string): Promise<{ rpc: string; enabled?: boolean } | undefined>
    ensurePresetCustomNetworkNativeToken(token: {
      networkId: string
      symbol: string
      decimals: number
      logoURI?: string
    }): Promise<void>
  }
  readonly serviceGas: {
    estimateFee(params: {
      accountId: string
      networkId: string
      accountAddress: string
      encodedTx?: unknown
    }): Promise<EstimateFeeResult>
  }
  readonly serviceSend: {
    /** Gives the transaction's id. */
    broadcastTransaction(params: BroadcastTransactionParams): Promise<string>
    /** Asks for the password or for the device. */
    signTransaction(params: {
      accountId: string
      networkId: string
      unsignedTx: UnsignedTx
      signOnly?: boolean
    }): Promise<SignedTx>
    /** Signs one after the other, and sends them. */
    batchSignAndSendTransaction(params: {
      accountId: string
      networkId: string
      unsignedTxs: UnsignedTx[]
    }): Promise<{ signedTx: SignedTx }[]>
    /** By id, in the server's form. */
    getRawTransactions(params: { networkId: string; txids: string[] }): Promise<Record<string, unknown>>
  }
  readonly serviceToken: {
    /** Never fails. */
    getToken(params: {
      accountId: string
      networkId: string
      /** Empty for the native coin. */
      tokenIdOnNetwork: string
    }): Promise<TokenInfo | null>
  }
  readonly serviceNFT: {
    /** Never fails. */
    getNFT(params: {
      accountId: string
      networkId: string
      collectionAddress: string
      nftId: string
    }): Promise<Pick<NftDetails, 'collectionType' | 'collectionName' | 'metadata'> | undefined>
  }
  readonly serviceHistory: {
    /** Of the account's transactions that wait on this device. */
    getLocalHistoryMinPendingNonce(params: {
      networkId: string
      accountAddress: string
    }): Promise<number | undefined>
    /** Bitcoin: whether an accelerator has taken a pending transaction up. */
    getReplaceInfoForBtc(params: {
      accountId: string
      networkId: string
      txid: string
    }): Promise<EBtcF2poolReplaceState>
  }
  readonly serviceJournal: {
    /** Asks what has become of these accounts' payments, and sends again what the network doesn't have. */
    look(params: {
      accounts: { networkId: string; accountAddress: string }[]
      toldTxs: AccountHistoryTx[]
    }): Promise<void>
  }
  readonly serviceSetting: {
    getEnableBTCFreshAddress(): Promise<boolean>
    getSpendDustUTXO(): Promise<boolean>
    getInscriptionProtection(): Promise<boolean>
    /** For developers: payments then wait their turn. */
    checkIsSolanaPriorityFeeDisabled(): Promise<boolean>
    /** Whether the account can hold inscriptions at all. */
    checkInscriptionProtectionEnabled(params: { networkId: string; accountId: string }): Promise<boolean>
  }
  readonly serviceValidator: {
    /** By the wallet server. */
    serverValidateAddress(params: {
      networkId: string
      address: string
    }): Promise<ServerAnswer<ServerAddressValidation>>
  }
  readonly servicePassword: {
    /** Asks for the password, unless it is remembered, or for the device. */
    promptPasswordVerifyByWallet(params: {
      walletId: string
      reason: ExplainedReason
    }): Promise<{ password: string; deviceParams?: DeviceParams }>
    /** Fails for what this installation hasn't encrypted. */
    decryptByInstanceId(text: string): Promise<string>
  }
  readonly serviceHardware: {
    getSDKInstance(params: { connectId: string }): Promise<HardwareSdk>
  }
  readonly serviceHardwareUI: {
    /** Around all that a vault asks of a device by itself. Without a device it only runs. */
    withHardwareProcessing<Result>(
      run: () => Promise<Result>,
      options: { deviceParams: DeviceParams | undefined },
    ): Promise<Result>
  }
  readonly serviceQrWallet: {
    getAirGapSdk(): Promise<AirGapSdk>
    /** Shows a message to an air-gap device and scans the one that it answers with. */
    exchangeAirGapUR(params: { ur: AirGapUR }): Promise<AirGapUR>
  }
  /** Accounts in other wallets sign there. */
  readonly serviceDappSide: {
    signMessage(params: OutsideAccount & { params: SignMessageParams }): Promise<string[]>
    sendTransaction(params: OutsideAccount & { params: SignTransactionParams }): Promise<SignedTx>
  }
}
