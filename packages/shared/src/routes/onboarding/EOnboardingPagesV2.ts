/*
 * Names the pages of the newer onboarding and types what each needs to open: nothing for most of
 * the choices, a device and its channel for the check, or the detected networks for an import. It
 * shares its param types for external wallets, recovery phrases and finishing the setup with the
 * older pages. Private key input travels as a `SecretHandle`, since route params stay in the
 * navigation state for as long as the page does.
 */
import type { EConnectDeviceChannel } from '@shared/enums/connectDeviceChannel'
import type { AnimatedCode } from '@shared/types/qrCode'
import type { SearchDevice } from '@shared/types/searchDevice'
import type { SecretHandle } from '../pageSecrets'
import type { ConnectWalletParams } from './EOnboardingPages'
import type { EOnboardingV2ImportPhraseOrPrivateKeyTab } from './EOnboardingV2ImportPhraseOrPrivateKeyTab'
import type { FinalizeWalletSetupParams } from './FinalizeWalletSetupParams'
import type { RecoveryPhraseParams } from './RecoveryPhraseParams'

/** The pages by which a wallet is added. */
export enum EOnboardingPagesV2 {
  GetStarted = 'GetStarted',
  AddExistingWallet = 'AddExistingWallet',
  CreateOrImportWallet = 'CreateOrImportWallet',
  FinalizeWalletSetup = 'FinalizeWalletSetup',
  PickYourDevice = 'PickYourDevice',
  ConnectYourDevice = 'ConnectYourDevice',
  ConnectQRCode = 'ConnectQRCode',
  CheckAndUpdate = 'CheckAndUpdate',
  ImportPhraseOrPrivateKey = 'ImportPhraseOrPrivateKey',
  ImportWatchedAccount = 'ImportWatchedAccount',
  BackupWalletReminder = 'BackupWalletReminder',
  ShowRecoveryPhrase = 'ShowRecoveryPhrase',
  VerifyRecoveryPhrase = 'VerifyRecoveryPhrase',
  SelectPrivateKeyNetwork = 'SelectPrivateKeyNetwork',
  ICloudBackup = 'ICloudBackup',
  ICloudBackupDetails = 'ICloudBackupDetails',
  ConnectWalletSelectNetworks = 'ConnectWalletSelectNetworks',
  ConnectExternalWallet = 'ConnectExternalWallet',
  ImportDorvek = 'ImportDorvek',
}

/** The networks on which the input can be used, by chain implementation. */
export type DetectedNetworks = { impl: string; networks: { networkId: string; name: string }[] }[]

/**
 * `importType` decides which field exists. `{ importType: 'address', input }` is accepted, while
 * `'privateKey'` with a plain `input` doesn't compile and needs `inputHandle`. Check `importType`
 * before reading either, and keep a new kind of secret on the handle side.
 */
export type SelectPrivateKeyNetworkParams = { detectedNetworks: DetectedNetworks } & (
  | { importType: 'privateKey'; inputHandle: SecretHandle }
  | { importType: 'address' | 'publicKey'; input: string }
)

export type OnboardingPagesV2ParamList = {
  [EOnboardingPagesV2.GetStarted]: { fromExt?: boolean } | undefined
  [EOnboardingPagesV2.AddExistingWallet]: undefined
  [EOnboardingPagesV2.CreateOrImportWallet]: undefined
  [EOnboardingPagesV2.FinalizeWalletSetup]: FinalizeWalletSetupParams
  [EOnboardingPagesV2.PickYourDevice]: undefined
  /**
   * The page of the same name in `EOnboardingPages` takes no params. Here they may be left out,
   * but once given they must include the list.
   */
  [EOnboardingPagesV2.ConnectYourDevice]: { deviceTypes: string[] } | undefined
  /** With the keys that a device has shown already, its wallet is made at once. */
  [EOnboardingPagesV2.ConnectQRCode]: { scanned?: AnimatedCode['fullUr'] } | undefined
  /**
   * There is no `undefined` in this type, so the page can't be opened before a device has been
   * found and its channel is known.
   */
  [EOnboardingPagesV2.CheckAndUpdate]: {
    deviceData: { device: SearchDevice }
    channel: EConnectDeviceChannel
  }
  [EOnboardingPagesV2.ImportPhraseOrPrivateKey]:
    | { defaultTab?: EOnboardingV2ImportPhraseOrPrivateKeyTab }
    | undefined
  [EOnboardingPagesV2.ImportWatchedAccount]: undefined
  /**
   * As in the older stack, the three phrase pages share one param type and can pass it along
   * unchanged.
   */
  [EOnboardingPagesV2.BackupWalletReminder]: RecoveryPhraseParams
  [EOnboardingPagesV2.ShowRecoveryPhrase]: RecoveryPhraseParams
  [EOnboardingPagesV2.VerifyRecoveryPhrase]: RecoveryPhraseParams
  [EOnboardingPagesV2.SelectPrivateKeyNetwork]: SelectPrivateKeyNetworkParams
  [EOnboardingPagesV2.ICloudBackup]: undefined
  /** `dataTime` is the drive's own. */
  [EOnboardingPagesV2.ICloudBackupDetails]: { recordID: string; dataTime?: number }
  [EOnboardingPagesV2.ConnectWalletSelectNetworks]: undefined
  [EOnboardingPagesV2.ConnectExternalWallet]: ConnectWalletParams
  [EOnboardingPagesV2.ImportDorvek]: undefined
}
