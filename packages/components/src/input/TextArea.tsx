import { Input, type InputProps } from './Input'
import { MultilineField } from './TextField'

/** A field of several lines. */
export const TextArea = (props: InputProps) => (
  <Input InputComponent={MultilineField} numberOfLines={4} verticalAlign="top" {...props} />
)
