import { useRef, useState } from 'react'
import type { View } from 'react-native'
import { useSafeKeyboardAnimationStyle } from '../keyboard/useSafeKeyboardAnimationStyle'
import { Stack } from '../primitives/stacks'
import { OverlayFrame, type OverlayFrameProps } from './OverlayFrame'
import { useSheetDrag } from './useSheetDrag'

export type SheetProps = {
  /** "fit" takes the height of what the sheet holds. */
  snapPointsMode?: 'percent' | 'fit'
  /** Heights at which the sheet rests, in parts of the window; it opens at the first. */
  snapPoints?: readonly number[]
  dismissOnSnapToBottom?: boolean
}

type BottomSheetProps = Omit<OverlayFrameProps, 'placement' | 'away' | 'panelRef'> & {
  sheetProps?: SheetProps
  disableDrag?: boolean
  /** The sheet was drawn down. */
  onDismiss: () => void
}

const away = { transform: 'translateY(100%)' }

/** A panel that comes from the window's lower edge. */
export function BottomSheet({ sheetProps = {}, disableDrag = false, onDismiss, ...frame }: BottomSheetProps) {
  const { snapPointsMode = 'fit', snapPoints = [80], dismissOnSnapToBottom = true } = sheetProps
  const sheet = useRef<View>(null)
  const [rest, setRest] = useState(0)
  const keyboardSafe = useSafeKeyboardAnimationStyle()
  const isFitted = snapPointsMode === 'fit'
  const heights = isFitted ? [] : snapPoints.map((part) => (part / 100) * window.innerHeight)

  const settle = (visibleHeight: number) => {
    const height = heights[rest] ?? (sheet.current instanceof HTMLElement ? sheet.current.offsetHeight : 0)
    const lowest = Math.min(height, ...heights)
    if (dismissOnSnapToBottom && visibleHeight < lowest * 0.7) return onDismiss()
    const distances = heights.map((candidate) => Math.abs(candidate - visibleHeight))
    if (!isFitted) setRest(distances.indexOf(Math.min(...distances)))
  }
  useSheetDrag({
    sheet,
    isEnabled: frame.isOpen && !disableDrag,
    highest: () => Math.max(0, ...heights),
    onRelease: settle,
  })

  return (
    <OverlayFrame
      {...frame}
      away={away}
      placement={{ justifyContent: 'flex-end' }}
      panelRef={sheet}
      panel={{
        height: isFitted ? undefined : `${snapPoints[rest] ?? 80}%`,
        maxHeight: 'calc(100% - env(safe-area-inset-top) - 12px)',
        flexShrink: 1,
        overflow: 'hidden',
        borderTopLeftRadius: '$6',
        borderTopRightRadius: '$6',
        ...keyboardSafe,
        ...frame.panel,
      }}
    >
      {!disableDrag && (
        <Stack
          dataSet={{ grip: 'true' }}
          aria-hidden
          alignItems="center"
          pt="$2"
          pb="$1"
          touchAction="none"
          cursor="grab"
          testID="sheet-grip"
        >
          <Stack width="$9" height="$1" borderRadius="$full" bg="$neutral5" />
        </Stack>
      )}
      {frame.children}
    </OverlayFrame>
  )
}
