import { useEffect, useRef, useState } from 'react'
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native'

/** Scrolled by less than this, a strip still looks as if it began at its edge. */
const LEFT_GRADIENT_THRESHOLD = 2
/** The chip is drawn after the answer that chooses it. */
const drawingMs = 100

type Place = { x: number; width: number }

/** Says at which edges a strip of networks goes on, and brings one of them into sight. */
export function useNetworkFilterScroll() {
  const scrollViewRef = useRef<ScrollView>(null)
  const strip = useRef({ x: 0, width: 0, contentWidth: 0 })
  const items = useRef(new Map<string, Place>())
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const [shouldShowLeftGradient, setLeft] = useState(false)
  const [shouldShowRightGradient, setRight] = useState(false)
  useEffect(() => () => clearTimeout(timer.current), [])

  const measure = (change: Partial<typeof strip.current>) => {
    const { x, width, contentWidth } = Object.assign(strip.current, change)
    setLeft(x > LEFT_GRADIENT_THRESHOLD)
    setRight(width > 0 && x + width < contentWidth - LEFT_GRADIENT_THRESHOLD)
  }
  return {
    scrollViewRef,
    shouldShowLeftGradient,
    shouldShowRightGradient,
    handleLayout: ({ nativeEvent }: LayoutChangeEvent) => measure({ width: nativeEvent.layout.width }),
    handleContentSizeChange: (contentWidth: number) => measure({ contentWidth }),
    handleItemLayout: (networkId: string, { nativeEvent }: LayoutChangeEvent) => {
      items.current.set(networkId, nativeEvent.layout)
    },
    handleScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      measure({ x: nativeEvent.contentOffset.x }),
    scrollToNetwork: (networkId: string) => {
      clearTimeout(timer.current)
      timer.current = setTimeout(() => {
        const item = items.current.get(networkId)
        if (item) scrollViewRef.current?.scrollTo({ x: item.x - (strip.current.width - item.width) / 2 })
      }, drawingMs)
    },
  }
}
