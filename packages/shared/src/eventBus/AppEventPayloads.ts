import type { CloudDriveUser } from '@platform/ports/cloudDrive'
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { HardwareErrorDialogType } from '@shared/errors/hardwareErrorDialogTypes'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { PlainError } from '@shared/errors/PlainError'
import type { DBAccount } from '@shared/types/dbAccount'
import type { EEnterWay } from '@shared/enums/enterWay'
import type { EHardwareUiStateAction } from '@shared/enums/hardwareUiStateAction'
import type { FeeDoubt } from '@shared/types/feeDoubt'
import type { MarketStreamMessage } from '@shared/types/marketStream'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { TransferData } from '@shared/types/transferData'
import type { Ur } from '@shared/ur/Ur'
import type { EAppEventBusNames as Name } from './EAppEventBusNames'
import type { EFinalizeWalletSetupSteps } from './EFinalizeWalletSetupSteps'
import type { ELogUploadStage } from './ELogUploadStage'
import type { HyperliquidDataUpdate } from './HyperliquidDataUpdate'
import type { SwapQuoteEvent } from './SwapQuoteEvent'

/** A question: whoever listens settles the waiting promise of this id. */
type Question = { promiseId: number }

export type AppEventPayloads = {
  // Wallets and accounts
  [Name.WalletUpdate]: undefined
  [Name.WalletClear]: undefined
  [Name.AccountUpdate]: undefined
  [Name.AccountRemove]: undefined
  /** What is shown of an account should be loaded again. */
  [Name.AccountDataUpdate]: undefined
  [Name.AddDBAccountsToWallet]: { walletId: string; accounts: DBAccount[] }
  [Name.AddressBookUpdate]: undefined
  /** Done when `progressCurrent` equals `progressTotal`. */
  [Name.BatchCreateAccount]: {
    totalCount: number
    createdCount: number
    progressTotal: number
    progressCurrent: number
    networkId?: string
    deriveType?: string
    error?: PlainError
  }
  [Name.FinalizeWalletSetupStep]: { step: EFinalizeWalletSetupSteps }
  /** The answer is true when the wallet is backed up or needs no backup; else it is a rejection. */
  [Name.CheckWalletBackupStatus]: Question & { walletId: string }
  /** The answer is true once the address exists, and false when the user declines. */
  [Name.CreateAddressByDialog]: Question & {
    networkId: string
    indexedAccountId: string
    deriveType: string
    /** It can be created without asking. */
    autoCreateAddress: boolean
  }

  // Choosing accounts and networks
  [Name.AccountSelectorSelectedAccountUpdate]: {
    sceneName: EAccountSelectorSceneName
    sceneUrl?: string
    num: number
    selectedAccount: SelectedAccount
  }
  [Name.ConfirmAccountSelected]: undefined
  /** A watch-only account has no address on this network. */
  [Name.ShowSwitchAccountSelector]: { networkId: string }
  /** Also after one was changed or deleted. */
  [Name.AddedCustomNetwork]: undefined
  [Name.NetworkDeriveTypeChanged]: undefined

  // Home, history and sending
  [Name.RefreshHistoryList]: undefined
  [Name.HistoryTxStatusChanged]: undefined
  [Name.ClearLocalHistoryPendingTxs]: undefined
  /** The recipient looks wrong. An answer lets the send go on, a rejection stops it. */
  [Name.CheckAddressBeforeSending]: Question & { type: 'scam' | 'contract' }
  /** The fee is very high. The answer is true when the user accepts it; else it is a rejection. */
  [Name.doubleConfirmTxFeeInfo]: Question & { doubt: FeeDoubt }

  // Dapps and browser
  [Name.DAppConnectUpdate]: undefined
  [Name.DAppNetworkUpdate]: {
    networkId: string
    sceneName: EAccountSelectorSceneName
    /** The site's origin. */
    sceneUrl: string
    num: number
  }
  /** Its name is there for the user where the site in front has changed it. */
  [Name.OnSwitchDAppNetwork]: { state: 'switching' | 'switched'; newNetwork?: string }
  [Name.SyncDappAccountToHomeAccount]: { selectedAccount: SelectedAccount }
  [Name.BtcFreshAddressConnectDappRejected]: undefined
  [Name.WalletConnectOpenModal]: { uri: string }
  [Name.WalletConnectCloseModal]: undefined
  [Name.RefreshBookmarkList]: undefined
  /** An open browser lets go of its tabs: it would write them back. */
  [Name.BrowserRecordsClear]: undefined
  /** Mounts the hidden page, or replaces it by a fresh one. */
  [Name.LoadWebEmbedWebView]: undefined

  // Market, swap and perpetuals
  [Name.MarketHomePageEnter]: { from: EEnterWay }
  [Name.RefreshMarketWatchList]: undefined
  /** Of a token that somebody follows, beginning with its newest trades so far. None comes twice. */
  [Name.MarketStreamUpdate]: MarketStreamMessage
  [Name.SwapQuoteEvent]: SwapQuoteEvent
  /** `enableFilled`: the user came back for it, so the form is to be filled in again. */
  [Name.SwapApprovingSuccess]: { approvedSwapInfo: SwapApprovingTransaction; enableFilled: boolean }
  /** The old approval is taken back, so the new one can follow. */
  [Name.SwapSpeedApprovingReset]: { approvedSwapInfo: SwapApprovingTransaction }
  [Name.HyperliquidDataUpdate]: HyperliquidDataUpdate

  // Hardware devices
  /** What is stored of a device's state has changed. */
  [Name.HardwareFeaturesUpdate]: { deviceId: string }
  /** A message to an air-gap device. Its answer is the question's. */
  [Name.ExchangeAirGapUR]: Question & { ur: Ur }
  [Name.RequestHardwareUIDialog]: {
    uiRequestType:
      | EHardwareUiStateAction.BLUETOOTH_PERMISSION
      | EHardwareUiStateAction.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE
      | EHardwareUiStateAction.WEB_DEVICE_PROMPT_ACCESS_PERMISSION
  }
  [Name.ShowHardwareErrorDialog]: {
    errorType: HardwareErrorDialogType
    errorCode: number | string
    errorMessage: string
    payload?: HardwareErrorPayload
  }
  [Name.ShowFirmwareUpdateForce]: { connectId?: string }
  [Name.ShowFirmwareUpdateFromBootloaderMode]: { connectId?: string; existsFirmware?: boolean }

  // Membership and transfer
  [Name.VudadLoginInvalidToken]: undefined
  [Name.VudadMasterPasswordInvalid]: undefined
  [Name.VudadLockReplaced]: undefined
  [Name.VudadTransferDataReceived]: { data: TransferData }
  [Name.VudadTransferForceExit]: { title: string; description: string }
  /** Signs in at the simulated drive. The answer is the account, or nothing when the user leaves. */
  [Name.ChooseTestDriveAccount]: Question & { accounts: CloudDriveUser[] }

  // The app itself
  [Name.UnlockApp]: undefined
  /** Asks for a new check whether the network can be reached. */
  [Name.RefreshNetInfo]: undefined
  [Name.ShowToast]: {
    method: 'success' | 'error' | 'message' | 'loading'
    title: string
    message?: string
    /** Toasts of one id don't pile up. */
    toastId?: string
    errorCode?: number | string
    requestId?: string
    diagnosticText?: string
    /** Milliseconds. */
    duration?: number
  }
  [Name.ShowSystemDiskFullWarning]: undefined
  [Name.ClientLogUploadProgress]: { stage: ELogUploadStage; progressPercent: number }
  /** The server's text, parsed but not yet checked. */
  [Name.ShowNotificationPageNavigation]: { payload: unknown; accountId?: string }
  [Name.ShowNotificationViewDialog]: { payload: unknown; accountId?: string }
  /** True hides the bar, false shows it. */
  [Name.HideTabBar]: boolean
}
