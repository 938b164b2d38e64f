/*
 * Offers a row of buttons, each of which raises another kind of toast when pressed. The toasts are
 * called up through functions on `Toast`, so this page keeps no state and renders no toast itself.
 * The loading toast is given its duration, while the custom one is closed through the handle it
 * returns.
 */
import { Button } from '../../button/Button'
import { SizableText } from '../../primitives/SizableText'
import { XStack } from '../../primitives/stacks'
import { Toast } from '../../toast/Toast'
import { Layout } from '../Layout'

/**
 * Made once at load and passed to the error toast as its `actions`.
 */
const retry = (
  <Button size="small" variant="primary">
    Try again
  </Button>
)

function Demo() {
  return (
    <XStack gap="$2.5" flexWrap="wrap">
      <Button onPress={() => Toast.success({ title: 'Transaction submitted' })}>Success</Button>
      <Button
        onPress={() =>
          Toast.error({
            title: 'Couldn’t load your balance',
            message: 'Check your connection.',
            actions: retry,
          })
        }
      >
        Error
      </Button>
      <Button onPress={() => Toast.message({ title: 'Switched to Ethereum' })}>Message</Button>
      <Button onPress={() => Toast.loading({ title: 'Connecting to your device', duration: 3000 })}>
        Loading
      </Button>
      <Button
        onPress={() => {
          // `show` takes any element as content and returns a handle. This one is closed by a
          // timer after 3 seconds; `void` drops whatever `close` returns.
          const toast = Toast.show({ children: <SizableText>Anything can stand here</SizableText> })
          setTimeout(() => void toast.close(), 3000)
        }}
      >
        Custom
      </Button>
    </XStack>
  )
}

const ToastsStory = () => (
  <Layout
    componentName="Toasts"
    getFilePath={() => 'packages/components/src/gallery/stories/Toasts.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default ToastsStory
