import { Button } from '@components/index'
import { showNotificationPermissionsDialog } from '../showNotificationPermissionsDialog'

const NotificationPermissionsStory = () => (
  <Button onPress={() => showNotificationPermissionsDialog()}>Notification permissions</Button>
)

export default NotificationPermissionsStory
