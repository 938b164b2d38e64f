/*
 * Draws a track, marks and a thumb, and lays an invisible native range input over them that
 * handles keyboard, pointer and focus. The state shown holds the value on display; it follows the
 * value prop except during a drag. Mouse and keyboard changes are told at once. A touch first
 * stores its start in the touch ref, which silences change until accept tells the value or
 * giveBack restores the old one.
 */
import { type PointerEvent, useRef, useState } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Stack } from '../primitives/stacks'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'

export type SegmentSliderProps = Omit<StackProps, 'children'> & {
  value: number
  onChange?: (value: number) => void
  min?: number
  max?: number
  /** Is read behind the value. */
  unit?: string
  /** Marks divide the slider into this many parts; values near one snap to it. */
  segments?: number
  sliderHeight?: number
  showBubble?: boolean
}

const markSize = 10
const thumbSize = 16
/**
 * A share of the whole range: from 0 to 100, a value within about 2 of a mark jumps to it.
 */
const magnet = 0.02
/** Points that a finger goes before it counts as dragging, or as scrolling. */
const slack = 10

/**
 * Opacity hides the input but leaves it pressable, and at 44px it is far taller than the track it
 * covers.
 */
const styleOf = createStyler('position:absolute;inset:-6px 0;width:100%;height:44px;margin:0;opacity:0;')
const dragged: BoxSettings = { cursor: 'pointer' }

/**
 * Finds the nearest mark and returns its value if it is close enough, else the value unchanged.
 * Needs segments above 0. From 0 to 100 with 4 segments, 74 is part 0.74 and its mark is 3 / 4 =
 * 0.75, so the result is 75; 70 is 0.05 away and stays. Marks between whole numbers are rounded,
 * so a third of 100 gives 33.
 */
const snap = ({
  value,
  min,
  max,
  segments,
}: Required<Pick<SegmentSliderProps, 'value' | 'min' | 'max' | 'segments'>>) => {
  const part = (value - min) / (max - min)
  const mark = Math.round(part * segments) / segments
  return Math.abs(mark - part) <= magnet ? Math.round(min + mark * (max - min)) : value
}

export function SegmentSlider(props: SegmentSliderProps) {
  const {
    value,
    onChange,
    min = 0,
    max = 100,
    unit = '',
    segments = 0,
    sliderHeight = 4,
    showBubble = false,
    disabled = false,
    'aria-label': label,
    ...settings
  } = props
  const [isDragging, setIsDragging] = useState(false)
  const [hasFocusRing, setHasFocusRing] = useState(false)
  // NaN stands for no value yet and puts the thumb at min.
  const [shown, setShown] = useState(Number.isNaN(value) ? min : value)
  // A finger that lands here may only want to scroll the page. Until that is clear, nobody hears of its value.
  const touch = useRef<{ x: number; y: number; shown: number }>(undefined)
  // Setting state while rendering makes React render again at once, so an outdated value isn't
  // painted. During a drag the prop is ignored, or a slow parent would pull the thumb back. NaN
  // must be left out: it differs from everything, itself included, and would repeat this without
  // end.
  if (!isDragging && !Number.isNaN(value) && value !== shown) setShown(value)
  // In percent and kept within 0 to 100, even if the value lies outside the range. An empty range
  // gives 0 instead of a division by zero.
  const progress = max > min ? Math.min(Math.max(((shown - min) / (max - min)) * 100, 0), 100) : 0
  // Both ends have a mark, so 4 segments make 5 marks, 0 to 4.
  const marks = Array.from({ length: segments > 0 ? segments + 1 : 0 }, (_, at) => at)

  const change = (next: number) => {
    // The keyboard's small steps would never get away from a mark.
    const snapped = isDragging && segments > 0 ? snap({ value: next, min, max, segments }) : next
    setShown(snapped)
    // Values that snap to the same mark are told once: after 74 has become 75, a move to 76 tells
    // nothing.
    if (snapped !== shown && !touch.current) onChange?.(snapped)
  }
  // Tells the value that a touch has held back, if it differs from the one at its start. With no
  // touch pending, both are the same and nothing is told, so repeated calls during one drag are
  // fine.
  const accept = () => {
    const before = touch.current?.shown ?? shown
    touch.current = undefined
    if (shown !== before) onChange?.(shown)
  }
  // Restores the value from before the touch without telling anyone, since nobody has heard of the
  // change.
  const giveBack = () => {
    if (touch.current) setShown(touch.current.shown)
    touch.current = undefined
  }
  // Measures the way from where the finger landed. With no touch pending the way is 0 and both
  // answers are false. An exact diagonal counts as upright, and a way within the slack as neither.
  const readWay = ({ clientX, clientY }: PointerEvent) => {
    const { x, y } = touch.current ?? { x: clientX, y: clientY }
    const [side, up] = [Math.abs(clientX - x), Math.abs(clientY - y)]
    return { isSideways: side > slack && side > up, isUpright: up > slack && up >= side }
  }
  return (
    <Stack height="$8" justifyContent="center" opacity={disabled ? 0.5 : undefined} {...settings}>
      <Stack height={sliderHeight} mx={thumbSize / 2} borderRadius="$full" bg="$neutral5">
        <Stack height="100%" borderRadius="$full" bg="$bgPrimary" style={{ width: `${progress}%` }} />
        {marks.map((mark) => {
          // With 4 segments and a progress of 60, the floor of 2.4 is 2, so marks 0 to 2 are
          // filled.
          const isReached = mark <= Math.floor((progress / 100) * segments)
          return (
            <Stack
              key={mark}
              position="absolute"
              top={(sliderHeight - markSize) / 2}
              width={markSize}
              height={markSize}
              borderRadius={markSize / 2}
              borderWidth={1}
              bg={isReached ? '$bgPrimary' : '$bgApp'}
              borderColor={isReached ? '$bgPrimary' : '$neutral5'}
              style={{ left: `${(mark / segments) * 100}%`, marginLeft: -markSize / 2 }}
            />
          )
        })}
        <Stack
          position="absolute"
          top={(sliderHeight - thumbSize) / 2}
          width={thumbSize}
          height={thumbSize}
          borderRadius={thumbSize / 2}
          borderWidth={1}
          bg="$bg"
          borderColor="$bgPrimary"
          boxShadow="$raised"
          {...(hasFocusRing && focusRing)}
          style={{ left: `${progress}%`, marginLeft: -thumbSize / 2 }}
        >
          {showBubble && isDragging && (
            <Stack
              position="absolute"
              bottom={thumbSize + 6}
              alignSelf="center"
              px="$2"
              py="$0.5"
              borderRadius="$2"
              bg="$bgInverse"
            >
              <SizableText
                size="$bodySmMedium"
                color="$textInverse"
                fontVariant="tabular-nums"
                whiteSpace="nowrap"
              >
                {shown}
              </SizableText>
            </Stack>
          )}
        </Stack>
      </Stack>
      <input
        type="range"
        className={styleOf(dragged).box}
        aria-label={label}
        aria-valuetext={`${shown}${unit}`}
        min={min}
        max={max}
        value={shown}
        disabled={disabled}
        onFocus={({ target }) => setHasFocusRing(target.matches(':focus-visible'))}
        onBlur={() => setHasFocusRing(false)}
        onPointerDown={({ pointerType, clientX: x, clientY: y }) => {
          setIsDragging(true)
          // The press comes before the input's change, so shown is still the old value here, the
          // one giveBack needs.
          if (pointerType === 'touch') touch.current = { x, y, shown }
        }}
        onPointerMove={(event) => {
          if (readWay(event).isSideways) accept()
        }}
        onPointerUp={(event) => {
          setIsDragging(false)
          // Nothing scrolls at the page's end.
          if (readWay(event).isUpright) giveBack()
          else accept()
        }}
        onPointerCancel={() => {
          // Browsers cancel the pointer once they take the touch for scrolling, so its value must
          // not count.
          setIsDragging(false)
          giveBack()
        }}
        onChange={(event) => change(event.target.valueAsNumber)}
      />
    </Stack>
  )
}
