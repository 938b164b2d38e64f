import { useRef, useSyncExternalStore, type ReactNode, type RefObject } from 'react'
import type { View } from 'react-native'
import { coveredHeight } from '../keyboard/coveredHeight'
import type { StackProps } from '../primitives/createStack'
import { useMedia } from '../style/useMedia'
import { OverlayFrame, type PanelLook } from './OverlayFrame'
import type { Placement } from './placePanel'
import { SheetGrip } from './SheetGrip'
import { useAnchoredPlace } from './useAnchoredPlace'
import type { OverlayState } from './useOverlay'
import { useSheet, type SheetProps } from './useSheet'

export type FloatingPanelProps = Omit<StackProps, 'ref' | 'children'>

type OverlayPanelProps = OverlayState & {
  onPressOutside?: () => void
  /** The sheet was drawn down. */
  onDismiss: () => void
  canDrag?: boolean
  sheetProps?: SheetProps
  /** What the panel belongs to, on wide windows; without it the panel stands in their middle. */
  anchor?: RefObject<unknown>
  placement?: Placement
  /** The distance from the anchor. */
  offset?: number
  floatingPanelProps?: FloatingPanelProps
  names: Pick<StackProps, 'aria-label' | 'aria-labelledby' | 'aria-describedby' | 'testID'>
  children: ReactNode
}

const away = { opacity: 0, transform: 'scale(0.96)' }

const floating = {
  width: '$96',
  maxWidth: 'calc(100% - 16px)',
  borderRadius: '$4',
  borderWidth: 1,
  borderColor: '$border',
  boxShadow: '$floating',
} as const

const beside: PanelLook = { away, dims: false, panel: { ...floating, position: 'absolute' } }
/** Above the soft keyboard, where that covers the window. */
const centred = (covered: number): PanelLook => ({
  away,
  placement: { alignItems: 'center', justifyContent: 'center', p: '$5', pb: covered + 20 },
  panel: { ...floating, maxHeight: '100%' },
})

/** A sheet on phones and a floating panel on wide windows. What it holds stays as it is when the phone is turned. */
export function OverlayPanel(props: OverlayPanelProps) {
  const { isOpen, onDismiss, canDrag = true, sheetProps, anchor, placement = 'bottom', offset = 8 } = props
  const { floatingPanelProps, names, children, ...state } = props
  const { md: isSheet } = useMedia()
  const panel = useRef<View>(null)
  const sheet = useSheet({ panel, isOpen, canDrag: canDrag && isSheet, sheetProps, onDismiss })
  useAnchoredPlace({ panel, anchor: isSheet ? undefined : anchor, isOpen, placement, offset })
  const cover = coveredHeight()
  const covered = useSyncExternalStore(cover.subscribe, cover.get)

  const look = isSheet ? sheet : anchor ? beside : centred(covered)
  return (
    <OverlayFrame
      {...state}
      panelRef={panel}
      look={{
        ...look,
        panel: { overflow: 'hidden', ...look.panel, ...names, ...(!isSheet && floatingPanelProps) },
      }}
    >
      {isSheet && canDrag && <SheetGrip />}
      {children}
    </OverlayFrame>
  )
}
