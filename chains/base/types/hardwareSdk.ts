import type { InputScriptType, OutputScriptType } from '@shared/accounts/scriptTypes'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { DeviceCommonParams } from '@shared/types/deviceParams'
import type { TypedData } from '../typedData/hashTypedData'
import type { HwAllNetworkAddress, HwAllNetworkAddressRequest } from './prepareAccounts'

/** The hardware SDK tells failures in its answer; it doesn't throw them. */
export type HardwareSdkResponse<Payload> =
  | { success: true; payload: Payload }
  | { success: false; payload: HardwareErrorPayload }

export type HardwareSdkMethod<Params, Payload> = (
  connectId: string,
  deviceId: string,
  params: DeviceCommonParams & Params,
) => Promise<HardwareSdkResponse<Payload>>

type EvmDeviceTransaction = {
  to: string
  value: string
  data: string
  nonce: string
  gasLimit: string
  chainId: number
  gasPrice?: string
  maxFeePerGas?: string
  maxPriorityFeePerGas?: string
  accessList?: { address: string; storageKeys: string[] }[]
}

type BtcDeviceInput = {
  prev_index: number
  prev_hash: string
  amount: string
  address_n: number[]
  script_type: InputScriptType
}

/** A text, a recipient, or change, which the device recognises by its path and doesn't show. */
type BtcDeviceOutput = { script_type: OutputScriptType | 'PAYTOOPRETURN'; amount: string } & (
  | { op_return_data: string }
  | { address: string }
  | { address_n: number[] }
)

/** A transaction whose output is spent. By it, the device checks what the coin is worth. */
export type BtcDeviceReferenceTx = {
  hash: string
  version: number
  inputs: { prev_hash: string; prev_index: number; script_sig: string; sequence: number }[]
  bin_outputs: { amount: string; script_pubkey: string }[]
  lock_time: number
}

export type BtcDeviceTransaction = {
  coin: string
  inputs: BtcDeviceInput[]
  outputs: BtcDeviceOutput[]
  refTxs: BtcDeviceReferenceTx[]
}

/** All numbers but the chain's are hex with "0x". */
export type CfxDeviceTransaction = {
  from?: string
  /** Hex, too; empty where a contract is made. */
  to: string
  value: string
  data: string
  nonce: string
  gas?: string
  gasLimit?: string
  gasPrice: string
  storageLimit: string
  epochHeight: string
  chainId: number
}

/** All texts are hex or whole numbers, but for paths and addresses. */
export type CardanoDeviceTransaction = {
  protocolMagic: number
  networkId: number
  derivationType: number
  signingMode: number
  fee: string
  inputs: { prev_hash: string; prev_index: number; path: string }[]
  /** What returns to the account is recognised by its paths, and not shown. */
  outputs: ({
    amount: string
    tokenBundle?: { policyId: string; tokenAmounts: { assetNameBytes: string; amount: string }[] }[]
  } & (
    | { address: string }
    | { addressParameters: { path: string; addressType: number; stakingPath: string } }
  ))[]
}

/** Amounts are whole numbers of the smallest unit. */
type ScdoDeviceTransaction = {
  Type: number
  From: string
  To: string
  Amount: number
  AccountNonce: number
  GasPrice: number
  GasLimit: number
  Timestamp: number
  Payload: string
}

/** What the keyrings call of the hardware SDK. A chain adds its methods here. */
export interface HardwareSdk {
  /** In the order of the bundle. One address may fail alone. */
  allNetworkGetAddress: HardwareSdkMethod<{ bundle: HwAllNetworkAddressRequest[] }, HwAllNetworkAddress[]>
  btcGetAddress: HardwareSdkMethod<
    { bundle: { path: string; coin: string; showOnKelvra?: boolean }[] },
    { path?: string; address?: string }[]
  >
  /** The keys of whole accounts. */
  btcGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; coin: string }[] },
    { path: string; xpub: string; root_fingerprint: number }[]
  >
  btcSignTransaction: HardwareSdkMethod<BtcDeviceTransaction, { serializedTx: string }>
  btcSignPsbt: HardwareSdkMethod<{ psbt: string; coin: string }, { psbt: string }>
  btcSignMessage: HardwareSdkMethod<
    { path: string; coin: string; messageHex: string; dAppSignType?: string; noScriptType?: boolean },
    { address: string; signature: string }
  >
  /** Signs a service's challenge with a key that no other service sees. */
  lnurlAuth: HardwareSdkMethod<{ domain: string; k1: string }, { signature?: string; publickey?: string }>
  evmGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean; chainId?: number }[] },
    { path: string; address: string }[]
  >
  evmSignTransaction: HardwareSdkMethod<
    { path: string; transaction: EvmDeviceTransaction },
    { v: string; r: string; s: string }
  >
  evmSignMessage: HardwareSdkMethod<
    { path: string; messageHex: string; chainId?: number },
    { address: string; signature: string }
  >
  evmSignTypedData: HardwareSdkMethod<
    {
      path: string
      metamaskV4Compat: boolean
      data: TypedData
      domainHash?: string
      messageHash?: string
      chainId?: number
    },
    { address: string; signature: string }
  >
  solGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts are hex. */
  solSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { path: string; signature: string }>
  solSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature: string; pub: string }>
  solSignOffchainMessage: HardwareSdkMethod<
    {
      path: string
      messageHex: string
      messageVersion?: number
      messageFormat?: number
      applicationDomainHex?: string
    },
    { signature: string; pub: string }
  >
  /** The bytes that a transaction's id is made of; hex. */
  tronSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  tronSignMessage: HardwareSdkMethod<
    { path: string; messageHex: string; messageType: 'V1' | 'V2' },
    { signature: string }
  >
  /** The cell to sign, with all that it leads to; hex. */
  tonSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  /** Texts are hex; the time is that of the proof. */
  tonSignProof: HardwareSdkMethod<
    { path: string; appdomain: string; comment: string; expireAt: number },
    { signature?: string }
  >
  nearGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts are hex. */
  nearSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  algoGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts are hex. */
  algoSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { path: string; signature: string }>
  filecoinGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean; isTestnet?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts are hex. */
  filecoinSignTransaction: HardwareSdkMethod<
    { path: string; rawTx: string; isTestnet?: boolean },
    { path: string; signature: string }
  >
  cosmosGetAddress: HardwareSdkMethod<
    { bundle: { path: string; hrp: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  cosmosGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; pub: string }[]
  >
  /** All texts are hex. */
  cosmosSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  xrpGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  xrpSignTransaction: HardwareSdkMethod<
    {
      path: string
      transaction: {
        fee: string
        flags: number
        sequence: number
        maxLedgerVersion: number
        payment: { amount: number; destination: string; destinationTag?: number }
      }
    },
    { serializedTx: string; signature: string }
  >
  /** Without what stands before a personal message. */
  confluxSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature?: string }>
  confluxSignMessageCIP23: HardwareSdkMethod<
    { path: string; domainHash: string; messageHash: string },
    { signature?: string }
  >
  confluxSignTransaction: HardwareSdkMethod<
    { path: string; transaction: CfxDeviceTransaction },
    { r: string; s: string; v: string | number }
  >
  polkadotGetAddress: HardwareSdkMethod<
    { bundle: { path: string; prefix: string; network: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts but the network's name are hex. */
  polkadotSignTransaction: HardwareSdkMethod<
    { path: string; prefix?: string; network: string; rawTx: string },
    { path: string; signature: string }
  >
  suiGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  suiGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; pub: string }[]
  >
  /** All texts are hex. What stands before the bytes of a transaction for its signature is part of them. */
  suiSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  suiSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature: string }>
  benfenGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  benfenGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; pub: string }[]
  >
  /** As on Sui. The coin's type is text. */
  benfenSignTransaction: HardwareSdkMethod<
    { path: string; rawTx: string; coinType?: string },
    { signature: string }
  >
  benfenSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature: string }>
  cardanoGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  cardanoGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; derivationType?: number; showOnKelvra?: boolean }[] },
    { serializedPath: string; xpub: string }[]
  >
  /** The hash is the transaction's id. */
  cardanoSignTransaction: HardwareSdkMethod<
    CardanoDeviceTransaction,
    { hash: string; witnesses: { pubKey: string; signature: string }[] }
  >
  /** Takes hex, and gives the signature with its key as sites know them. */
  cardanoSignMessage: HardwareSdkMethod<
    { path: string; message: string; derivationType?: number; networkId: number; addressType?: number },
    { signature: string; key: string }
  >
  /** Without a tweak, the address is that of other wallets with the key. */
  kaspaGetAddress: HardwareSdkMethod<
    {
      bundle: { path: string; prefix: string; scheme: string; useTweak: boolean; showOnKelvra?: boolean }[]
    },
    { path: string; address: string }[]
  >
  /** One signature for each input. Scripts and ids are hex, amounts whole numbers. */
  kaspaSignTransaction: HardwareSdkMethod<
    {
      prefix: string
      scheme: string
      useTweak: boolean
      version: number
      sigHashType: number
      lockTime: number
      inputs: {
        path: string
        prevTxId: string
        outputIndex: number
        sequenceNumber: number
        output: { script: string; satoshis: string }
      }[]
      outputs: { script: string; satoshis: string }[]
    },
    { index: number; signature: string }[]
  >
  aptosGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  aptosGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; pub: string }[]
  >
  /** All texts are hex. Type 1 names others who sign, or pay the fee. */
  aptosSignTransaction: HardwareSdkMethod<
    { path: string; rawTx: string; transactionType: number },
    { signature: string }
  >
  /** The device puts the text together that it signs. */
  aptosSignMessage: HardwareSdkMethod<
    {
      path: string
      payload: { address?: string; chainId?: string; application?: string; nonce: string; message: string }
    },
    { signature: string }
  >
  aptosSignInMessage: HardwareSdkMethod<{ path: string; payload: string }, { signature: string }>
  neoGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string; pub: string }[]
  >
  /** All texts are hex. */
  neoSignTransaction: HardwareSdkMethod<
    { path: string; rawTx: string; magicNumber: number },
    { signature: string; publicKey: string }
  >
  /** The key of an address may stand below the path that was asked for. */
  alephiumGetAddress: HardwareSdkMethod<
    { bundle: { path: string; includePublicKey?: boolean; showOnKelvra?: boolean }[] },
    { path: string; address: string; publicKey?: string; derivedPath?: string }[]
  >
  /** All texts are hex. */
  alephiumSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { signature: string }>
  alephiumSignMessage: HardwareSdkMethod<
    { path: string; messageHex: string; messageType?: string },
    { signature?: string }
  >
  scdoGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** The id and the signature, in hex, of a transaction in the JSON of SCDO's nodes. */
  scdoSignTransaction: HardwareSdkMethod<
    { path: string; transaction: ScdoDeviceTransaction },
    { hash: string; signature: string }
  >
  scdoSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature?: string }>
  dnxGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** Gives the whole transaction: only the device knows what its signatures are made of. Amounts are whole numbers. */
  dnxSignTransaction: HardwareSdkMethod<
    {
      path: string
      toAddress: string
      amount: string
      fee: string
      paymentIdHex?: string
      inputs: {
        globalIndex: number
        prevIndex: number
        prevOutPubkey: string
        txPubkey: string
        amount: string
      }[]
    },
    { txid: string; rawTx: string }
  >
  nostrGetPublicKey: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; npub: string; pub: string }[]
  >
  nostrSignEvent: HardwareSdkMethod<{ path: string; event: object }, { event: unknown }>
  nostrEncryptMessage: HardwareSdkMethod<
    { path: string; pubkey: string; plaintext: string; showOnKelvra?: boolean },
    { encryptedMessage: string }
  >
  nostrDecryptMessage: HardwareSdkMethod<
    { path: string; pubkey: string; ciphertext: string; showOnKelvra?: boolean },
    { decryptedMessage: string }
  >
  nostrSignSchnorr: HardwareSdkMethod<{ path: string; hash: string }, { signature: string }>
  nervosGetAddress: HardwareSdkMethod<
    { bundle: { path: string; network: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts but the network's name are hex. What the signature covers beside the transaction comes apart from it. */
  nervosSignTransaction: HardwareSdkMethod<
    { path: string; network: string; rawTx: string; witnessHex: string },
    { signature: string }
  >
  nexaGetAddress: HardwareSdkMethod<
    { bundle: { path: string; prefix: string; scheme: string; showOnKelvra?: boolean }[] },
    { path: string; pub: string; address: string }[]
  >
  /** One signature for each input, all hex. */
  nexaSignTransaction: HardwareSdkMethod<
    { inputs: { path: string; message: string; prefix: string }[] },
    { index: number; signature: string }[]
  >
}
