import { getTokenValue } from '../style/getTokenValue'
import { getFontSize } from '../text/getFontToken'
import { Input, type InputProps } from './Input'
import { MultilineField } from './TextField'

const item = {
  width: '$10',
  height: '$10',
  hoverStyle: { bg: '$bgHover', borderRadius: '$5' },
  pressStyle: { bg: '$bgActive', borderRadius: '$5' },
} as const

/** A field of several lines with its add-ons beneath the text. It grows with what is typed, up to half the window. */
export function TextAreaInput(props: InputProps) {
  const { size, numberOfLines = 3 } = props
  const py = size === 'large' ? '$3.5' : '$2.5'
  return (
    <Input
      containerProps={{ flexDirection: 'column' }}
      addOnsContainerProps={{ justifyContent: 'flex-end', pb: '$2', pr: '$1', gap: '$2' }}
      addOnsItemProps={item}
      InputComponent={MultilineField}
      InputComponentStyle={{ fieldSizing: 'content', maxHeight: '50dvh' }}
      minHeight={`calc(${numberOfLines}lh + ${2 * getTokenValue(py)}px)`}
      fontSize={getFontSize('$bodyLg')}
      py={py}
      numberOfLines={numberOfLines}
      verticalAlign="top"
      autoScrollTopDelayMs={0}
      {...props}
    />
  )
}
