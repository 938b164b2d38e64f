/*
 * Wraps its children in a stack and, while highlight is set, adds a pulsing frame as their last
 * sibling.
 */
import { createStack, type StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { RadiusValue } from '../style/settings'

type ConfirmHighlighterProps = StackProps & { highlight?: boolean; borderRadius?: RadiusValue }

/**
 * The frame reaches 2px beyond the edges and takes no pointer events, so what lies beneath it can
 * still be pressed.
 */
const Pulse = createStack({
  name: 'Pulse',
  base: [
    'position:absolute;inset:-2px;pointer-events:none;border:2px solid var(--brand11);',
    'box-shadow:0 0 10px var(--brand11);animation:kit-pulse 1s linear infinite;',
  ].join(''),
})

/** Draws the eye to what it holds. */
export function ConfirmHighlighter({ highlight, borderRadius, children, ...props }: ConfirmHighlighterProps) {
  return (
    <Stack borderRadius={borderRadius} {...props}>
      {children}
      {highlight && <Pulse aria-hidden borderRadius={borderRadius} />}
    </Stack>
  )
}
