/*
 * Types the two-level navigation into modals: an outer name picks a modal stack, and an inner
 * `screen` with its `params` picks a page in it. The enum gives the outer names, and
 * `ModalParamList` ties each of them to the param list of its stack through
 * `NavigatorScreenParams`, so a page can be requested only under a stack whose list has it.
 * `MainModal` differs in that its list is put together here from several others. The imports are
 * types only and vanish at run time, so the enum can be loaded without loading the page families.
 */
import type { NavigatorScreenParams } from '@react-navigation/native'
import type { OnboardingPagesParamList } from '../onboarding/EOnboardingPages'
import type { ETabHomeRoutes, TabHomeParamList } from '../tabs/ETabHomeRoutes'
import type { AccountManagerStacksParamList } from './EAccountManagerStacksRoutes'
import type { AppUpdateParamList } from './EAppUpdateRoutes'
import type { AssetSelectorParamList } from './EAssetSelectorRoutes'
import type { ChainSelectorParamList } from './EChainSelectorPages'
import type { CloudBackupParamList } from './ECloudBackupRoutes'
import type { DAppConnectionParamList } from './EDAppConnectionModal'
import type { DiscoveryModalParamList } from './EDiscoveryModalRoutes'
import type { LyskaCardParamList } from './ELyskaCardRoutes'
import type { ManualBackupParamList } from './EManualBackupRoutes'
import type { ModalAddressBookParamList } from './EModalAddressBookRoutes'
import type { ModalApprovalManagementParamList } from './EModalApprovalManagementRoutes'
import type { ModalAssetDetailParamList } from './EModalAssetDetailRoutes'
import type { ModalAssetListParamList } from './EModalAssetListRoutes'
import type { ModalBulkCopyAddressesParamList } from './EModalBulkCopyAddressesRoutes'
import type { ModalDeviceManagementParamList } from './EModalDeviceManagementRoutes'
import type { ModalDorvekParamList } from './EModalDorvekRoutes'
import type { ModalFiatCryptoParamList } from './EModalFiatCryptoRoutes'
import type { ModalFirmwareUpdateParamList } from './EModalFirmwareUpdateRoutes'
import type { ModalMarketParamList } from './EModalMarketRoutes'
import type { ModalNetworkDoctorParamList } from './EModalNetworkDoctorPages'
import type { ModalNotificationsParamList } from './EModalNotificationsRoutes'
import type { ModalPerpParamList } from './EModalPerpRoutes'
import type { ModalReceiveParamList } from './EModalReceiveRoutes'
import type { ModalReferFriendsParamList } from './EModalReferFriendsRoutes'
import type { ModalRewardCenterParamList } from './EModalRewardCenterRoutes'
import type { ModalSendParamList } from './EModalSendRoutes'
import type { ModalSettingParamList } from './EModalSettingRoutes'
import type { ModalShortcutsParamList } from './EModalShortcutsRoutes'
import type { ModalSignAndVerifyParamList } from './EModalSignAndVerifyRoutes'
import type { ModalSignatureConfirmParamList } from './EModalSignatureConfirmRoutes'
import type { ModalStakingParamList } from './EModalStakingRoutes'
import type { ModalSwapParamList } from './EModalSwapRoutes'
import type { ModalWalletAddressParamList } from './EModalWalletAddressRoutes'
import type { ModalWebViewParamList } from './EModalWebViewRoutes'
import type { ScanQrCodeParamList } from './EScanQrCodeModalPages'
import type { TestModalParamList } from './ETestModalPages'
import type { UniversalSearchParamList } from './EUniversalSearchPages'
import type { VudadParamList } from './EVudadPages'

/** The modal stacks. */
export enum EModalRoutes {
  /**
   * These strings are the route names that React Navigation gets at run time. A screen must be
   * registered under the same member that callers navigate to, so use the member on both sides
   * rather than the text.
   */
  MainModal = 'MainModal',
  DiscoveryModal = 'DiscoveryModal',
  SettingModal = 'SettingModal',
  TestModal = 'TestModal',
  SwapModal = 'SwapModal',
  PerpModal = 'PerpModal',
  MarketModal = 'MarketModal',
  /**
   * This value and `WalletAddress` don't end in `Modal`, while pages such as `SettingProtectModal`
   * do. The ending therefore can't tell a stack from a page.
   */
  AccountManagerStacks = 'AccountManagerStacks',
  OnboardingModal = 'OnboardingModal',
  VudadModal = 'VudadModal',
  FirmwareUpdateModal = 'FirmwareUpdateModal',
  AssetSelectorModal = 'AssetSelectorModal',
  ChainSelectorModal = 'ChainSelectorModal',
  SendModal = 'SendModal',
  ReceiveModal = 'ReceiveModal',
  ScanQrCodeModal = 'ScanQrCodeModal',
  LyskaCardModal = 'LyskaCardModal',
  ManualBackupModal = 'ManualBackupModal',
  CloudBackupModal = 'CloudBackupModal',
  WebViewModal = 'WebViewModal',
  AddressBookModal = 'AddressBookModal',
  DAppConnectionModal = 'DAppConnectionModal',
  AppUpdateModal = 'AppUpdateModal',
  FiatCryptoModal = 'FiatCryptoModal',
  DorvekModal = 'DorvekModal',
  UniversalSearchModal = 'UniversalSearchModal',
  StakingModal = 'StakingModal',
  /**
   * The same text is also the value of a page in `EModalWalletAddressRoutes`. TypeScript keeps the
   * two enums apart, but a comparison of plain route names has to look at the nesting level as
   * well.
   */
  WalletAddress = 'WalletAddress',
  NotificationsModal = 'NotificationsModal',
  ShortcutsModal = 'ShortcutsModal',
  SignatureConfirmModal = 'SignatureConfirmModal',
  DeviceManagementModal = 'DeviceManagementModal',
  ReferFriendsModal = 'ReferFriendsModal',
  BulkCopyAddressesModal = 'BulkCopyAddressesModal',
  ApprovalManagementModal = 'ApprovalManagementModal',
  SignAndVerifyModal = 'SignAndVerifyModal',
  /**
   * A new stack needs a member here and an entry in `ModalParamList`. This enum compiles without
   * the entry; the gap shows up only where the new name is used as a key of the map.
   */
  NetworkDoctorModal = 'NetworkDoctorModal',
}

/** The stack that holds the pages of several families. */
type ModalMainParamList = ModalAssetListParamList &
  ModalAssetDetailParamList &
  ModalRewardCenterParamList &
  Pick<TabHomeParamList, ETabHomeRoutes.TabHomeUrlAccountPage>

/**
 * For example, `SettingModal` accepts `{ screen: EModalSettingRoutes.SettingListSubModal, params:
 * { title: 'x' } }`. The same `screen` under `SwapModal` is a type error, because the swap list
 * has no such key.
 */
export type ModalParamList = {
  /**
   * The list is an intersection, so a page name found in two of its parts would have to meet both
   * param types at once. Keep the names distinct across the parts.
   */
  [EModalRoutes.MainModal]: NavigatorScreenParams<ModalMainParamList>
  [EModalRoutes.DiscoveryModal]: NavigatorScreenParams<DiscoveryModalParamList>
  [EModalRoutes.SettingModal]: NavigatorScreenParams<ModalSettingParamList>
  [EModalRoutes.TestModal]: NavigatorScreenParams<TestModalParamList>
  /**
   * Apart from `SwapMainLand` and `SwapLazyMarketModal`, the pages of this stack require a
   * `storeName`, so a caller has to say which form it works for.
   */
  [EModalRoutes.SwapModal]: NavigatorScreenParams<ModalSwapParamList>
  [EModalRoutes.PerpModal]: NavigatorScreenParams<ModalPerpParamList>
  [EModalRoutes.MarketModal]: NavigatorScreenParams<ModalMarketParamList>
  [EModalRoutes.AccountManagerStacks]: NavigatorScreenParams<AccountManagerStacksParamList>
  /**
   * These are the pages of `EOnboardingPages`. Those of `EOnboardingPagesV2` have their own list
   * and can't be requested through this entry.
   */
  [EModalRoutes.OnboardingModal]: NavigatorScreenParams<OnboardingPagesParamList>
  /**
   * The two transfer pages take a `SecretHandle` instead of the secret text, which keeps that text
   * out of the navigation state.
   */
  [EModalRoutes.VudadModal]: NavigatorScreenParams<VudadParamList>
  [EModalRoutes.FirmwareUpdateModal]: NavigatorScreenParams<ModalFirmwareUpdateParamList>
  [EModalRoutes.AssetSelectorModal]: NavigatorScreenParams<AssetSelectorParamList>
  [EModalRoutes.ChainSelectorModal]: NavigatorScreenParams<ChainSelectorParamList>
  /**
   * This list also picks four pages of the signature stack, so `TxConfirm` is a valid `screen`
   * both here and under `SignatureConfirmModal`. The outer key decides in which stack it opens.
   */
  [EModalRoutes.SendModal]: NavigatorScreenParams<ModalSendParamList>
  [EModalRoutes.ReceiveModal]: NavigatorScreenParams<ModalReceiveParamList>
  /**
   * The only page here requires a `callback`, so it can't be opened from a plain link, which has
   * no way to carry a function.
   */
  [EModalRoutes.ScanQrCodeModal]: NavigatorScreenParams<ScanQrCodeParamList>
  [EModalRoutes.LyskaCardModal]: NavigatorScreenParams<LyskaCardParamList>
  [EModalRoutes.ManualBackupModal]: NavigatorScreenParams<ManualBackupParamList>
  [EModalRoutes.CloudBackupModal]: NavigatorScreenParams<CloudBackupParamList>
  [EModalRoutes.WebViewModal]: NavigatorScreenParams<ModalWebViewParamList>
  [EModalRoutes.AddressBookModal]: NavigatorScreenParams<ModalAddressBookParamList>
  [EModalRoutes.DAppConnectionModal]: NavigatorScreenParams<DAppConnectionParamList>
  [EModalRoutes.AppUpdateModal]: NavigatorScreenParams<AppUpdateParamList>
  [EModalRoutes.FiatCryptoModal]: NavigatorScreenParams<ModalFiatCryptoParamList>
  [EModalRoutes.DorvekModal]: NavigatorScreenParams<ModalDorvekParamList>
  [EModalRoutes.UniversalSearchModal]: NavigatorScreenParams<UniversalSearchParamList>
  [EModalRoutes.StakingModal]: NavigatorScreenParams<ModalStakingParamList>
  [EModalRoutes.WalletAddress]: NavigatorScreenParams<ModalWalletAddressParamList>
  [EModalRoutes.NotificationsModal]: NavigatorScreenParams<ModalNotificationsParamList>
  [EModalRoutes.ShortcutsModal]: NavigatorScreenParams<ModalShortcutsParamList>
  [EModalRoutes.SignatureConfirmModal]: NavigatorScreenParams<ModalSignatureConfirmParamList>
  [EModalRoutes.DeviceManagementModal]: NavigatorScreenParams<ModalDeviceManagementParamList>
  [EModalRoutes.ReferFriendsModal]: NavigatorScreenParams<ModalReferFriendsParamList>
  [EModalRoutes.BulkCopyAddressesModal]: NavigatorScreenParams<ModalBulkCopyAddressesParamList>
  [EModalRoutes.ApprovalManagementModal]: NavigatorScreenParams<ModalApprovalManagementParamList>
  [EModalRoutes.SignAndVerifyModal]: NavigatorScreenParams<ModalSignAndVerifyParamList>
  [EModalRoutes.NetworkDoctorModal]: NavigatorScreenParams<ModalNetworkDoctorParamList>
}
