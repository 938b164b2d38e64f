import { useRef, type RefObject } from 'react'
import type { View } from 'react-native'
import type { StackProps } from '../primitives/createStack'
import { OverlayFrame, type OverlayFrameProps } from './OverlayFrame'
import type { Placement } from './placePanel'
import { useAnchoredPlace } from './useAnchoredPlace'

export type FloatingPanelProps = Omit<StackProps, 'ref' | 'children'>

type Props = Omit<OverlayFrameProps, 'placement' | 'away' | 'panelRef'> & {
  /** What the panel belongs to; without it the panel stands in the middle of the window. */
  anchor?: RefObject<unknown>
  placement?: Placement
  /** The distance from the anchor. */
  offset?: number
}

const noAnchor = { current: null }
const away = { opacity: 0, transform: 'scale(0.96)' }

/** A panel for wide windows. */
export function FloatingPanel({
  anchor = noAnchor,
  placement = 'bottom',
  offset = 8,
  panel,
  ...frame
}: Props) {
  const panelRef = useRef<View>(null)
  useAnchoredPlace({ panel: panelRef, anchor, isOpen: frame.isOpen, placement, offset })
  const isAnchored = anchor !== noAnchor

  return (
    <OverlayFrame
      {...frame}
      away={away}
      panelRef={panelRef}
      placement={isAnchored ? undefined : { alignItems: 'center', justifyContent: 'center', p: '$5' }}
      panel={{
        position: isAnchored ? 'absolute' : 'relative',
        width: '$96',
        maxWidth: 'calc(100% - 16px)',
        maxHeight: isAnchored ? undefined : '100%',
        borderRadius: '$4',
        borderWidth: 1,
        borderColor: '$borderSubdued',
        boxShadow: '$floating',
        overflow: 'hidden',
        ...panel,
      }}
    />
  )
}
