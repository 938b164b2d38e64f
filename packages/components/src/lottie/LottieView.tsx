import type { AnimationItem } from 'lottie-web'
import { useEffect, useEffectEvent, useImperativeHandle, useRef, type Ref } from 'react'
import type { View } from 'react-native'
import { wantsLessMotion } from '../animation/wantsLessMotion'
import { hostElementOf } from '../overlay/hostElementOf'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

export type LottieViewHandle = { play: () => void; pause: () => void; reset: () => void }

export type LottieViewProps = Omit<StackProps, 'children' | 'ref'> & {
  /** The animation itself, or the address of its file. */
  source: object | string
  autoPlay?: boolean
  loop?: boolean
  onAnimationFinish?: () => void
  ref?: Ref<LottieViewHandle>
}

/** The player without expressions, so that a file can't bring code with it. */
const loadPlayer = () => import('lottie-web/build/player/lottie_light')

/** Plays a drawn animation. Users who want less motion see its last picture. */
export function LottieView(props: LottieViewProps) {
  const { source, autoPlay = true, loop = true, onAnimationFinish, ref, ...settings } = props
  const box = useRef<View>(null)
  const animation = useRef<AnimationItem>(undefined)
  const isPlaying = useRef(autoPlay)
  const tellFinish = useEffectEvent(() => onAnimationFinish?.())

  const play = () => {
    isPlaying.current = true
    const item = animation.current
    if (wantsLessMotion()) item?.goToAndStop(item.totalFrames - 1, true)
    else item?.play()
  }
  useImperativeHandle(ref, () => ({
    play,
    pause: () => {
      isPlaying.current = false
      animation.current?.pause()
    },
    reset: () => {
      isPlaying.current = false
      animation.current?.goToAndStop(0)
    },
  }))
  const playIfAsked = useEffectEvent(() => isPlaying.current && play())

  useEffect(() => {
    const container = hostElementOf(box)
    let isMounted = true
    const load = async () => {
      const { default: player } = await loadPlayer()
      if (!container || !isMounted) return
      const file = typeof source === 'string' ? { path: source } : { animationData: structuredClone(source) }
      animation.current = player.loadAnimation({ container, renderer: 'svg', loop, autoplay: false, ...file })
      animation.current.addEventListener('DOMLoaded', () => playIfAsked())
      animation.current.addEventListener('complete', () => tellFinish())
    }
    // Without the player its place stays empty.
    load().catch(() => undefined)
    return () => {
      isMounted = false
      animation.current?.destroy()
      animation.current = undefined
    }
  }, [source, loop])

  return <Stack ref={box} aria-hidden {...settings} />
}
