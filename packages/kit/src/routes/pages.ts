import { LazyLoadPage as page } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { onboardingPage } from '@kit/views/Onboardingv2/onboardingPage'

export const pages = {
  Home: {
    HomePageContainer: page(() => import('../views/Home/pages/HomePageContainer')),
    UrlAccountLanding: page(() => import('../views/Home/pages/UrlAccountLanding')),
    UrlAccountPageContainer: page(() => import('../views/Home/pages/UrlAccountPageContainer')),
  },
  AssetList: {
    TokenListWithProvider: page(() => import('../views/AssetList/pages/TokenListWithProvider')),
    TokenManagerModalContainer: page(() => import('../views/AssetList/pages/TokenManagerModalContainer')),
    AddCustomTokenModalWithMirror: page(
      () => import('../views/AssetList/pages/AddCustomTokenModalWithMirror'),
    ),
    RiskTokenManager: page(() => import('../views/AssetList/pages/RiskTokenManager')),
  },
  AssetDetails: {
    TokenDetailsModal: page(() => import('../views/AssetDetails/pages/TokenDetailsModal')),
    HistoryDetails: page(() => import('../views/AssetDetails/pages/HistoryDetails')),
  },
  AssetSelector: {
    TokenSelectorModal: page(() => import('../views/AssetSelector/pages/TokenSelectorModal')),
    AggregateTokenSelectorWithProvider: page(
      () => import('../views/AssetSelector/pages/AggregateTokenSelectorWithProvider'),
    ),
  },
  ChainSelector: {
    AccountChainSelectorPage: page(() => import('../views/ChainSelector/pages/AccountChainSelectorPage')),
    ChainSelectorPage: page(() => import('../views/ChainSelector/pages/ChainSelectorPage')),
    AddCustomNetwork: page(() => import('../views/ChainSelector/pages/AddCustomNetwork')),
    AllNetworksManagerPage: page(() => import('../views/ChainSelector/pages/AllNetworksManagerPage')),
  },
  WalletAddress: {
    WalletAddressPage: page(() => import('../views/WalletAddress/pages/WalletAddressPage')),
    DeriveTypesAddressPage: page(() => import('../views/WalletAddress/pages/DeriveTypesAddressPage')),
  },
  Receive: {
    ReceiveToken: page(() => import('../views/Receive/pages/ReceiveToken')),
    ReceiveSelector: page(() => import('../views/Receive/pages/ReceiveSelector')),
  },
  Send: {
    SendDataInputContainerWithProvider: page(
      () => import('../views/Send/pages/SendDataInputContainerWithProvider'),
    ),
    SendConfirmContainerWithProvider: page(
      () => import('../views/Send/pages/SendConfirmContainerWithProvider'),
    ),
    SendReplaceTxContainer: page(() => import('../views/Send/pages/SendReplaceTxContainer')),
  },
  SignatureConfirm: {
    TxConfirm: page(() => import('../views/SignatureConfirm/pages/TxConfirm')),
    MessageConfirm: page(() => import('../views/SignatureConfirm/pages/MessageConfirm')),
  },
  AccountManagerStacks: {
    AccountSelectorStack: page(() => import('../views/AccountManagerStacks/pages/AccountSelectorStack')),
    ExportPrivateKeys: page(() => import('../views/AccountManagerStacks/pages/ExportPrivateKeys')),
  },
  Onboarding: {
    ManualBackupSelectWalletPage: page(
      () => import('../views/Onboarding/pages/ManualBackupSelectWalletPage'),
    ),
    BeforeShowRecoveryPhrase: page(() => import('../views/Onboarding/pages/BeforeShowRecoveryPhrase')),
    RecoveryPhrase: page(() => import('../views/Onboarding/pages/RecoveryPhrase')),
    VerifyRecoveryPhrase: page(() => import('../views/Onboarding/pages/VerifyRecoveryPhrase')),
  },
  Onboardingv2: {
    GetStarted: onboardingPage(() => import('../views/Onboardingv2/pages/GetStarted')),
    AddExistingWallet: onboardingPage(() => import('../views/Onboardingv2/pages/AddExistingWallet')),
    CreateOrImportWallet: onboardingPage(() => import('../views/Onboardingv2/pages/CreateOrImportWallet')),
    FinalizeWalletSetup: onboardingPage(() => import('../views/Onboardingv2/pages/FinalizeWalletSetup')),
    ImportPhraseOrPrivateKey: onboardingPage(
      () => import('../views/Onboardingv2/pages/ImportPhraseOrPrivateKey'),
    ),
    ImportWatchedAccount: onboardingPage(() => import('../views/Onboardingv2/pages/ImportWatchedAccount')),
    BackupWalletReminder: onboardingPage(() => import('../views/Onboardingv2/pages/BackupWalletReminder')),
    ShowRecoveryPhrase: onboardingPage(() => import('../views/Onboardingv2/pages/ShowRecoveryPhrase')),
    VerifyRecoveryPhrase: onboardingPage(() => import('../views/Onboardingv2/pages/VerifyRecoveryPhrase')),
    SelectPrivateKeyNetwork: onboardingPage(
      () => import('../views/Onboardingv2/pages/SelectPrivateKeyNetwork'),
    ),
  },
  Setting: {
    SettingTab: page(() => import('../views/Setting/pages/SettingTab')),
    SettingListSubModal: page(() => import('../views/Setting/pages/SettingListSubModal')),
    SettingCurrencyModal: page(() => import('../views/Setting/pages/SettingCurrencyModal')),
    SettingClearAppCache: page(() => import('../views/Setting/pages/SettingClearAppCache')),
    SettingAppAutoLockModal: page(() => import('../views/Setting/pages/SettingAppAutoLockModal')),
    SettingProtectModal: page(() => import('../views/Setting/pages/SettingProtectModal')),
    SpendUTXO: page(() => import('../views/Setting/pages/SpendUTXO')),
    CustomRPC: page(() => import('../views/Setting/pages/CustomRPC')),
    SettingCustomNetwork: page(() => import('../views/Setting/pages/SettingCustomNetwork')),
  },
}
