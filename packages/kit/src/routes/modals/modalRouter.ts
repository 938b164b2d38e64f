import type { RootModalNavigatorConfig } from '@components/index'
import { addressBookPages } from '@kit/views/AddressBook/pages'
import { appUpdatePages } from '@kit/views/AppUpdate/pages'
import { approvalManagementPages } from '@kit/views/ApprovalManagement/pages'
import { assetDetailsPages } from '@kit/views/AssetDetails/pages'
import { assetListPages, siteTokenPages } from '@kit/views/AssetList/pages'
import { backUpWalletPages } from '@kit/views/BackUpWallet/pages'
import { bulkCopyAddressesPages } from '@kit/views/BulkCopyAddresses/pages'
import { cloudBackupPages, importBackupPages } from '@kit/views/CloudBackup/pages'
import { connectWalletPages } from '@kit/views/ConnectWallet/pages'
import { dappConnectionPages } from '@kit/views/DAppConnection/pages'
import { deviceManagementPages, firstDevicePages } from '@kit/views/DeviceManagement/pages'
import { discoveryModalPages } from '@kit/views/Discovery/pages'
import { dorvekPages } from '@kit/views/Dorvek/pages'
import { earnPages } from '@kit/views/Earn/pages'
import { fiatCryptoPages } from '@kit/views/FiatCrypto/pages'
import { firmwareUpdatePages } from '@kit/views/FirmwareUpdate/pages'
import { homePages } from '@kit/views/Home/pages'
import { lyskaCardPages } from '@kit/views/LyskaCard/pages'
import { manageAccountsPages } from '@kit/views/ManageAccounts/pages'
import { coinPage, marketModalPages } from '@kit/views/Market/pages'
import { networkDoctorPages } from '@kit/views/NetworkDoctor/pages'
import { notificationsPages } from '@kit/views/Notifications/pages'
import { perpModalPages } from '@kit/views/Perp/pages'
import { receivePages } from '@kit/views/Receive/pages'
import { referFriendsPages } from '@kit/views/ReferFriends/pages'
import { rewardCenterPages } from '@kit/views/RewardCenter/pages'
import { scanQrCodePages } from '@kit/views/ScanQrCode/pages'
import { selectNetworkPages, siteNetworkPages } from '@kit/views/SelectNetwork/pages'
import { selectTokenPages } from '@kit/views/SelectToken/pages'
import { sendPages } from '@kit/views/Send/pages'
import { settingPages } from '@kit/views/Setting/pages'
import { signAndVerifyPages } from '@kit/views/SignAndVerify/pages'
import { signatureConfirmPages } from '@kit/views/SignatureConfirm/pages'
import { stakingPages } from '@kit/views/Staking/pages'
import { swapModalPages } from '@kit/views/Swap/pages'
import { TestModalRouter } from '@kit/views/TestModal/pages'
import { universalSearchPages } from '@kit/views/UniversalSearch/pages'
import { v4MigrationPages } from '@kit/views/V4Migration/pages'
import { vudadPages } from '@kit/views/Vudad/pages'
import { walletAddressPages } from '@kit/views/WalletAddress/pages'
import { webViewPages } from '@kit/views/WebView/pages'
import { EModalAssetDetailRoutes, EModalRoutes, ETabEarnRoutes, ETabHomeRoutes } from '@shared/routes'
import { listPages } from '../pageTable'

/** The modal stacks. The main one holds the pages of several families. */
export const modalRouter: readonly RootModalNavigatorConfig<EModalRoutes>[] = [
  {
    name: EModalRoutes.MainModal,
    children: listPages({
      ...assetListPages,
      ...assetDetailsPages,
      ...rewardCenterPages,
      [EModalAssetDetailRoutes.MarketDetail]: coinPage,
      [ETabHomeRoutes.TabHomeUrlAccountPage]: homePages[ETabHomeRoutes.TabHomeUrlAccountPage],
    }),
  },
  { name: EModalRoutes.SettingModal, children: listPages(settingPages) },
  { name: EModalRoutes.AccountManagerStacks, children: listPages(manageAccountsPages) },
  { name: EModalRoutes.AddressBookModal, children: listPages(addressBookPages) },
  { name: EModalRoutes.ApprovalManagementModal, children: listPages(approvalManagementPages) },
  { name: EModalRoutes.AssetSelectorModal, children: listPages(selectTokenPages) },
  { name: EModalRoutes.ChainSelectorModal, children: listPages(selectNetworkPages) },
  { name: EModalRoutes.SendModal, children: listPages(sendPages) },
  { name: EModalRoutes.SwapModal, children: listPages(swapModalPages) },
  {
    name: EModalRoutes.StakingModal,
    children: listPages({
      ...stakingPages,
      [ETabEarnRoutes.EarnProtocolDetails]: earnPages[ETabEarnRoutes.EarnProtocolDetails],
    }),
  },
  { name: EModalRoutes.PerpModal, children: listPages(perpModalPages) },
  { name: EModalRoutes.MarketModal, children: listPages(marketModalPages) },
  { name: EModalRoutes.UniversalSearchModal, children: listPages(universalSearchPages) },
  { name: EModalRoutes.ReceiveModal, children: listPages(receivePages) },
  { name: EModalRoutes.FiatCryptoModal, children: listPages(fiatCryptoPages) },
  { name: EModalRoutes.ManualBackupModal, children: listPages(backUpWalletPages) },
  { name: EModalRoutes.CloudBackupModal, children: listPages(cloudBackupPages) },
  { name: EModalRoutes.DeviceManagementModal, children: listPages(deviceManagementPages) },
  { name: EModalRoutes.FirmwareUpdateModal, children: listPages(firmwareUpdatePages) },
  {
    name: EModalRoutes.OnboardingModal,
    children: listPages({
      ...firstDevicePages,
      ...connectWalletPages,
      ...importBackupPages,
      ...v4MigrationPages,
    }),
  },
  { name: EModalRoutes.LyskaCardModal, children: listPages(lyskaCardPages) },
  { name: EModalRoutes.DorvekModal, children: listPages(dorvekPages) },
  { name: EModalRoutes.VudadModal, children: listPages(vudadPages) },
  { name: EModalRoutes.ReferFriendsModal, children: listPages(referFriendsPages) },
  { name: EModalRoutes.WalletAddress, children: listPages(walletAddressPages) },
  { name: EModalRoutes.BulkCopyAddressesModal, children: listPages(bulkCopyAddressesPages) },
  { name: EModalRoutes.SignatureConfirmModal, children: listPages(signatureConfirmPages) },
  {
    name: EModalRoutes.DAppConnectionModal,
    children: listPages({ ...dappConnectionPages, ...siteNetworkPages, ...siteTokenPages }),
  },
  { name: EModalRoutes.ScanQrCodeModal, children: listPages(scanQrCodePages) },
  { name: EModalRoutes.NotificationsModal, children: listPages(notificationsPages) },
  { name: EModalRoutes.DiscoveryModal, children: listPages(discoveryModalPages) },
  { name: EModalRoutes.SignAndVerifyModal, children: listPages(signAndVerifyPages) },
  { name: EModalRoutes.AppUpdateModal, rewrite: 'update', children: listPages(appUpdatePages) },
  { name: EModalRoutes.WebViewModal, children: listPages(webViewPages) },
  { name: EModalRoutes.NetworkDoctorModal, children: listPages(networkDoctorPages) },
  { name: EModalRoutes.TestModal, children: TestModalRouter },
]
