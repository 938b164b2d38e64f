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
  return makeOnDemand({
    account: () => new AccountScope({ logFn }),
    accountSelector: () => new AccountSelectorScope({ logFn }),
    addressInput: () => new AddressInputScope({ logFn }),
    app: () => new AppScope({ logFn }),
    approval: () => new ApprovalScope({ logFn }),
    cloudBackup: () => new CloudBackupScope({ logFn }),
    cloudSync: () => new CloudSyncScope({ logFn }),
    demo: () => new DemoScope({ logFn }),
    dex: () => new DexScope({ logFn }),
    discovery: () => new DiscoveryScope({ logFn }),
    fiatCrypto: () => new FiatCryptoScope({ logFn }),
    hardware: () => new HardwareScope({ logFn }),
    ipTable: () => new IpTableScope({ logFn }),
    market: () => new MarketScope({ logFn }),
    networkDoctor: () => new NetworkDoctorScope({ logFn }),
    notification: () => new NotificationScope({ logFn }),
    onboarding: () => new OnboardingScope({ logFn }),
    perp: () => new PerpScope({ logFn }),
    vudad: () => new VudadScope({ logFn }),
    referral: () => new ReferralScope({ logFn }),
    reward: () => new RewardScope({ logFn }),
    scanQrCode: () => new ScanQrCodeScope({ logFn }),
    setting: () => new SettingScope({ logFn }),
    signatureRecord: () => new SignatureRecordScope({ logFn }),
    staking: () => new StakingScope({ logFn }),
    swap: () => new SwapScope({ logFn }),
    token: () => new TokenScope({ logFn }),
    transaction: () => new TransactionScope({ logFn }),
    ui: () => new UIScope({ logFn }),
    update: () => new UpdateScope({ logFn }),
    wallet: () => new WalletScope({ logFn }),
  })
}
