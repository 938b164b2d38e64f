/*
 * Offers a button for each kind of haptic feedback, so that they can be felt and compared on a
 * device. Impact takes a strength, notification takes an outcome, and selection takes no argument.
 * Each press goes straight to Haptics; the page keeps no state and shows nothing in return.
 */
import { Button } from '../../button/Button'
import { YStack } from '../../primitives/stacks'
import { Haptics, ImpactFeedbackStyle, NotificationFeedbackType } from '../../system/Haptics'
import { Layout } from '../Layout'

/**
 * The calls are wrapped in arrow functions so that they run on a press; written bare, they would
 * fire while the page renders. Warning and Error share the destructive look, so only the label and
 * the feedback tell them apart. As no example needs state, the elements are given ready-made and
 * not as components.
 */
export default function HapticsGallery() {
  return (
    <Layout
      componentName="Haptics"
      getFilePath={() => 'packages/components/src/gallery/stories/Haptics.tsx'}
      description="Haptic feedback components"
      suggestions={['Use haptics to provide physical feedback']}
      boundaryConditions={['Only works on physical devices']}
      elements={[
        {
          title: 'Impact Feedback',
          element: (
            <YStack gap="$3">
              <Button onPress={() => Haptics.impact(ImpactFeedbackStyle.Light)}>Light Impact</Button>
              <Button onPress={() => Haptics.impact(ImpactFeedbackStyle.Medium)}>Medium Impact</Button>
              <Button onPress={() => Haptics.impact(ImpactFeedbackStyle.Heavy)}>Heavy Impact</Button>
            </YStack>
          ),
        },
        {
          title: 'Selection Feedback',
          element: <Button onPress={() => Haptics.selection()}>Selection Feedback</Button>,
        },
        {
          title: 'Notification Feedback',
          element: (
            <YStack gap="$3">
              <Button
                variant="primary"
                onPress={() => Haptics.notification(NotificationFeedbackType.Success)}
              >
                Success Notification
              </Button>
              <Button
                variant="destructive"
                onPress={() => Haptics.notification(NotificationFeedbackType.Warning)}
              >
                Warning Notification
              </Button>
              <Button
                variant="destructive"
                onPress={() => Haptics.notification(NotificationFeedbackType.Error)}
              >
                Error Notification
              </Button>
            </YStack>
          ),
        },
      ]}
    />
  )
}
