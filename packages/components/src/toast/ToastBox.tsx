import type { ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { useSwipeUp } from './useSwipeUp'

type ToastBoxProps = StackProps & { onSwipe: () => void; children: ReactNode }

const away = { opacity: 0, transform: 'translateY(-16px)' }

/** The frame of everything that shows for a moment above the app. It never takes the focus. */
export function ToastBox({ onSwipe, ...props }: ToastBoxProps) {
  const swipe = useSwipeUp(onSwipe)
  return (
    <Stack
      alignSelf="center"
      bg="$bg"
      px="$4"
      py="$3"
      borderRadius="$3"
      borderWidth={1}
      borderColor="$border"
      boxShadow="$floating"
      touchAction="none"
      animation="medium"
      enterStyle={away}
      exitStyle={away}
      {...swipe}
      {...props}
    />
  )
}
