/*
 * Shows a site's logo as a link and moves it with four endless browser animations: it rises,
 * turns, grows and fades a little. Each draws its own length and delay at random, so neither the
 * four nor neighbouring logos keep in step. One effect starts them together and cancels them
 * together; whoever wants less motion gets a still, tilted logo.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import type { View } from 'react-native'
import { Image, Stack, wantsLessMotion, type StackProps } from '@components/index'

/** The browser moves it by itself: no script runs meanwhile. */
function createInfiniteAnimation(
  element: HTMLElement,
  [property, from, to]: [property: 'opacity' | 'translate' | 'rotate' | 'scale', from: string, to: string],
  { duration, delay = 0, easing = 'ease-in-out' }: { duration: number; delay?: number; easing?: string },
): Animation {
  // One round waits, goes and returns. A delay of 600 and a duration of 3000 make 6600 ms, with
  // the turning points at about 0.09 and 0.55. As the wait is part of the keyframes, it recurs in
  // each round; the delay option of `animate` would apply just once.
  const total = delay + duration * 2
  return element.animate(
    [
      { [property]: from, offset: 0 },
      { [property]: from, offset: delay / total, easing },
      { [property]: to, offset: (delay + duration) / total, easing },
      { [property]: from, offset: 1 },
    ],
    { duration: total, iterations: Infinity },
  )
}

const getRandomInRange = (low: number, high: number): number => low + Math.random() * (high - low)
const getRandomDelay = (longestMs: number): number => getRandomInRange(0, longestMs)

type WelcomeItemProps = Omit<StackProps, 'children' | 'opacity' | 'borderRadius'> & {
  logo: string
  size: number
  borderRadius: number
  maxOpacity: number
  /** In degrees. */
  initialRotation: number
}

/** A site's logo, which floats a little. */
export const WelcomeItem = memo(function WelcomeItem(props: WelcomeItemProps) {
  const { logo, size, borderRadius, maxOpacity, initialRotation, ...settings } = props
  const box = useRef<View>(null)
  useLayoutEffect(() => {
    const element = box.current
    if (!(element instanceof HTMLElement)) return
    // Set before the check for less motion, so the tilt stays without animations too.
    element.style.rotate = `${initialRotation}deg`
    if (wantsLessMotion()) return
    const float = (move: Parameters<typeof createInfiniteAnimation>[1]) =>
      createInfiniteAnimation(element, move, {
        duration: getRandomInRange(2600, 4200),
        delay: getRandomDelay(600),
      })
    // Translate, rotate and scale are separate properties, so the moves add up; as three
    // animations of `transform` they would replace one another.
    const moves = [
      float(['translate', '0 0', `0 ${getRandomInRange(-10, -6)}px`]),
      float(['rotate', `${initialRotation}deg`, `${initialRotation + getRandomInRange(-6, 6)}deg`]),
      float(['scale', '1', String(getRandomInRange(1.03, 1.08))]),
      float(['opacity', String(maxOpacity), String(maxOpacity * 0.85)]),
    ]
    // A page that is left keeps its elements, and each return starts anew.
    return () => moves.forEach((move) => move.cancel())
  }, [initialRotation, maxOpacity])
  return (
    <Stack
      ref={box}
      role="link"
      width={size}
      height={size}
      borderRadius={borderRadius}
      boxShadow="0 12px 24px rgba(10, 20, 16, 0.2)"
      style={{ opacity: maxOpacity }}
      {...settings}
    >
      <Image src={logo} size={size} borderRadius={borderRadius} />
    </Stack>
  )
})
