/*
 * Gathers the app's page components in one map, grouped by area, from which the route tables pick
 * by group and key. Each entry wraps a dynamic import, so evaluating this map creates the wrappers
 * at once while the code of a page waits until its loader runs. The Onboardingv2 group goes
 * through onboardingPage; the other groups use LazyLoadPage directly, under the short name `page`.
 * Tables share entries freely: TokenSelectorModal serves the asset selector, send and receive
 * tables, so changing one entry here changes the page behind several routes.
 */
import { LazyLoadPage as page } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { onboardingPage } from '@kit/views/AddWallet/onboardingPage'

/**
 * The wrappers are created once, at module level, which keeps each component's identity stable;
 * React would remount a page whose component was made anew on every render. Keys repeat the file
 * names, but some groups are named unlike their view folders: AssetSelector loads from
 * SelectToken, ChainSelector from SelectNetwork, AccountManagerStacks from ManageAccounts,
 * Onboarding from BackUpWallet and Onboardingv2 from AddWallet. The import paths have to stay
 * literal strings, so that the bundler can find the modules and split them off. When a page file
 * moves, its path here must follow.
 */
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
    TokenSelectorModal: page(() => import('../views/SelectToken/pages/TokenSelectorModal')),
    AggregateTokenSelectorWithProvider: page(
      () => import('../views/SelectToken/pages/AggregateTokenSelectorWithProvider'),
    ),
  },
  ChainSelector: {
    AccountChainSelectorPage: page(() => import('../views/SelectNetwork/pages/AccountChainSelectorPage')),
    ChainSelectorPage: page(() => import('../views/SelectNetwork/pages/ChainSelectorPage')),
    AddCustomNetwork: page(() => import('../views/SelectNetwork/pages/AddCustomNetwork')),
    AllNetworksManagerPage: page(() => import('../views/SelectNetwork/pages/AllNetworksManagerPage')),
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
    AccountSelectorStack: page(() => import('../views/ManageAccounts/pages/AccountSelectorStack')),
    ExportPrivateKeys: page(() => import('../views/ManageAccounts/pages/ExportPrivateKeys')),
  },
  Onboarding: {
    ManualBackupSelectWalletPage: page(
      () => import('../views/BackUpWallet/pages/ManualBackupSelectWalletPage'),
    ),
    BeforeShowRecoveryPhrase: page(() => import('../views/BackUpWallet/pages/BeforeShowRecoveryPhrase')),
    RecoveryPhrase: page(() => import('../views/BackUpWallet/pages/RecoveryPhrase')),
    VerifyRecoveryPhrase: page(() => import('../views/BackUpWallet/pages/VerifyRecoveryPhrase')),
  },
  Onboardingv2: {
    GetStarted: onboardingPage(() => import('../views/AddWallet/pages/GetStarted')),
    AddExistingWallet: onboardingPage(() => import('../views/AddWallet/pages/AddExistingWallet')),
    CreateOrImportWallet: onboardingPage(() => import('../views/AddWallet/pages/CreateOrImportWallet')),
    FinalizeWalletSetup: onboardingPage(() => import('../views/AddWallet/pages/FinalizeWalletSetup')),
    ImportPhraseOrPrivateKey: onboardingPage(
      () => import('../views/AddWallet/pages/ImportPhraseOrPrivateKey'),
    ),
    ImportWatchedAccount: onboardingPage(() => import('../views/AddWallet/pages/ImportWatchedAccount')),
    BackupWalletReminder: onboardingPage(() => import('../views/AddWallet/pages/BackupWalletReminder')),
    ShowRecoveryPhrase: onboardingPage(() => import('../views/AddWallet/pages/ShowRecoveryPhrase')),
    VerifyRecoveryPhrase: onboardingPage(() => import('../views/AddWallet/pages/VerifyRecoveryPhrase')),
    SelectPrivateKeyNetwork: onboardingPage(() => import('../views/AddWallet/pages/SelectPrivateKeyNetwork')),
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
