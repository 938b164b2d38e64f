import { Button } from '@components/index'
import { showNotificationPermissionsDialog } from '../showNotificationPermissionsDialog'
import { Layout } from '@components/gallery/Layout'

const Demo = () => (
  <Button onPress={() => showNotificationPermissionsDialog()}>Notification permissions</Button>
)

const NotificationPermissionsStory = () => (
  <Layout
    componentName="NotificationPermissions"
    getFilePath={() => 'packages/kit/src/gallery/stories/NotificationPermissions.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default NotificationPermissionsStory
