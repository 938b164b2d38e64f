/*
 * Shows a message as an animated QR code and scrolls it into view once, when it appears.
 */
import { useEffect, useMemo, useRef } from 'react'
import type { View } from 'react-native'
import { QRCode, SizableText, YStack } from '@components/index'
import { animateUr } from '@shared/ur/createUrEncoder'
import type { Ur } from '@shared/ur/Ur'

/** A message for the wallet's camera. */
export function CodeScreen({ ur }: { ur: Ur }) {
  // Kept between renders, so the message is encoded again only when `ur` changes.
  const valueUr = useMemo(() => animateUr(ur), [ur])
  const box = useRef<View>(null)
  // The wallet sees only what this window shows.
  useEffect(() => {
    // On the web, the ref of a `View` holds a DOM element, which its type doesn't tell.
    const element: unknown = box.current
    if (element instanceof HTMLElement) element.scrollIntoView({ block: 'nearest' })
  }, [])
  return (
    <YStack ref={box} flex={1} alignItems="center" justifyContent="center" gap="$4">
      <YStack borderRadius="$3" overflow="hidden">
        <QRCode drawType="animated" valueUr={valueUr} size={200} padding={32} />
      </YStack>
      <SizableText color="$textSubdued">Scan it with the wallet</SizableText>
    </YStack>
  )
}
