/*
 * Offers a button for each cloud backup call that can be tried by hand, from asking whether backup
 * is supported, through login and the queries, to logout. The buttons are independent of each
 * other: the page keeps no state and enforces no order between them.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { DemoButton } from '../DemoButton'

/**
 * Each button wraps its call in an arrow function, so the method is called on this object and not
 * during rendering.
 */
const { serviceCloudBackupV2 } = backgroundApiProxy

/** Nothing here writes to the drive. */
const CloudBackupApiTests = () => (
  <YStack gap="$4">
    <DemoButton title="supportCloudBackup" run={() => serviceCloudBackupV2.supportCloudBackup()} />
    <DemoButton title="getBackupProviderInfo" run={() => serviceCloudBackupV2.getBackupProviderInfo()} />
    <DemoButton title="loginCloudIfNeed" run={() => serviceCloudBackupV2.loginCloudIfNeed()} />
    <DemoButton title="getCloudAccountInfo" run={() => serviceCloudBackupV2.getCloudAccountInfo()} />
    <DemoButton title="hasBackupPassword" run={() => serviceCloudBackupV2.hasBackupPassword()} />
    <DemoButton title="getAllBackups" run={() => serviceCloudBackupV2.getAllBackups()} />
    <DemoButton title="logoutCloud" run={() => serviceCloudBackupV2.logoutCloud()} />
  </YStack>
)

export default function CloudBackupGallery() {
  return (
    <Layout
      componentName="CloudBackupGallery"
      getFilePath={() => 'packages/kit/src/gallery/stories/CloudBackup.tsx'}
      elements={[{ title: 'iCloud Backup API Tests', element: CloudBackupApiTests }]}
    />
  )
}
