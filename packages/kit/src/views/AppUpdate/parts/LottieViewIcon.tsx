/*
 * Draws a small framed arrow in the colours of the given theme and plays its animation once, a
 * little after mounting.
 */
import { useEffect, useRef } from 'react'
import { LottieView, Stack, type LottieViewHandle, type ThemeName } from '@components/index'
import { arrowAnimations } from './arrowAnimation'

/** The page has come to its place by then. */
const startDelayMs = 550

/** Marks an update. It moves once. */
export function LottieViewIcon({ themeVariant }: { themeVariant: ThemeName }) {
  const animation = useRef<LottieViewHandle>(null)
  useEffect(() => {
    // Autoplay is off, so this call alone starts the arrow. The handle may be empty at that time,
    // hence the optional call.
    const timer = setTimeout(() => animation.current?.play(), startDelayMs)
    // Unmounting within the delay cancels the start.
    return () => clearTimeout(timer)
  }, [])
  return (
    <Stack
      alignSelf="flex-start"
      borderWidth={1}
      borderColor="$borderSubdued"
      borderRadius="$4"
      bg="$bgSubdued"
    >
      <LottieView
        ref={animation}
        source={themeVariant === 'light' ? arrowAnimations.light : arrowAnimations.dark}
        width={56}
        height={56}
        autoPlay={false}
        loop={false}
      />
    </Stack>
  )
}
