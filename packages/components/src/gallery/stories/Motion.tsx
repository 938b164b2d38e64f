/*
 * Demonstrates two kinds of motion side by side: a card that animates as it enters and leaves, and
 * a round picture whose opacity pulses without end. The card is driven by React state through
 * `AnimatePresence`, while the pulse runs on a React Native `Animated` value that changes without
 * rendering the component again.
 */
import { useEffect, useState } from 'react'
import { Animated } from 'react-native'
import { AnimatePresence } from '../../animation/AnimatePresence'
import { Button } from '../../button/Button'
import { AnimatedImageView } from '../../image/Image'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { samplePicture } from '../samplePicture'
import { Layout } from '../Layout'

function Breathing() {
  // The lazy initialiser creates the value once, and state keeps that same object across renders.
  // A new value on each render would restart the effect below, which depends on it.
  const [opacity] = useState(() => new Animated.Value(0.3))
  useEffect(() => {
    const move = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 1200, useNativeDriver: false })
    // One cycle goes from 0.3 up to 1 and back, 1.2 seconds each way. It ends at the value it
    // began with, so the repeat shows no jump.
    const breath = Animated.loop(Animated.sequence([move(1), move(0.3)]))
    breath.start()
    // An endless loop does not finish by itself, so it has to be stopped on unmount.
    return () => breath.stop()
  }, [opacity])
  return (
    <AnimatedImageView src={samplePicture('#1f6f5c')} size="$12" borderRadius="$full" style={{ opacity }} />
  )
}

function Demo() {
  const [isOpen, setIsOpen] = useState(true)
  // Used for both entering and leaving, so the card fades in while rising 8px and goes back the
  // same way. `AnimatePresence` stays outside the condition: it must remain mounted when the card
  // is dropped in order to play the exit, and the fixed key identifies the card to it.
  const away = { opacity: 0, transform: 'translateY(8px)' }
  return (
    <YStack gap="$4" minHeight={120}>
      <Button alignSelf="flex-start" onPress={() => setIsOpen(!isOpen)}>
        {isOpen ? 'Hide' : 'Show'}
      </Button>
      <AnimatePresence>
        {isOpen && (
          <YStack
            key="card"
            testID="motion-card"
            animation="medium"
            enterStyle={away}
            exitStyle={away}
            p="$4"
            bg="$bg"
            borderRadius="$3"
            boxShadow="$floating"
          >
            <SizableText>Comes and goes softly</SizableText>
          </YStack>
        )}
      </AnimatePresence>
      <Breathing />
    </YStack>
  )
}

const MotionStory = () => (
  <Layout
    componentName="Motion"
    getFilePath={() => 'packages/components/src/gallery/stories/Motion.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default MotionStory
