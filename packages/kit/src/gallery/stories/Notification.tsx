import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { Input, YStack } from '@components/index'
import { findCoinPicture } from '@kit/pictures/findPicture'
import { DemoButton } from '../DemoButton'

const { serviceNotification } = backgroundApiProxy

/** Of the one that was shown last. */
let notificationId: string | undefined

function Demo() {
  const [title, setTitle] = useState('Test notification')
  const show = async (params: { icon?: string; notificationId?: string } = {}) => {
    const shown = await serviceNotification.showNotification({
      title,
      description: `Sent at ${new Date().toLocaleTimeString()}`,
      ...params,
    })
    notificationId = shown.notificationId
    return shown
  }
  return (
    <YStack gap="$4">
      <DemoButton title="getPermission" run={() => serviceNotification.getPermission()} />
      <DemoButton title="requestPermission" run={() => serviceNotification.requestPermission()} />
      <Input aria-label="Title" placeholder="Title" value={title} onChange={setTitle} />
      <DemoButton title="Show" run={() => show()} />
      <DemoButton title="Show with a picture" run={() => show({ icon: findCoinPicture('ETH') })} />
      <DemoButton title="Replace the last one" run={() => show({ notificationId })} />
    </YStack>
  )
}

export default function NotificationGallery() {
  return (
    <Layout
      componentName="Notification"
      getFilePath={() => 'packages/kit/src/gallery/stories/Notification.tsx'}
      elements={[{ title: 'Default', element: Demo }]}
    />
  )
}
