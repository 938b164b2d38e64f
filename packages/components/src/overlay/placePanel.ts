/**
 * Works out where a panel stands beside its anchor, from plain numbers and without touching the
 * page. The placement is split into side and alignment, the side is swapped if the wanted one is
 * too small and the other larger, and the height is limited before the position is computed from
 * it.
 */
export type Placement =
  | 'top'
  | 'top-start'
  | 'top-end'
  | 'bottom'
  | 'bottom-start'
  | 'bottom-end'
  | 'left'
  | 'right'

type Size = { width: number; height: number }
type Box = Size & { left: number; top: number }

type PanelRequest = { anchor: Box; panel: Size; room: Size; placement: Placement; offset: number }

const margin = 8
const opposite = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' } as const
type Side = keyof typeof opposite

const isSide = (text: string): text is Side => text in opposite

/**
 * The margin at the start wins: a length of 400 in a room of 400 is placed at 8.
 */
const keepInside = (at: number, length: number, room: number) =>
  Math.max(margin, Math.min(at, room - length - margin))

/** Finds the panel's place beside its anchor: on the other side where the wanted one is too small, and never outside. */
export function placePanel({ anchor, panel, room, placement, offset }: PanelRequest) {
  const [wanted, align] = placement.split('-')
  const side = isSide(wanted) ? wanted : 'bottom'
  const isUpright = side === 'top' || side === 'bottom'
  const space: Record<Side, number> = {
    top: anchor.top,
    bottom: room.height - anchor.top - anchor.height,
    left: anchor.left,
    right: room.width - anchor.left - anchor.width,
  }
  const needed = (isUpright ? panel.height : panel.width) + offset + margin
  // With 60 below, 500 above and 166 needed, bottom becomes top. With equal space the wanted side
  // stays.
  const used = space[side] < needed && space[opposite[side]] > space[side] ? opposite[side] : side

  const maxHeight = isUpright ? space[used] - offset - margin : room.height - 2 * margin
  const height = Math.min(panel.height, maxHeight)
  // Negative for a panel wider than its anchor, which then begins left of the anchor when centred
  // or aligned to the end.
  const spare = anchor.width - panel.width
  const start = anchor.left + (align === 'start' ? 0 : align === 'end' ? spare : spare / 2)
  const middle = anchor.top + (anchor.height - height) / 2
  const places = {
    top: [start, anchor.top - height - offset],
    bottom: [start, anchor.top + anchor.height + offset],
    left: [anchor.left - panel.width - offset, middle],
    right: [anchor.left + anchor.width + offset, middle],
  }
  const [left, top] = places[used]
  return {
    left: keepInside(left, panel.width, room.width),
    top: keepInside(top, height, room.height),
    maxHeight,
  }
}
