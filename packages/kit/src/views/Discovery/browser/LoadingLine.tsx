import { useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'
import { Stack } from '@components/index'

const AnimatedStack = Animated.createAnimatedComponent(Stack)

/** Nobody knows how long a page takes: the line gets slower, and is gone when the page is there. */
export function LoadingLine() {
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const motion = { toValue: 1, duration: 10_000, easing: Easing.out(Easing.exp), useNativeDriver: false }
    const moving = Animated.timing(progress, motion)
    moving.start()
    return () => moving.stop()
  }, [progress])
  const width = progress.interpolate({ inputRange: [0, 1], outputRange: ['5%', '90%'] })
  return (
    <AnimatedStack
      aria-hidden
      position="absolute"
      left={0}
      bottom={-1}
      height={2}
      bg="$bgPrimary"
      style={{ width }}
      testID="browser-bar-loading"
    />
  )
}
