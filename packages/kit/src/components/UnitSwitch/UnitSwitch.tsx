import { useRef } from 'react'
import { SegmentControl, type SegmentControlProps } from '@components/index'

/** Tells of a choice only when it is another one than the last. */
export function UnitSwitch<Value extends string | number>({
  onChange,
  segmentControlItemStyleProps = { px: 5, py: 2.5 },
  ...props
}: SegmentControlProps<Value>) {
  const last = useRef(props.value)
  const choose = (value: Value) => {
    const isNew = value !== last.current
    last.current = value
    if (isNew) onChange(value)
  }
  return (
    <SegmentControl
      {...props}
      segmentControlItemStyleProps={segmentControlItemStyleProps}
      onChange={choose}
    />
  )
}
