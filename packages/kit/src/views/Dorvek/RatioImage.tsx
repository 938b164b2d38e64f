import { useState } from 'react'
import { Image, Stack, useMedia, type ImageSource } from '@components/index'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'

/** `ratio` is the width divided by the height. */
type RatioPicture = { source: ImageSource; ratio: number }

/** Fills the width that there is: `sm` on a phone, `base` on a wide window. */
export function RatioImage({ sm, base }: { sm: RatioPicture; base: RatioPicture }) {
  const [width, setWidth] = useState(0)
  const measure = useDebouncedCallback(setWidth, 100)
  const { source, ratio } = useMedia().md ? sm : base
  const height = Math.floor(width / ratio)
  return (
    <Stack width="100%" style={{ height }} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
      {width > 0 && <Image source={source} width="100%" height="100%" resizeMode="contain" />}
    </Stack>
  )
}
