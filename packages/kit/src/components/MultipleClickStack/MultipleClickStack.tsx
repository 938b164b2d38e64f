import { useRef, useState, type ReactNode } from 'react'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Stack, type PressEvent, type StackProps } from '@components/index'

type MultipleClickStackProps = StackProps & {
  /** So many presses are let pass, and one more. */
  triggerAt?: number
  /** Shown from then on to developers. */
  debugComponent?: ReactNode
}

/** Reacts only to who goes on pressing. */
export function MultipleClickStack(props: MultipleClickStackProps) {
  const { children, onPress, triggerAt = 10, debugComponent, ...settings } = props
  const presses = useRef(0)
  const [isRevealed, setIsRevealed] = useState(false)
  const [{ enabled }] = useDevSettingsPersistAtom()

  const press = (event: PressEvent) => {
    const isTriggered = presses.current > triggerAt
    presses.current += 1
    if (!isTriggered) return undefined
    if (debugComponent && enabled) setIsRevealed(true)
    return onPress?.(event)
  }
  return (
    <>
      <Stack {...settings} onPress={press}>
        {children}
      </Stack>
      {isRevealed && debugComponent}
    </>
  )
}
