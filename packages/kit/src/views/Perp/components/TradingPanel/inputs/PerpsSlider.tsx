/*
 * Hands a chosen set of props to `SegmentSlider`, with a range of 0 to 100 as default.
 */
import { memo } from 'react'
import { SegmentSlider, type SegmentSliderProps } from '@components/index'

/**
 * `step` is accepted but taken out before the spread, so it doesn't reach the slider.
 */
type PerpsSliderProps = Pick<
  SegmentSliderProps,
  | 'value'
  | 'onChange'
  | 'min'
  | 'max'
  | 'unit'
  | 'segments'
  | 'disabled'
  | 'sliderHeight'
  | 'showBubble'
  | 'aria-label'
> & {
  /** Has no effect. */
  step?: number
}

/** In percent, unless told otherwise. */
export const PerpsSlider = memo(
  ({
    step: _step,
    min = 0,
    max = 100,
    unit = '%',
    segments = 0,
    disabled = false,
    showBubble = false,
    ...props
  }: PerpsSliderProps) => (
    <SegmentSlider
      {...props}
      min={min}
      max={max}
      unit={unit}
      segments={segments}
      disabled={disabled}
      showBubble={showBubble}
    />
  ),
)
// The arrow function inside `memo` has no name that React could show.
PerpsSlider.displayName = 'PerpsSlider'
