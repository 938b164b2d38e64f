import { NavigationContainer } from '@kit/routes/NavigationContainer'
import { AppStateLockContainer } from '../lock/AppStateLockContainer'
import { AppStateUpdater } from '../lock/AppStateUpdater'
import { PasswordPromptContainer } from '../lock/PasswordPromptContainer'
import { Bootstrap } from './Bootstrap'
import { CloudBackupContainer } from './CloudBackupContainer'
import { DiskFullWarningDialogContainer } from './DiskFullWarningDialogContainer'
import { ErrorToastContainer } from './ErrorToastContainer'
import { FullWindowOverlayContainer } from './FullWindowOverlayContainer'
import { NetworkReachabilityTracker } from './NetworkReachabilityTracker'
import { PageTrackerContainer } from './PageTrackerContainer'
import { PrevCheckBeforeSendingContainer } from './PrevCheckBeforeSendingContainer'
import { VerifyTxContainer } from './VerifyTxContainer'

/** The pages with what lies over them, and what works beside them for as long as the app runs. */
export const Container = () => (
  <AppStateLockContainer>
    <NavigationContainer>
      <FullWindowOverlayContainer />
      <Bootstrap />
      <AppStateUpdater />
      <NetworkReachabilityTracker />
      <PageTrackerContainer />
      <PasswordPromptContainer />
      <PrevCheckBeforeSendingContainer />
      <VerifyTxContainer />
      <ErrorToastContainer />
      <DiskFullWarningDialogContainer />
      <CloudBackupContainer />
    </NavigationContainer>
  </AppStateLockContainer>
)
