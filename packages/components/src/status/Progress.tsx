/*
 * Draws a progress bar as a full-width indicator that slides within a clipped track, with an
 * optional notch where the two colours meet.
 */
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { ColorValue } from '../style/settings'

export type ProgressProps = Omit<StackProps, 'children'> & {
  size?: 'small' | 'medium'
  /** From 0 to 100. */
  value?: number | null
  /**
   * Colours the track, the part still to come; `indicatorColor` is for the part that is done.
   */
  progressColor?: ColorValue
  indicatorColor?: ColorValue
  /** The width of a notch where the two colours meet. */
  gap?: number
}

export function Progress({
  size,
  value,
  progressColor = '$neutral5',
  indicatorColor = '$bgPrimary',
  gap = 0,
  ...props
}: ProgressProps) {
  // Null, undefined and NaN count as 0, and the rest is kept in range: 130 gives 100, -5 gives 0.
  const shown = Math.min(100, Math.max(0, Number(value) || 0))
  // A value of 30 shifts the indicator by -70%, so 30% of it stays visible. The notch sits at 30%,
  // moved back by half its width.
  return (
    <Stack
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(shown)}
      height={size === 'medium' ? '$1' : '$0.5'}
      bg={progressColor}
      borderRadius="$full"
      overflow="hidden"
      {...props}
    >
      <Stack
        height="100%"
        width="100%"
        borderRadius="$full"
        bg={indicatorColor}
        style={{ transform: [{ translateX: `${shown - 100}%` }] }}
      />
      {gap > 0 && (
        <Stack
          position="absolute"
          top={0}
          bottom={0}
          width={gap}
          bg="$bgApp"
          style={{ left: `${shown}%`, marginLeft: -gap / 2 }}
        />
      )}
    </Stack>
  )
}
