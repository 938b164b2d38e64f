import { getFontSize } from '../text/getFontToken'
import { Input, type InputProps } from './Input'
import { MultilineField } from './TextField'

const item = {
  width: '$10',
  height: '$10',
  hoverStyle: { bg: '$bgHover', borderRadius: '$5' },
  pressStyle: { bg: '$bgActive', borderRadius: '$5' },
} as const

/** A field of several lines with its add-ons beneath the text. It grows with what is typed. */
export const TextAreaInput = (props: InputProps) => (
  <Input
    containerProps={{ flexDirection: 'column' }}
    addOnsContainerProps={{ justifyContent: 'flex-end', pb: '$2', pr: '$1', gap: '$2' }}
    addOnsItemProps={item}
    InputComponent={MultilineField}
    fontSize={getFontSize('$bodyLg')}
    py={props.size === 'large' ? '$3.5' : '$2.5'}
    numberOfLines={3}
    verticalAlign="top"
    autoScrollTopDelayMs={0}
    {...props}
  />
)
