import './markBackground'
import { vaultFactory } from '@chains/vaultFactory'
import { simpleDb } from '../dbs/simple/simpleDb'
import type { SimpleDb } from '../dbs/simple/createSimpleDb'
import type { LocalDb } from '../dbs/local/createLocalDb'
import { localDb } from '../dbs/local/localDb'
import { ServiceAccount } from '../services/account/ServiceAccount'
import { ServiceAccountProfile } from '../services/account/ServiceAccountProfile'
import { ServiceAccountSelector } from '../services/account/ServiceAccountSelector'
import { ServiceAllNetwork } from '../services/account/ServiceAllNetwork'
import { ServiceApp } from '../services/app/ServiceApp'
import { ServiceAppCleanup } from '../services/onboarding/ServiceAppCleanup'
import { ServiceAppUpdate } from '../services/appUpdate/ServiceAppUpdate'
import { ServiceBatchCreateAccount } from '../services/account/ServiceBatchCreateAccount'
import { ServiceBootstrap } from '../services/bootstrap/ServiceBootstrap'
import { ServiceCustomRpc } from '../services/network/ServiceCustomRpc'
import { ServiceCustomToken } from '../services/token/ServiceCustomToken'
import { ServiceDefi } from '../services/token/ServiceDefi'
import { ServiceExplorer } from '../services/lookup/ServiceExplorer'
import { ServiceFreshAddress } from '../services/account/ServiceFreshAddress'
import { ServiceGas } from '../services/send/ServiceGas'
import { ServiceHistory } from '../services/history/ServiceHistory'
import { ServiceNameResolver } from '../services/lookup/ServiceNameResolver'
import { ServiceNetwork } from '../services/network/ServiceNetwork'
import { ServiceOnboarding } from '../services/onboarding/ServiceOnboarding'
import { ServicePassword } from '../services/password/ServicePassword'
import { ServicePromise } from '../services/promise/ServicePromise'
import { ServiceSend } from '../services/send/ServiceSend'
import { ServiceSetting } from '../services/setting/ServiceSetting'
import { ServiceSignature } from '../services/signature/ServiceSignature'
import { ServiceSignatureConfirm } from '../services/send/ServiceSignatureConfirm'
import { ServiceSpotlight } from '../services/app/ServiceSpotlight'
import { ServiceToken } from '../services/token/ServiceToken'
import { ServiceTransaction } from '../services/send/ServiceTransaction'
import { ServiceValidator } from '../services/lookup/ServiceValidator'
import { ServiceWalletStatus } from '../services/onboarding/ServiceWalletStatus'
import { BackgroundApiBase } from './BackgroundApiBase'
import { notBuilt } from './notBuilt'
import type { ServiceOptions } from './ServiceBase'

export type BackgroundStores = { simpleDb: SimpleDb; localDb: LocalDb }

/** Owns every service and both stores; services reach each other only through it. */
export class BackgroundApi extends BackgroundApiBase {
  readonly simpleDb: SimpleDb
  readonly localDb: LocalDb
  private readonly services = new Map<unknown, unknown>()

  constructor(stores: BackgroundStores = { simpleDb, localDb }) {
    super()
    this.simpleDb = stores.simpleDb
    this.localDb = stores.localDb
    vaultFactory.setBackgroundApi(this)
    this.localDb.setBackgroundApi(this)
    this.serviceBootstrap.init()
  }

  /** Each service is made when it is first reached. */
  private service<Service>(Class: new (options: ServiceOptions) => Service): Service {
    const known = this.services.get(Class) as Service | undefined
    if (known) return known
    const made = new Class({ backgroundApi: this })
    this.services.set(Class, made)
    return made
  }

  get serviceAccount() {
    return this.service(ServiceAccount)
  }

  get serviceAccountProfile() {
    return this.service(ServiceAccountProfile)
  }

  get serviceAccountSelector() {
    return this.service(ServiceAccountSelector)
  }

  get serviceAddressBook() {
    return notBuilt.serviceAddressBook
  }

  get serviceAllNetwork() {
    return this.service(ServiceAllNetwork)
  }

  get serviceApp() {
    return this.service(ServiceApp)
  }

  get serviceAppCleanup() {
    return this.service(ServiceAppCleanup)
  }

  get serviceApproval() {
    return notBuilt.serviceApproval
  }

  get serviceAppUpdate() {
    return this.service(ServiceAppUpdate)
  }

  get serviceBatchCreateAccount() {
    return this.service(ServiceBatchCreateAccount)
  }

  get serviceBootstrap() {
    return this.service(ServiceBootstrap)
  }

  get serviceCloudBackup() {
    return notBuilt.serviceCloudBackup
  }

  get serviceCloudBackupV2() {
    return notBuilt.serviceCloudBackupV2
  }

  get serviceContextMenu() {
    return notBuilt.serviceContextMenu
  }

  get serviceCustomRpc() {
    return this.service(ServiceCustomRpc)
  }

  get serviceCustomToken() {
    return this.service(ServiceCustomToken)
  }

  get serviceDApp() {
    return notBuilt.serviceDApp
  }

  get serviceDappSide() {
    return notBuilt.serviceDappSide
  }

  get serviceDBBackup() {
    return notBuilt.serviceDBBackup
  }

  get serviceDefi() {
    return this.service(ServiceDefi)
  }

  get serviceDemo() {
    return notBuilt.serviceDemo
  }

  get serviceDevSetting() {
    return notBuilt.serviceDevSetting
  }

  get serviceDiscovery() {
    return notBuilt.serviceDiscovery
  }

  get serviceE2E() {
    return notBuilt.serviceE2E
  }

  get serviceExplorer() {
    return this.service(ServiceExplorer)
  }

  get serviceFirmwareUpdate() {
    return notBuilt.serviceFirmwareUpdate
  }

  get serviceFreshAddress() {
    return this.service(ServiceFreshAddress)
  }

  get serviceGas() {
    return this.service(ServiceGas)
  }

  get serviceHardware() {
    return notBuilt.serviceHardware
  }

  get serviceHardwareUI() {
    return notBuilt.serviceHardwareUI
  }

  get serviceHistory() {
    return this.service(ServiceHistory)
  }

  get serviceHyperliquid() {
    return notBuilt.serviceHyperliquid
  }

  get serviceHyperliquidExchange() {
    return notBuilt.serviceHyperliquidExchange
  }

  get serviceHyperliquidSubscription() {
    return notBuilt.serviceHyperliquidSubscription
  }

  get serviceHyperliquidWallet() {
    return notBuilt.serviceHyperliquidWallet
  }

  get serviceInternalSignAndVerify() {
    return notBuilt.serviceInternalSignAndVerify
  }

  get serviceIpTable() {
    return notBuilt.serviceIpTable
  }

  get serviceLightning() {
    return notBuilt.serviceLightning
  }

  get serviceLyskaCardMnemonic() {
    return notBuilt.serviceLyskaCardMnemonic
  }

  get serviceMarket() {
    return notBuilt.serviceMarket
  }

  get serviceMarketV2() {
    return notBuilt.serviceMarketV2
  }

  get serviceMarketWS() {
    return notBuilt.serviceMarketWS
  }

  get serviceMasterPassword() {
    return notBuilt.serviceMasterPassword
  }

  get serviceNameResolver() {
    return this.service(ServiceNameResolver)
  }

  get serviceNetwork() {
    return this.service(ServiceNetwork)
  }

  get serviceNetworkDoctor() {
    return notBuilt.serviceNetworkDoctor
  }

  get serviceNFT() {
    return notBuilt.serviceNFT
  }

  get serviceNostr() {
    return notBuilt.serviceNostr
  }

  get serviceNotification() {
    return notBuilt.serviceNotification
  }

  get serviceOnboarding() {
    return this.service(ServiceOnboarding)
  }

  get servicePassword() {
    return this.service(ServicePassword)
  }

  get servicePromise() {
    return this.service(ServicePromise)
  }

  get serviceReferralCode() {
    return notBuilt.serviceReferralCode
  }

  get serviceScanQRCode() {
    return notBuilt.serviceScanQRCode
  }

  get serviceSend() {
    return this.service(ServiceSend)
  }

  get serviceSetting() {
    return this.service(ServiceSetting)
  }

  get serviceSignature() {
    return this.service(ServiceSignature)
  }

  get serviceSignatureConfirm() {
    return this.service(ServiceSignatureConfirm)
  }

  get serviceSpotlight() {
    return this.service(ServiceSpotlight)
  }

  get serviceStaking() {
    return notBuilt.serviceStaking
  }

  get serviceSwap() {
    return notBuilt.serviceSwap
  }

  get serviceToken() {
    return this.service(ServiceToken)
  }

  get serviceTransaction() {
    return this.service(ServiceTransaction)
  }

  get serviceUniversalSearch() {
    return notBuilt.serviceUniversalSearch
  }

  get serviceV4Migration() {
    return notBuilt.serviceV4Migration
  }

  get serviceValidator() {
    return this.service(ServiceValidator)
  }

  get serviceVudad() {
    return notBuilt.serviceVudad
  }

  get serviceVudadCloudSync() {
    return notBuilt.serviceVudadCloudSync
  }

  get serviceVudadTransfer() {
    return notBuilt.serviceVudadTransfer
  }

  get serviceWalletConnect() {
    return notBuilt.serviceWalletConnect
  }

  get serviceWalletStatus() {
    return this.service(ServiceWalletStatus)
  }

  get serviceWebviewPerp() {
    return notBuilt.serviceWebviewPerp
  }
}
