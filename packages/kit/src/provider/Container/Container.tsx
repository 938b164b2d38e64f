import { useDeferredValue } from 'react'
import { WalletBackupPreCheckContainer } from '@kit/components/WalletBackup'
import { NavigationContainer } from '@kit/routes/NavigationContainer'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { VudadLoginContainerLazy } from '@kit/views/Vudad/login/VudadLoginContainerLazy'
import { AppStateLockContainer } from '../lock/AppStateLockContainer'
import { AirGapQrcodeDialogContainer } from './airGap/AirGapQrcodeDialogContainer'
import { Bootstrap } from './Bootstrap'
import { BrowserTabsContainer } from './BrowserTabsContainer'
import { CloudBackupContainer } from './CloudBackupContainer'
import { CreateAddressContainer } from './CreateAddressContainer'
import { DialogLoadingContainer } from './DialogLoadingContainer'
import { DiskFullWarningDialogContainer } from './DiskFullWarningDialogContainer'
import { ErrorToastContainer } from './ErrorToastContainer'
import { FirmwareUpdateReminders } from './FirmwareUpdateReminders'
import { FreshAddressNotices } from './FreshAddressNotices'
import { FullWindowOverlayContainer } from './FullWindowOverlayContainer'
import { GlobalErrorHandlerContainer } from './GlobalErrorHandlerContainer'
import { HardwareDialogsContainer } from './hardware/HardwareDialogsContainer'
import { HardwareServiceProvider } from './hardware/HardwareServiceProvider'
import { HardwareUiStateContainer } from './hardware/HardwareUiStateContainer'
import { InAppNotification } from './inAppNotification/InAppNotification'
import { NetworkReachabilityTracker } from './NetworkReachabilityTracker'
import { NotificationHandlerContainer } from './notifications/NotificationHandlerContainer'
import { StateActiveContainer } from './notifications/StateActiveContainer'
import { PageTrackerContainer } from './PageTrackerContainer'
import { PerpOffer } from './PerpOffer'
import { PrevCheckBeforeSendingContainer } from './PrevCheckBeforeSendingContainer'
import { UpdatedAppContainer } from './UpdatedAppContainer'
import { VerifyTxContainer } from './VerifyTxContainer'
import { WalletConnectModalContainer } from './WalletConnectModalContainer'
import { WebViewWebEmbedProvider } from './WebViewWebEmbedProvider'

/** They show something only when they are asked to, so the first screen needn't wait for them. */
const Attendants = () =>
  useDeferredValue(true, false) && (
    <>
      <InAppNotification />
      <PrevCheckBeforeSendingContainer />
      <VerifyTxContainer />
      <WalletBackupPreCheckContainer />
      <CreateAddressContainer />
      <HardwareServiceProvider />
      <HardwareUiStateContainer />
      <HardwareDialogsContainer />
      <FirmwareUpdateReminders />
      <FreshAddressNotices />
      <AirGapQrcodeDialogContainer />
      <DialogLoadingContainer />
      <DiskFullWarningDialogContainer />
      <UpdatedAppContainer />
      <CloudBackupContainer />
      <PerpOffer />
      <WalletConnectModalContainer />
      <VudadLoginContainerLazy />
      <WebViewWebEmbedProvider />
    </>
  )

/** The pages with what lies over them, and what works beside them for as long as the app runs. */
export const Container = () => (
  <AppStateLockContainer>
    <NavigationContainer>
      <FullWindowOverlayContainer />
      <JotaiContextRootProviders />
      <Bootstrap />
      <BrowserTabsContainer />
      <NetworkReachabilityTracker />
      <NotificationHandlerContainer />
      <StateActiveContainer />
      <PageTrackerContainer />
      <GlobalErrorHandlerContainer />
      <ErrorToastContainer />
      <Attendants />
    </NavigationContainer>
  </AppStateLockContainer>
)
