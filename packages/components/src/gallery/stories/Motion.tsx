import { useState } from 'react'
import { AnimatePresence } from '../../animation/AnimatePresence'
import { Button } from '../../button/Button'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'

export default function MotionStory() {
  const [isOpen, setIsOpen] = useState(true)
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
    </YStack>
  )
}
