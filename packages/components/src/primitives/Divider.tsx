/*
 * Draws a separating line as an empty box with a border on one side, hidden from screen readers.
 */
import { createStack, type StackProps } from './createStack'

const Line = createStack({ name: 'Divider', base: 'border-color:var(--borderSubdued);flex-shrink:0;' })

export type DividerProps = Omit<StackProps, 'children'> & { vertical?: boolean }

/** A line as thin as the screen draws. */
export function Divider({ vertical = false, ...props }: DividerProps) {
  // The empty box has no height of its own, so a vertical line has to stretch along its row to be
  // seen.
  const line = vertical ? { borderRightWidth: 1, alignSelf: 'stretch' as const } : { borderBottomWidth: 1 }
  return <Line aria-hidden {...line} {...props} />
}
