/*
 * Offers a button that asks the platform to restart the app; the call sits inside the press
 * handler, so rendering the gallery does not trigger it.
 */
import { platform } from '@platform/index'
import { Button } from '../../button/Button'
import { Layout } from '../Layout'

export default function RestartGallery() {
  return (
    <Layout
      componentName="SecureQRToast"
      getFilePath={() => 'packages/components/src/gallery/stories/Restart.tsx'}
      elements={[
        {
          title: 'restartApp',
          element: <Button onPress={() => platform.appRestart.restart()}>restart app</Button>,
        },
      ]}
    />
  )
}
