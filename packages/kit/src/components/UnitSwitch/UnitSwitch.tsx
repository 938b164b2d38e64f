import { SegmentControl, type SegmentControlProps } from '@components/index'

/** Tells of a choice only when it is another one. */
export function UnitSwitch<Value extends string | number>({
  onChange,
  segmentControlItemStyleProps = { px: 5, py: 2.5, minWidth: 44 },
  ...props
}: SegmentControlProps<Value>) {
  return (
    <SegmentControl
      {...props}
      segmentControlItemStyleProps={segmentControlItemStyleProps}
      onChange={(value) => {
        if (value !== props.value) onChange(value)
      }}
    />
  )
}
