/*
 * Demonstrates a one-time code field with six numeric digits, printing its value and completion
 * flag beneath it.
 */
import { useState } from 'react'
import { Button } from '../../button/Button'
import { OTPInput } from '../../input/OTPInput'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * The text and the flag are separate states. Typing updates `value`, and `onComplete` only ever
 * raises the flag. The reset button lowers the flag alone, so the digits entered stay in the
 * field.
 */
function SixDigits() {
  const [value, setValue] = useState('')
  const [isCompleted, setIsCompleted] = useState(false)
  return (
    <YStack gap="$3">
      <OTPInput
        numberOfDigits={6}
        type="numeric"
        value={value}
        onTextChange={setValue}
        onComplete={() => setIsCompleted(true)}
      />
      <SizableText>{`value: ${value}, isCompleted: ${isCompleted}`}</SizableText>
      <Button onPress={() => setIsCompleted(false)}>reset</Button>
    </YStack>
  )
}

export default function OTPInputGallery() {
  return (
    <Layout
      componentName="OTPInput"
      getFilePath={() => 'packages/components/src/gallery/stories/OTPInput.tsx'}
      description="OTP (One-Time Password) on iOS, Android, and Web."
      elements={[{ title: '6 numeric', element: SixDigits }]}
    />
  )
}
