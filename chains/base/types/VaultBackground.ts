import type { ENFTType } from '@shared/enums/nftType'
import type { callServer } from '@shared/request/callServer'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBCredential } from '@shared/types/dbCredential'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { NodeProxyRequest } from '@shared/types/nodeProxy'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SignedTx } from '@shared/types/signedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { AirGapSdk } from './AirGapSdk'
import type { AirGapUR } from './AirGapUR'
import type { HardwareSdk } from './hardwareSdk'
import type { BroadcastTransactionParams, SignMessageParams, SignTransactionParams } from './signing'

type AccountOnNetwork = { accountId: string; networkId: string; dbAccount?: DBAccount }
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
  }
  readonly serviceAccount: {
    getDBAccount(params: { accountId: string }): Promise<DBAccount>
    getDBAccountSafe(params: { accountId: string }): Promise<DBAccount | undefined>
    getAccountAddressForApi(params: AccountOnNetwork): Promise<string>
    getAccountXpub(params: AccountOnNetwork): Promise<string | undefined>
  }
  readonly serviceAccountProfile: {
    /** Has the wallet server ask a network's node. The answers come in the order of the requests. */
    sendProxyRequest(params: { networkId: string; body: NodeProxyRequest[] }): Promise<unknown[]>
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
  readonly serviceSend: {
    /** Gives the transaction's id. */
    broadcastTransaction(params: BroadcastTransactionParams): Promise<string>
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
    }): Promise<{ collectionType: ENFTType; metadata?: { name?: string; image?: string } } | undefined>
  }
  readonly serviceHistory: {
    /** Of the account's transactions that wait on this device. */
    getLocalHistoryMinPendingNonce(params: {
      networkId: string
      accountAddress: string
    }): Promise<number | undefined>
  }
  readonly servicePassword: {
    /** Fails for what this installation hasn't encrypted. */
    decryptByInstanceId(text: string): Promise<string>
  }
  readonly serviceHardware: {
    getSDKInstance(params: { connectId: string }): Promise<HardwareSdk>
    getAirGapSdk(): Promise<AirGapSdk>
  }
  readonly serviceHardwareUI: {
    /** Shows a message to an air-gap device and scans the one that it answers with. */
    exchangeAirGapUR(params: { ur: AirGapUR }): Promise<AirGapUR>
  }
  /** Accounts in other wallets sign there. */
  readonly serviceDappSide: {
    signMessage(params: OutsideAccount & { params: SignMessageParams }): Promise<string[]>
    sendTransaction(params: OutsideAccount & { params: SignTransactionParams }): Promise<SignedTx>
  }
}
