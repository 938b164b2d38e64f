/*
 * Builds the one object through which the app logs, with a scope class behind each key and the
 * same logFn for all of them. No scope is constructed here: makeOnDemand gets the classes and a
 * function that supplies their options. The static imports still load every scope's module, so
 * only the making of instances can be put off. The type of the result is also that of
 * $defaultLogger on appSingletons, so a scope added to the table is known there at once.
 */
import { makeOnDemand } from '../helpers/makeOnDemand'
import type { LogFn } from './base/LogEntry'
import { AccountScope } from './scopes/AccountScope'
import { AccountSelectorScope } from './scopes/AccountSelectorScope'
import { AddressInputScope } from './scopes/AddressInputScope'
import { AppScope } from './scopes/AppScope'
import { ApprovalScope } from './scopes/ApprovalScope'
import { CloudBackupScope } from './scopes/CloudBackupScope'
import { CloudSyncScope } from './scopes/CloudSyncScope'
import { DemoScope } from './scopes/DemoScope'
import { DexScope } from './scopes/DexScope'
import { DiscoveryScope } from './scopes/DiscoveryScope'
import { FiatCryptoScope } from './scopes/FiatCryptoScope'
import { HardwareScope } from './scopes/HardwareScope'
import { IpTableScope } from './scopes/IpTableScope'
import { MarketScope } from './scopes/MarketScope'
import { NetworkDoctorScope } from './scopes/NetworkDoctorScope'
import { NotificationScope } from './scopes/NotificationScope'
import { OnboardingScope } from './scopes/OnboardingScope'
import { PerpScope } from './scopes/PerpScope'
import { ReferralScope } from './scopes/ReferralScope'
import { RewardScope } from './scopes/RewardScope'
import { ScanQrCodeScope } from './scopes/ScanQrCodeScope'
import { SettingScope } from './scopes/SettingScope'
import { SignatureRecordScope } from './scopes/SignatureRecordScope'
import { StakingScope } from './scopes/StakingScope'
import { SwapScope } from './scopes/SwapScope'
import { TokenScope } from './scopes/TokenScope'
import { TransactionScope } from './scopes/TransactionScope'
import { UIScope } from './scopes/UIScope'
import { UpdateScope } from './scopes/UpdateScope'
import { VudadScope } from './scopes/VudadScope'
import { WalletScope } from './scopes/WalletScope'

/** The tree that everyone logs through: area of the app, flow, thing worth recording. The start needs few of them. */
export function createDefaultLogger({ logFn }: { logFn: LogFn }) {
  // The keys are more than what callers write. buildDefaults in createLoggerConfig lists the tree
  // by them, and the saved settings keep their flags under them. After a renaming, a flag saved
  // under the old key no longer counts for the scope, which starts again with false.
  const scopes = {
    account: AccountScope,
    accountSelector: AccountSelectorScope,
    addressInput: AddressInputScope,
    app: AppScope,
    approval: ApprovalScope,
    cloudBackup: CloudBackupScope,
    cloudSync: CloudSyncScope,
    demo: DemoScope,
    dex: DexScope,
    discovery: DiscoveryScope,
    fiatCrypto: FiatCryptoScope,
    hardware: HardwareScope,
    ipTable: IpTableScope,
    market: MarketScope,
    networkDoctor: NetworkDoctorScope,
    notification: NotificationScope,
    onboarding: OnboardingScope,
    perp: PerpScope,
    vudad: VudadScope,
    referral: ReferralScope,
    reward: RewardScope,
    scanQrCode: ScanQrCodeScope,
    setting: SettingScope,
    signatureRecord: SignatureRecordScope,
    staking: StakingScope,
    swap: SwapScope,
    token: TokenScope,
    transaction: TransactionScope,
    ui: UIScope,
    update: UpdateScope,
    wallet: WalletScope,
  }
  // Each call of the function gives a new options object around the same logFn, so scopes share
  // the function but no object that one of them could change for the others.
  return makeOnDemand(scopes, () => ({ logFn }))
}
