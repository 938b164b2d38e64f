/*
 * Draws the round refresh indicator of a scrolling box and hands the touch work to usePullDown.
 * That hook listens on the indicator's parent element, so this must be a direct child of the box
 * that scrolls.
 */
import { useRef } from 'react'
import type { View } from 'react-native'
import { Icon } from '../icons/Icon'
import { Spinner } from '../primitives/Spinner'
import { Stack } from '../primitives/stacks'
import type { ColorValue } from '../style/settings'
import { usePullDown } from './usePullDown'

export type RefreshControlProps = {
  refreshing: boolean
  onRefresh?: () => void
  enabled?: boolean
  tintColor?: ColorValue
}

/**
 * A height of 40 with a margin of -40 takes no room in the box. While refreshing, the shift of 40
 * + 16 = 56px rests the disc 16px below the top.
 */
const size = 40

/** Goes into the `refreshControl` of a list or a scroll view, and lets a finger pull it down to load anew. */
export function RefreshControl(props: RefreshControlProps) {
  const { refreshing, onRefresh, enabled = true, tintColor = '$bgPrimaryActive' } = props
  const indicator = useRef<View>(null)
  // Off while refreshing, so that a second pull can't start another load.
  usePullDown({ indicator, isEnabled: enabled && !refreshing, onPulled: () => onRefresh?.() })

  return (
    <Stack
      ref={indicator}
      position="sticky"
      top={-size}
      height={size}
      mt={-size}
      zIndex={1}
      alignItems="center"
      pointerEvents="none"
      animation="medium"
      opacity={refreshing ? 1 : 0}
      transform={refreshing ? `translateY(${size + 16}px)` : undefined}
      aria-hidden={!refreshing}
    >
      <Stack
        width={size}
        height={size}
        alignItems="center"
        justifyContent="center"
        borderRadius="$full"
        bg="$bg"
        boxShadow="$floating"
      >
        {refreshing ? (
          <Spinner color={tintColor} />
        ) : (
          <Icon name="RefreshCwOutline" size="$5" color={tintColor} />
        )}
      </Stack>
    </Stack>
  )
}
