import type { EncryptedCredential } from '@secret/index'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import type { DBAccount } from '@shared/types/dbAccount'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { VaultNetworkInfo } from '@shared/types/vaultSettings'

export type CoreApiNetworkInfo = {
  networkChainCode: string
  chainId: string
  networkId: string
  networkImpl: string
  isTestnet: boolean
  addressPrefix: string
  curve: VaultNetworkInfo['curve']
}

/** Where the account's key is: in its HD wallet's credential, or in one of its own. Both stay encrypted. */
export type CoreApiCredentials = {
  hd?: EncryptedCredential
  imported?: EncryptedCredential
}

/** What the key code reads of an account. */
export type CoreApiAccount = Pick<DBAccount, 'path' | 'address'> & Partial<DBAccount>

type WithAccountKeys = {
  networkInfo: CoreApiNetworkInfo
  password: string
  credentials: CoreApiCredentials
  account: CoreApiAccount
  /** Below the account's path; missing: all of the account's. */
  relPaths?: string[]
}

export type BtcPathEntry = { address: string; relPath: string; fullPath: string }

/** Where the addresses of a Bitcoin-family transaction or message stand in the account. */
export type BtcSignExtraInfo = {
  /** By full path. */
  pathToAddresses: Record<string, BtcPathEntry>
  addressToPath: Record<string, BtcPathEntry>
  /** One for each input. */
  inputAddressesEncodings?: EAddressEncodings[]
  /** Raw transactions by id, of inputs whose signature doesn't cover their amount. */
  nonWitnessPrevTxs?: Record<string, string>
}

type WithBtcExtraInfo = { btcExtraInfo?: BtcSignExtraInfo }

export type CoreApiSignTransactionParams<EncodedTx = unknown> = WithAccountKeys &
  WithBtcExtraInfo & {
    unsignedTx: UnsignedTx<EncodedTx>
    addressEncoding?: EAddressEncodings
    signOnly?: boolean
  }

export type CoreApiSignMessageParams = WithAccountKeys & WithBtcExtraInfo & { unsignedMsg: UnsignedMessage }

export type CoreApiGetPrivateKeysParams = WithAccountKeys

export type CoreApiGetExportedSecretKeyParams = Omit<WithAccountKeys, 'networkInfo'> & {
  /** Who exports an imported key knows the chain id only. */
  networkInfo: Pick<CoreApiNetworkInfo, 'chainId'> & Partial<CoreApiNetworkInfo>
  keyType: ECoreApiExportedSecretKeyType
  addressEncoding?: EAddressEncodings
}

export type CoreApiGetAddressFromPrivateParams = {
  networkInfo: CoreApiNetworkInfo
  /** Hex. */
  privateKeyRaw: string
  addressEncoding?: EAddressEncodings
}

export type CoreApiGetAddressFromPublicParams = {
  networkInfo: CoreApiNetworkInfo
  publicKey: string
  addressEncoding?: EAddressEncodings
}

export type CoreApiGetAddressesFromHdParams = {
  networkInfo: CoreApiNetworkInfo
  template: string
  hdCredential: EncryptedCredential
  password: string
  indexes: number[]
  addressEncoding?: EAddressEncodings
}

export type CoreApiAddress = {
  address: string
  publicKey: string
  path?: string
  relPath?: string
  xpub?: string
  xpubSegwit?: string
  /** By network id, or by relative path on UTXO chains. */
  addresses?: Record<string, string>
}

/** What every chain does with keys that the app holds. Nothing here talks to a network. */
export interface CoreChainApi {
  getExportedSecretKey(params: CoreApiGetExportedSecretKeyParams): Promise<string>
  /** Hex, by full path; under the empty text for an imported key. */
  getPrivateKeys(params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>>
  signTransaction(params: CoreApiSignTransactionParams): Promise<SignedTx>
  signMessage(params: CoreApiSignMessageParams): Promise<string>
  getAddressFromPrivate(params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress>
  getAddressFromPublic(params: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress>
  /** One address for each index, in the order of the indexes. */
  getAddressesFromHd(params: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }>
}
