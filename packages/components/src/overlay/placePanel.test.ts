/*
 * Checks placePanel in a room of 400 by 600; each row gives the anchor's left and top, then those
 * expected of the panel.
 */
import { expect, test } from 'vitest'
import { placePanel, type Placement } from './placePanel'

const room = { width: 400, height: 600 }
const panel = { width: 200, height: 150 }

// For the right side, left is 20 + 40 + 8 = 68 and top is 300 + (40 - 150) / 2 = 245.
test.each<[string, Placement, [number, number], [number, number]]>([
  ['below, lined up with its start', 'bottom-start', [100, 100], [100, 148]],
  ['above, lined up with its end', 'top-end', [200, 300], [40, 142]],
  ['in the middle of the side', 'right', [20, 300], [68, 245]],
  ['above when there is no room below', 'bottom', [200, 500], [120, 342]],
  ['inside the window', 'bottom-start', [350, 100], [192, 148]],
])('a panel stands %s', (_, placement, [left, top], expected) => {
  const anchor = { left, top, width: 40, height: 40 }
  const place = placePanel({ anchor, panel, room, placement, offset: 8 })
  expect([place.left, place.top]).toEqual(expected)
})

test('a panel too high for both sides gets the larger one, and scrolls', () => {
  const anchor = { left: 0, top: 350, width: 400, height: 40 }
  const place = placePanel({
    anchor,
    panel: { width: 200, height: 900 },
    room,
    placement: 'bottom',
    offset: 8,
  })
  // There are 350 above and 210 below, so the panel goes up; 350 less offset and margin leaves
  // 334.
  expect(place).toEqual({ left: 100, top: 8, maxHeight: 334 })
})
