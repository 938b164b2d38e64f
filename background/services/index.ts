import type { ServiceOptions } from '../api/ServiceBase'
import { ServiceAccount } from './account/ServiceAccount'
import { ServiceAccountProfile } from './account/ServiceAccountProfile'
import { ServiceAccountSelector } from './account/ServiceAccountSelector'
import { ServiceAddressBook } from './addressBook/ServiceAddressBook'
import { ServiceAllNetwork } from './account/ServiceAllNetwork'
import { ServiceApp } from './app/ServiceApp'
import { ServiceAppCleanup } from './onboarding/ServiceAppCleanup'
import { ServiceApproval } from './approval/ServiceApproval'
import { ServiceAppUpdate } from './appUpdate/ServiceAppUpdate'
import { ServiceBatchCreateAccount } from './account/ServiceBatchCreateAccount'
import { ServiceBootstrap } from './bootstrap/ServiceBootstrap'
import { ServiceCloudBackup } from './cloudBackup/legacy/ServiceCloudBackup'
import { ServiceCloudBackupV2 } from './cloudBackup/v2/ServiceCloudBackupV2'
import { ServiceContextMenu } from './contextMenu/ServiceContextMenu'
import { ServiceCustomRpc } from './network/ServiceCustomRpc'
import { ServiceCustomToken } from './token/ServiceCustomToken'
import { ServiceDApp } from './dapp/ServiceDApp'
import { ServiceDappSide } from './dappSide/ServiceDappSide'
import { ServiceDBBackup } from './dbBackup/ServiceDBBackup'
import { ServiceDemo } from './demo/ServiceDemo'
import { ServiceDefi } from './token/ServiceDefi'
import { ServiceDevSetting } from './devSetting/ServiceDevSetting'
import { ServiceDiscovery } from './discovery/ServiceDiscovery'
import { ServiceE2E } from './e2e/ServiceE2E'
import { ServiceExplorer } from './lookup/ServiceExplorer'
import { ServiceFiatCrypto } from './fiatCrypto/ServiceFiatCrypto'
import { ServiceFirmwareUpdate } from './firmwareUpdate/ServiceFirmwareUpdate'
import { ServiceFreshAddress } from './account/ServiceFreshAddress'
import { ServiceGas } from './send/ServiceGas'
import { ServiceHardware } from './hardware/ServiceHardware'
import { ServiceHardwareUI } from './hardware/ServiceHardwareUI'
import { ServiceHistory } from './history/ServiceHistory'
import { ServiceHyperliquid } from './perps/ServiceHyperliquid'
import { ServiceHyperliquidExchange } from './perps/ServiceHyperliquidExchange'
import { ServiceHyperliquidSubscription } from './perps/ServiceHyperliquidSubscription'
import { ServiceHyperliquidWallet } from './perps/ServiceHyperliquidWallet'
import { ServiceWebviewPerp } from './perps/web/ServiceWebviewPerp'
import { ServiceInternalSignAndVerify } from './signAndVerify/ServiceInternalSignAndVerify'
import { ServiceIpTable } from './ipTable/ServiceIpTable'
import { ServiceJournal } from './journal/ServiceJournal'
import { ServiceLightning } from './lightning/ServiceLightning'
import { ServiceLyskaCardMnemonic } from './lyskaCard/ServiceLyskaCardMnemonic'
import { ServiceMarket } from './market/ServiceMarket'
import { ServiceMarketV2 } from './market/ServiceMarketV2'
import { ServiceMarketWS } from './market/ServiceMarketWS'
import { ServiceMasterPassword } from './masterPassword/ServiceMasterPassword'
import { ServiceNameResolver } from './lookup/ServiceNameResolver'
import { ServiceNetwork } from './network/ServiceNetwork'
import { ServiceNetworkDoctor } from './networkDoctor/ServiceNetworkDoctor'
import { ServiceNFT } from './nft/ServiceNFT'
import { ServiceNostr } from './nostr/ServiceNostr'
import { ServiceNotification } from './notification/ServiceNotification'
import { ServiceOnboarding } from './onboarding/ServiceOnboarding'
import { ServicePassword } from './password/ServicePassword'
import { ServicePromise } from './promise/ServicePromise'
import { ServiceQrWallet } from './qrWallet/ServiceQrWallet'
import { ServiceReferralCode } from './referral/ServiceReferralCode'
import { ServiceScanQRCode } from './scanQrCode/ServiceScanQRCode'
import { ServiceSend } from './send/ServiceSend'
import { ServiceSetting } from './setting/ServiceSetting'
import { ServiceSignature } from './signature/ServiceSignature'
import { ServiceSignatureConfirm } from './send/ServiceSignatureConfirm'
import { ServiceSpotlight } from './app/ServiceSpotlight'
import { ServiceStaking } from './staking/ServiceStaking'
import { ServiceSwap } from './swap/ServiceSwap'
import { ServiceToken } from './token/ServiceToken'
import { ServiceTransaction } from './send/ServiceTransaction'
import { ServiceUniversalSearch } from './universalSearch/ServiceUniversalSearch'
import { ServiceV4Migration } from './v4Migration/ServiceV4Migration'
import { ServiceValidator } from './lookup/ServiceValidator'
import { ServiceVudad } from './vudad/ServiceVudad'
import { ServiceVudadTransfer } from './transfer/ServiceVudadTransfer'
import { ServiceVudadCloudSync } from './cloudSync/ServiceVudadCloudSync'
import { ServiceWalletConnect } from './walletConnect/ServiceWalletConnect'
import { ServiceWalletStatus } from './onboarding/ServiceWalletStatus'

/** Every service, under the name by which screens and other services reach it. */
export const services = {
  serviceAccount: ServiceAccount,
  serviceAccountProfile: ServiceAccountProfile,
  serviceAccountSelector: ServiceAccountSelector,
  serviceAddressBook: ServiceAddressBook,
  serviceAllNetwork: ServiceAllNetwork,
  serviceApp: ServiceApp,
  serviceAppCleanup: ServiceAppCleanup,
  serviceApproval: ServiceApproval,
  serviceAppUpdate: ServiceAppUpdate,
  serviceBatchCreateAccount: ServiceBatchCreateAccount,
  serviceBootstrap: ServiceBootstrap,
  serviceCloudBackup: ServiceCloudBackup,
  serviceCloudBackupV2: ServiceCloudBackupV2,
  serviceContextMenu: ServiceContextMenu,
  serviceCustomRpc: ServiceCustomRpc,
  serviceCustomToken: ServiceCustomToken,
  serviceDApp: ServiceDApp,
  serviceDappSide: ServiceDappSide,
  serviceDBBackup: ServiceDBBackup,
  serviceDefi: ServiceDefi,
  serviceDemo: ServiceDemo,
  serviceDevSetting: ServiceDevSetting,
  serviceDiscovery: ServiceDiscovery,
  serviceE2E: ServiceE2E,
  serviceExplorer: ServiceExplorer,
  serviceFiatCrypto: ServiceFiatCrypto,
  serviceFirmwareUpdate: ServiceFirmwareUpdate,
  serviceFreshAddress: ServiceFreshAddress,
  serviceGas: ServiceGas,
  serviceHardware: ServiceHardware,
  serviceHardwareUI: ServiceHardwareUI,
  serviceHistory: ServiceHistory,
  serviceHyperliquid: ServiceHyperliquid,
  serviceHyperliquidExchange: ServiceHyperliquidExchange,
  serviceHyperliquidSubscription: ServiceHyperliquidSubscription,
  serviceHyperliquidWallet: ServiceHyperliquidWallet,
  serviceWebviewPerp: ServiceWebviewPerp,
  serviceInternalSignAndVerify: ServiceInternalSignAndVerify,
  serviceIpTable: ServiceIpTable,
  serviceJournal: ServiceJournal,
  serviceLightning: ServiceLightning,
  serviceLyskaCardMnemonic: ServiceLyskaCardMnemonic,
  serviceMarket: ServiceMarket,
  serviceMarketV2: ServiceMarketV2,
  serviceMarketWS: ServiceMarketWS,
  serviceMasterPassword: ServiceMasterPassword,
  serviceNameResolver: ServiceNameResolver,
  serviceNetwork: ServiceNetwork,
  serviceNetworkDoctor: ServiceNetworkDoctor,
  serviceNFT: ServiceNFT,
  serviceNostr: ServiceNostr,
  serviceNotification: ServiceNotification,
  serviceOnboarding: ServiceOnboarding,
  servicePassword: ServicePassword,
  servicePromise: ServicePromise,
  serviceQrWallet: ServiceQrWallet,
  serviceReferralCode: ServiceReferralCode,
  serviceScanQRCode: ServiceScanQRCode,
  serviceSend: ServiceSend,
  serviceSetting: ServiceSetting,
  serviceSignature: ServiceSignature,
  serviceSignatureConfirm: ServiceSignatureConfirm,
  serviceSpotlight: ServiceSpotlight,
  serviceStaking: ServiceStaking,
  serviceSwap: ServiceSwap,
  serviceToken: ServiceToken,
  serviceTransaction: ServiceTransaction,
  serviceUniversalSearch: ServiceUniversalSearch,
  serviceV4Migration: ServiceV4Migration,
  serviceValidator: ServiceValidator,
  serviceVudad: ServiceVudad,
  serviceVudadCloudSync: ServiceVudadCloudSync,
  serviceVudadTransfer: ServiceVudadTransfer,
  serviceWalletConnect: ServiceWalletConnect,
  serviceWalletStatus: ServiceWalletStatus,
} satisfies Record<`service${string}`, new (options: ServiceOptions) => object>
