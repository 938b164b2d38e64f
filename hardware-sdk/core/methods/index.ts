import {
  ConfluxGetAddress,
  ConfluxSignMessage,
  ConfluxSignMessageCIP23,
  ConfluxSignTransaction,
} from './accountChains/conflux'
import { AlgoGetAddress, AlgoSignTransaction } from './accountChains/algorand'
import {
  AptosGetAddress,
  AptosGetPublicKey,
  AptosSignInMessage,
  AptosSignMessage,
  AptosSignTransaction,
} from './accountChains/aptos'
import { CosmosGetAddress, CosmosGetPublicKey, CosmosSignTransaction } from './accountChains/cosmos'
import { NearGetAddress, NearSignTransaction } from './accountChains/near'
import { NemGetAddress } from './accountChains/nem'
import {
  SolGetAddress,
  SolSignMessage,
  SolSignOffchainMessage,
  SolSignTransaction,
} from './accountChains/solana'
import {
  StarcoinGetAddress,
  StarcoinGetPublicKey,
  StarcoinSignMessage,
  StarcoinSignTransaction,
  StarcoinVerifyMessage,
} from './accountChains/starcoin'
import { StellarGetAddress } from './accountChains/stellar'
import { SuiGetAddress, SuiGetPublicKey, SuiSignMessage, SuiSignTransaction } from './accountChains/sui'
import { TronGetAddress, TronSignMessage, TronSignTransaction } from './accountChains/tron'
import { XrpGetAddress, XrpSignTransaction } from './accountChains/xrp'
import { AlephiumGetAddress, AlephiumSignMessage, AlephiumSignTransaction } from './accountChains/alephium'
import {
  BenfenGetAddress,
  BenfenGetPublicKey,
  BenfenSignMessage,
  BenfenSignTransaction,
} from './accountChains/benfen'
import { DnxGetAddress, DnxSignTransaction } from './accountChains/dynex'
import { FilecoinGetAddress, FilecoinSignTransaction } from './accountChains/filecoin'
import { KaspaGetAddress, KaspaSignTransaction } from './accountChains/kaspa'
import { LnurlAuth } from './accountChains/lnurl'
import { NeoGetAddress, NeoSignTransaction } from './accountChains/neo'
import { NervosGetAddress, NervosSignTransaction } from './accountChains/nervos'
import { NexaGetAddress, NexaSignTransaction } from './accountChains/nexa'
import {
  NostrDecryptMessage,
  NostrEncryptMessage,
  NostrGetPublicKey,
  NostrSignEvent,
  NostrSignSchnorr,
} from './accountChains/nostr'
import { PolkadotGetAddress, PolkadotSignTransaction } from './accountChains/polkadot'
import { ScdoGetAddress, ScdoSignMessage, ScdoSignTransaction } from './accountChains/scdo'
import { TonGetAddress, TonSignProof, TonSignTransaction } from './accountChains/ton'
import { AllNetworkGetAddress } from './allNetworks/AllNetworkGetAddress'
import { AllNetworkGetAddressByLoop } from './allNetworks/AllNetworkGetAddressByLoop'
import { BtcGetAddress } from './btc/BtcGetAddress'
import { BtcGetPublicKey } from './btc/BtcGetPublicKey'
import { BtcSignPsbt } from './btc/BtcSignPsbt'
import { BtcSignTransaction } from './btc/BtcSignTransaction'
import { BtcSignMessage, BtcVerifyMessage } from './btc/messages'
import { EvmGetAddress } from './evm/EvmGetAddress'
import { EvmSignTransaction } from './evm/EvmSignTransaction'
import { EvmSignTypedData } from './evm/EvmSignTypedData'
import { EvmSignMessage, EvmSignMessageEIP712, EvmVerifyMessage } from './evm/messages'
import { CardanoGetAddress } from './cardano/CardanoGetAddress'
import { CardanoGetPublicKey } from './cardano/CardanoGetPublicKey'
import { CardanoSignMessage } from './cardano/CardanoSignMessage'
import { CardanoSignTransaction } from './cardano/CardanoSignTransaction'
import { DeviceFullyUploadResource } from './firmware/DeviceFullyUploadResource'
import { DeviceUpdateBootloader } from './firmware/DeviceUpdateBootloader'
import { FirmwareUpdateV2 } from './firmware/FirmwareUpdateV2'
import { FirmwareUpdateV3 } from './firmware/FirmwareUpdateV3'
import { CipherKeyValue } from './keys/CipherKeyValue'
import {
  DeviceSupportFeatures,
  DeviceUnlock,
  GetFeatures,
  GetKelvraFeatures,
  GetPassphraseState,
  TestInitializeDeviceDuration,
} from './management/deviceFeatures'
import { DeviceUploadResource } from './management/DeviceUploadResource'
import { DeviceVerify } from './management/DeviceVerify'
import { GetLogs } from './management/GetLogs'
import {
  DeviceBackup,
  DeviceCancel,
  DeviceChangePin,
  DeviceFlags,
  DeviceLock,
  DeviceRebootToBoardloader,
  DeviceRebootToBootloader,
  DeviceUpdateReboot,
  DeviceWipe,
  GetNextU2FCounter,
  SetU2FCounter,
} from './management/orders'
import {
  CheckAllFirmwareRelease,
  CheckBLEFirmwareRelease,
  CheckBootloaderRelease,
  CheckBridgeRelease,
  CheckBridgeStatus,
  CheckFirmwareRelease,
  CheckFirmwareTypeAvailable,
} from './management/releaseChecks'
import { SearchDevices } from './management/SearchDevices'
import { DeviceRecovery, DeviceReset, DeviceSettings } from './management/settings'

/** By the names under which they are called: each with the device and its wallet, then its parameters. */
export const chainMethods = {
  allNetworkGetAddress: AllNetworkGetAddress,
  allNetworkGetAddressByLoop: AllNetworkGetAddressByLoop,
  cipherKeyValue: CipherKeyValue,
  btcGetAddress: BtcGetAddress,
  btcGetPublicKey: BtcGetPublicKey,
  btcSignTransaction: BtcSignTransaction,
  btcSignPsbt: BtcSignPsbt,
  btcSignMessage: BtcSignMessage,
  btcVerifyMessage: BtcVerifyMessage,
  evmGetAddress: EvmGetAddress,
  evmSignTransaction: EvmSignTransaction,
  evmSignMessage: EvmSignMessage,
  evmSignMessageEIP712: EvmSignMessageEIP712,
  evmSignTypedData: EvmSignTypedData,
  evmVerifyMessage: EvmVerifyMessage,
  confluxGetAddress: ConfluxGetAddress,
  confluxSignMessage: ConfluxSignMessage,
  confluxSignMessageCIP23: ConfluxSignMessageCIP23,
  confluxSignTransaction: ConfluxSignTransaction,
  cardanoGetAddress: CardanoGetAddress,
  cardanoGetPublicKey: CardanoGetPublicKey,
  cardanoSignMessage: CardanoSignMessage,
  cardanoSignTransaction: CardanoSignTransaction,
  algoGetAddress: AlgoGetAddress,
  algoSignTransaction: AlgoSignTransaction,
  aptosGetAddress: AptosGetAddress,
  aptosGetPublicKey: AptosGetPublicKey,
  aptosSignInMessage: AptosSignInMessage,
  aptosSignMessage: AptosSignMessage,
  aptosSignTransaction: AptosSignTransaction,
  cosmosGetAddress: CosmosGetAddress,
  cosmosGetPublicKey: CosmosGetPublicKey,
  cosmosSignTransaction: CosmosSignTransaction,
  nearGetAddress: NearGetAddress,
  nearSignTransaction: NearSignTransaction,
  nemGetAddress: NemGetAddress,
  solGetAddress: SolGetAddress,
  solSignMessage: SolSignMessage,
  solSignOffchainMessage: SolSignOffchainMessage,
  solSignTransaction: SolSignTransaction,
  starcoinGetAddress: StarcoinGetAddress,
  starcoinGetPublicKey: StarcoinGetPublicKey,
  starcoinSignMessage: StarcoinSignMessage,
  starcoinSignTransaction: StarcoinSignTransaction,
  starcoinVerifyMessage: StarcoinVerifyMessage,
  stellarGetAddress: StellarGetAddress,
  suiGetAddress: SuiGetAddress,
  suiGetPublicKey: SuiGetPublicKey,
  suiSignMessage: SuiSignMessage,
  suiSignTransaction: SuiSignTransaction,
  tronGetAddress: TronGetAddress,
  tronSignMessage: TronSignMessage,
  tronSignTransaction: TronSignTransaction,
  xrpGetAddress: XrpGetAddress,
  xrpSignTransaction: XrpSignTransaction,
  alephiumGetAddress: AlephiumGetAddress,
  alephiumSignMessage: AlephiumSignMessage,
  alephiumSignTransaction: AlephiumSignTransaction,
  benfenGetAddress: BenfenGetAddress,
  benfenGetPublicKey: BenfenGetPublicKey,
  benfenSignMessage: BenfenSignMessage,
  benfenSignTransaction: BenfenSignTransaction,
  dnxGetAddress: DnxGetAddress,
  dnxSignTransaction: DnxSignTransaction,
  filecoinGetAddress: FilecoinGetAddress,
  filecoinSignTransaction: FilecoinSignTransaction,
  kaspaGetAddress: KaspaGetAddress,
  kaspaSignTransaction: KaspaSignTransaction,
  lnurlAuth: LnurlAuth,
  neoGetAddress: NeoGetAddress,
  neoSignTransaction: NeoSignTransaction,
  nervosGetAddress: NervosGetAddress,
  nervosSignTransaction: NervosSignTransaction,
  nexaGetAddress: NexaGetAddress,
  nexaSignTransaction: NexaSignTransaction,
  nostrDecryptMessage: NostrDecryptMessage,
  nostrEncryptMessage: NostrEncryptMessage,
  nostrGetPublicKey: NostrGetPublicKey,
  nostrSignEvent: NostrSignEvent,
  nostrSignSchnorr: NostrSignSchnorr,
  polkadotGetAddress: PolkadotGetAddress,
  polkadotSignTransaction: PolkadotSignTransaction,
  scdoGetAddress: ScdoGetAddress,
  scdoSignMessage: ScdoSignMessage,
  scdoSignTransaction: ScdoSignTransaction,
  tonGetAddress: TonGetAddress,
  tonSignProof: TonSignProof,
  tonSignTransaction: TonSignTransaction,
}

/** Called with the device alone, then their parameters. */
export const deviceMethods = {
  getFeatures: GetFeatures,
  getKelvraFeatures: GetKelvraFeatures,
  getPassphraseState: GetPassphraseState,
  deviceSupportFeatures: DeviceSupportFeatures,
  testInitializeDeviceDuration: TestInitializeDeviceDuration,
  checkFirmwareRelease: CheckFirmwareRelease,
  checkBLEFirmwareRelease: CheckBLEFirmwareRelease,
  checkBootloaderRelease: CheckBootloaderRelease,
  checkBridgeRelease: CheckBridgeRelease,
  checkAllFirmwareRelease: CheckAllFirmwareRelease,
  deviceReset: DeviceReset,
  deviceRecovery: DeviceRecovery,
  deviceBackup: DeviceBackup,
  deviceWipe: DeviceWipe,
  deviceSettings: DeviceSettings,
  deviceUploadResource: DeviceUploadResource,
  deviceFullyUploadResource: DeviceFullyUploadResource,
  deviceUpdateBootloader: DeviceUpdateBootloader,
  firmwareUpdateV2: FirmwareUpdateV2,
  firmwareUpdateV3: FirmwareUpdateV3,
  deviceChangePin: DeviceChangePin,
  deviceFlags: DeviceFlags,
  deviceLock: DeviceLock,
  deviceUnlock: DeviceUnlock,
  deviceCancel: DeviceCancel,
  deviceVerify: DeviceVerify,
  deviceRebootToBootloader: DeviceRebootToBootloader,
  deviceRebootToBoardloader: DeviceRebootToBoardloader,
  deviceUpdateReboot: DeviceUpdateReboot,
  setU2FCounter: SetU2FCounter,
  getNextU2FCounter: GetNextU2FCounter,
}

/** Called with their parameters alone. */
export const generalMethods = {
  searchDevices: SearchDevices,
  checkFirmwareTypeAvailable: CheckFirmwareTypeAvailable,
  checkBridgeStatus: CheckBridgeStatus,
  getLogs: GetLogs,
}
