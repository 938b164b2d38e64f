/*
 * Decides when a guide may appear around its children and hands the drawing to SpotlightView.
 * Three conditions must hold together: the tour counts as a first visit, the delayed isShown flag
 * is on, and the app is unlocked.
 */
import { useEffect, useState } from 'react'
import { useAppIsLockedAtom, type ESpotlightTour } from '@background/states/atoms'
import { SizableText } from '@components/index'
import { SpotlightView, type SpotlightViewProps } from './SpotlightView'
import { useSpotlight } from './useSpotlight'

type SpotlightProps = Omit<SpotlightViewProps, 'content' | 'visible' | 'onConfirm' | 'replaceChildren'> & {
  isVisible: boolean
  tourName: ESpotlightTour
  message: string
  /** Before the guide shows. */
  delayMs?: number
}

/** Explains its children to who sees them for the first time. */
export function Spotlight({ isVisible, tourName, message, delayMs = 0, ...view }: SpotlightProps) {
  const [isLocked] = useAppIsLockedAtom()
  const { isFirstVisit, tourVisited } = useSpotlight(tourName)
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    // Hiding also goes through the timer, with 0 ms. The cleanup drops a pending timer, so a guide
    // hidden before delayMs has passed doesn't open late.
    const timer = setTimeout(() => setIsShown(isVisible), isVisible ? delayMs : 0)
    return () => clearTimeout(timer)
  }, [isVisible, delayMs])
  return (
    <SpotlightView
      {...view}
      visible={isFirstVisit && isShown && !isLocked}
      content={<SizableText size="$bodyMd">{message}</SizableText>}
      onConfirm={() => tourVisited()}
    />
  )
}
