/*
 * Shows the welcome heading, which fades in while it moves down by 10 pixels.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { SizableText, Stack, wantsLessMotion } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Slides in once the page stands. */
export const DefaultTitle = memo(function DefaultTitle() {
  const { formatMessage } = useIntl()
  const box = useRef<View>(null)
  // A layout effect runs before the browser paints, so the title isn't seen at rest first.
  useLayoutEffect(() => {
    if (!(box.current instanceof HTMLElement) || wantsLessMotion()) return
    // Filling backwards keeps the title invisible during the delay. It is fully opaque after 600
    // ms and in place after 700.
    const start = { delay: 300, easing: 'ease-out', fill: 'backwards' } as const
    box.current.animate({ opacity: [0, 1] }, { ...start, duration: 300 })
    box.current.animate({ translate: ['0 -10px', '0 0'] }, { ...start, duration: 400 })
  }, [])
  return (
    <Stack ref={box}>
      <SizableText role="heading" aria-level={1} size="$heading2xl" textAlign="center" textWrap="balance">
        {formatMessage({ id: ETranslations.browser_dive_in })}
      </SizableText>
    </Stack>
  )
})
